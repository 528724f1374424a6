#pragma once
#include <array>
#include <optional>

#include "game/graphic/text/ScaledMultilineImageText.h"
#include "game/ispy/effects/Effect.h"

namespace ispy {

// A text on a layer: a sign, or the caption of a button whose states are layers.
class ISpyLayerTextEffect : public Effect {
public:
    enum State { Normal, Over, Pressed, Disabled };  // each has its colour

    explicit ISpyLayerTextEffect(const XmlNode& node);

    void SetLayer(Layer* layer, State newState = Normal);  // the one that draws it; no change if it does already
    void PlaceOnLayer(const Layer* layer);                 // null: on the layer that draws it next
    void SetText(const std::string& text) { textGraphic->SetText(text); }
    std::string GetText() const { return textGraphic->GetText(); }
    Lumo::Font* GetFont() const { return textGraphic->font.Get(); }

    void Draw(Lumo::Graphics& graphics) override;
    bool IsFinished() const override { return false; }

private:
    enum class Placement { Centred, FromCorner, Absolute };
    Rect FindRectOn(const Layer& layer) const;

    Lumo::Ref<graphic::ScaledMultilineImageText> textGraphic;
    std::array<Color, 4> colors;
    State state = Normal;

    Placement placement = Placement::Centred;
    FloatPoint offset;
    bool withLayer;  // follows the layer when that moves
    std::weak_ptr<Layer> placedLayer;
    std::optional<Rect> layerRect;  // once it is placed
};

}

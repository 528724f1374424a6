#pragma once
#include <array>
#include <optional>
#include <vector>

#include "framework/display/images/MemoryImage.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/ispy/effects/Effect.h"

namespace ispy {

// Marks an object that the cursor rests on: with sparks on it or around it, a tint, and another cursor.
class HighlightEffect : public Effect {
public:
    explicit HighlightEffect(Object* owner);  // null for a template
    ~HighlightEffect() override;

    void LoadHighlight(const XmlNode& node) { Load(node, object); }
    void ApplyTemplate(const HighlightEffect* model);  // null changes nothing

    void Start() override;
    void FollowLayer();  // the sparks stay where they started unless this is called
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void DrawParticles(Lumo::Graphics& graphics) const;  // over the whole scene, unless its layer draws them
    void Finish() override;                              // lets the sparks die out
    bool IsFinished() const override;
    void StopParticles();
    void KillParticles();  // removes those in the air

    // The cursor.
    void MoveTo(int x, int y);
    bool ClaimsCursor();  // sets the cursor, if the highlight has its own

private:
    enum Sparks { Masked, Special, Outline };  // on the picture, at its middle, around it

    struct Look {
        bool onLayer = false;
        std::optional<int> cursor;
        Lumo::Ref<Lumo::Image> cursorImage;
        bool withCursor = false;            // the special sparks follow it
        Lumo::Ref<Lumo::MemoryImage> mask;  // in place of the picture, for the masked sparks
        float maskScale = 1;
        uint8_t alphaRef = 128;
        int outlineWidth = 3;
        Color outlineColor = Color::White;
        std::optional<Color> tint;
        bool additive = false;
    };

    void Read(const XmlNode& node) override;
    void ReadSparks(const XmlNode& node);
    void FitSparksTo(Lumo::Image& picture);
    void DrawSparks(Lumo::Graphics& graphics) const;
    void Tint(graphic::Graphic& picture);
    void AddGlow(Layer& layer);
    void RestoreColor();
    void RestoreCursor();

    Look look;
    std::array<std::unique_ptr<ParticlesWrapper>, 3> sparks;  // each may be null
    Lumo::Ref<Lumo::Image> lastImage;                         // the one the sparks were fitted to
    bool active = false;

    class Glow;
    Effects glows;  // one on each layer of a group

    // What it must put back.
    struct Tinted {
        Lumo::Ref<graphic::Graphic> picture;
        Color own, tint;
    };
    std::vector<Tinted> tinted;  // a group with its members
    std::optional<Lumo::Ref<Lumo::Image>> savedCursorImage;
};

}

#pragma once
#include "game/graphic/effectors/ScaleEffector.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/minigames/cards/engine/Motions.h"

namespace cards {

// Words that rise and fade where a wrong card was clicked. All messages share one text to draw.
class WrongMessage : public graphic::Graphic {
public:
    WrongMessage(const Lumo::Ref<Graphic>& text, int x, int y) : text(text) {
        SetCenter(float(x), float(y));
        GlideBy(*this, {0, -80}, {0, 1.5f});
        AddEffector(new graphic::ScaleEffector({0, 1}, 0.8f, 1.2f));
        Fade(*this, 0, 255, {0, 0.3f});
        Fade(*this, 255, 0, {1.2f, 1.5f});
    }

    void Draw(Lumo::Graphics& graphics) override {
        text->CopyPlacement(*this);
        text->Draw(graphics);
    }

private:
    Lumo::Ref<Graphic> text;
};

}

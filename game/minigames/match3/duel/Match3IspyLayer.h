#pragma once
#include "game/ispy/layers/SpecLayer.h"
#include "game/minigames/match3/Match3Field.h"

namespace GameMatch3 {

// Shows a field between the pictures of a scene. New elements come into view at the edge of its clip.
class Match3IspyLayer : public ispy::SpecLayer {
public:
    Match3IspyLayer(const Match3Field& field, const Rect& clip) : field(field), clip(clip) {}

    void Update(float) override {}
    void Draw(Lumo::Graphics& graphics) override {
        Lumo::Graphics clipped(graphics);
        clipped.ClipRect(clip);
        field.DrawLying(clipped);
        field.DrawFlying(clipped);
    }

private:
    const Match3Field& field;
    Rect clip;
};

}

#include "game/search/feedback/FoundData.h"

#include "game/graphic/effectors/ScaleEffector.h"
#include "game/ispy/Level.h"

namespace ispy {

FloatPoint FoundData::GetScreenPlace() const {
    return object.level->LevelToScreen(object.CurrentStateLayer()->GetPosition());
}

void FoundData::Calm() {
    Layer& layer = *object.CurrentStateLayer();
    layer.StopEffectors(false);
    layer.graphic->pivot = {};
    layer.graphic->SetAlpha(255);
}

void FoundData::LiftFromScene() {
    Calm();
    Layer& layer = *object.CurrentStateLayer();
    const FloatPoint place = GetScreenPlace();
    layer.SetOffset(0, 0);
    layer.graphic->SetCenter(place.x, place.y);
    layer.visible = false;
    object.FadeOutShadow();
}

void FoundData::AddPulse(float start) {
    constexpr float half = 0.35f;
    constexpr int largestSmall = 70;
    graphic::Graphic& picture = *object.CurrentStateLayer()->graphic;
    const float scale = picture.GetWidth() > largestSmall || picture.GetHeight() > largestSmall ? 0.5f : 2;
    picture.AddEffector(new graphic::ScaleEffector({start, start + half}, 1, scale));
    picture.AddEffector(new graphic::ScaleEffector({start + half, start + 2 * half}, scale, 1));
}

}

#include "game/search/feedback/FoundData.h"

#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/PulseEffector.h"
#include "game/ispy/Level.h"

namespace ispy {

FoundData::~FoundData() {
    if (!home) return;
    graphic::Graphic& picture = *home->layer.graphic;
    picture.ClearEffectors();
    picture.pivot = home->pivot;
    picture.SetScaleX(home->scaleX);
    picture.SetScaleY(home->scaleY);
    picture.SetAngle(home->angle);
    picture.SetAlpha(home->alpha);
    picture.SetCenter(home->center.x, home->center.y);
    home->layer.SetOffset(home->offset.x, home->offset.y);
}

FloatPoint FoundData::GetScreenPlace() const {
    return object.level->LevelToScreen(object.CurrentStateLayer()->graphic->GetMiddle());
}

void FoundData::Calm() {
    Layer& layer = *object.CurrentStateLayer();
    layer.StopEffectors(false);
    layer.graphic->SetAlpha(255);
}

void FoundData::LiftFromScene() {
    Layer& layer = *object.CurrentStateLayer();
    graphic::Graphic& picture = *layer.graphic;
    const int alpha = picture.color.alpha;
    object.taken = true;
    Calm();
    home.emplace(layer, picture.center, picture.offset, picture.pivot, picture.scaleX, picture.scaleY, picture.angle,
                 alpha);
    const FloatPoint place = GetScreenPlace();
    layer.SetOffset(0, 0);
    picture.pivot = {};
    picture.SetCenter(place.x, place.y);
    layer.visible = false;
    object.FadeOutShadow();
}

void FoundData::AddPulse(float start) {
    constexpr float half = 0.35f;
    constexpr int largestSmall = 70;
    graphic::Graphic& picture = *object.CurrentStateLayer()->graphic;
    const float scale = picture.GetWidth() > largestSmall || picture.GetHeight() > largestSmall ? 0.5f : 2;
    picture.AddEffector(new graphic::PulseEffector({start, start + 2 * half}, {1, scale, 1}));
}

void FoundData::FadeAtLanding(float start, float end, int alpha) {
    landing = new graphic::AlphaEffector({start, end}, float(alpha), 0);
    object.CurrentStateLayer()->graphic->AddEffector(landing);
}

}

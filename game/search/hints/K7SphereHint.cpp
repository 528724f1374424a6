#include "game/search/hints/K7SphereHint.h"

#include "game/frame/sphere/MagicWandCounter.h"
#include "game/graphic/pictures/Colorized.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/ispy/Level.h"
#include "game/search/tasks/K7TaskShowerBase.h"

K7SphereHint::K7SphereHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model,
                           MagicWandCounter& sphere, const Tarvik2App::SphereHint& timing)
    : K7HintHelper(play, target, model), sphere(sphere) {
    sphere.StartSphereShow(timing.show, timing.delay, timing.repeat);
    sphere.hintActive = true;
    flight.StartSphereFlight();
}

K7SphereHint::~K7SphereHint() {
    sphere.EndSphereShow();
    sphere.hintActive = false;
}

void K7SphereHint::Update(float seconds) {
    K7HintHelper::Update(seconds);
    ended = !sphere.HasSphereShow() && !flight.IsRunning();
}

K7ShowObjectSphereHint::K7ShowObjectSphereHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model,
                                               MagicWandCounter& sphere, const Tarvik2App::SphereHint& timing)
    : K7SphereHint(play, target, model, sphere, timing) {
    if (const auto picture = target.CurrentStateLayer()->GetImage()) sphere.AddSphereImage(picture);
}

static Lumo::Ref<Lumo::Image> MakeSilhouette(Lumo::Image& picture) {
    const RenderTarget target = RenderTarget::Create(picture.GetWidth(), picture.GetHeight());
    graphic::Colorized black(*target.context, Color::Black);
    target.context->DrawImage(&picture, 0, 0);
    return target.image;
}

K7ShowActiveContoursHint::K7ShowActiveContoursHint(ispy::Interface& play, ispy::Object& target,
                                                   const HintEffects& model, MagicWandCounter& sphere,
                                                   const Tarvik2App::SphereHint& timing, const K7TaskShowerBase& tasks)
    : K7SphereHint(play, target, model, sphere, timing) {
    for (int cell = 0; cell < tasks.CellCount(); ++cell) {
        const ispy::Object* thing = tasks.PickHintTarget(cell);
        if (!thing || thing->RefusesHints() || !thing->CurrentStateLayer()) continue;
        if (const auto picture = thing->CurrentStateLayer()->GetImage())
            sphere.AddSphereImage(MakeSilhouette(*picture));
    }
}

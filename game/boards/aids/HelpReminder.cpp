#include "game/boards/aids/HelpReminder.h"

#include "game/boards/panels/InterfaceTimer.h"
#include "game/boards/panels/MinigamesButtons.h"

static ParticlesWrapper* SparklesOf(MinigamesButtons* buttons) {
    return buttons ? buttons->GetHelpButton().particles.get() : nullptr;
}

void HelpReminder::MarkTime(const InterfaceTimer* timer) {
    if (timer) mark = timer->RemainingTime();
}

bool HelpReminder::IsDue(const InterfaceTimer* timer) const {
    constexpr float patience = 90;
    return timer && mark - timer->RemainingTime() > patience;
}

void HelpReminder::Start(MinigamesButtons* buttons) const {
    if (!buttons || IsRunning(buttons)) return;
    FourStateButton& button = buttons->GetHelpButton();
    if (button.particles) return button.particles->Reset();
    button.particles = model.Clone();
    MoveParticlesTo(*button.particles, button.width / 2, button.height / 2);
}

bool HelpReminder::IsRunning(MinigamesButtons* buttons) {
    const ParticlesWrapper* sparkles = SparklesOf(buttons);
    return sparkles && !sparkles->IsStopped();
}

void HelpReminder::Stop(MinigamesButtons* buttons) {
    ParticlesWrapper* sparkles = SparklesOf(buttons);
    if (!sparkles) return;
    sparkles->KillParticles();
    sparkles->Stop();
}

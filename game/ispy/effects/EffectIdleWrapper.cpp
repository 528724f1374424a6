#include "game/ispy/effects/EffectIdleWrapper.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/ispy/layers/Layer.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

static float RandomSpread(float most) { return float(RandomBelow(20000) - 10000) * most * 0.0001f; }

EffectIdleWrapper::EffectIdleWrapper(const XmlNode& timing)
    : timeout(timing.GetFloat("timeout")),
      timeoutRand(timing.GetFloat("timeoutrand")),
      ttl(timing.GetFloat("ttl") < 0.01f ? 0 : timing.GetFloat("ttl")),
      ttlRand(timing.GetFloat("ttlrand")),
      countdown(timing.GetFloat("delay")) {}

void EffectIdleWrapper::Start() {
    for (const auto& effect : wrapped)
        if (Layer* layer = effect->GetTargetLayer()) layer->AttachEffect(*this);
    remaining = -1;
}

void EffectIdleWrapper::Update(float seconds) {
    const auto isAway = [](const auto& effect) { return effect->object && effect->object->IsAway(); };
    if (running) ContinueRun(seconds);
    else if (std::ranges::any_of(wrapped, isAway)) return;
    else if (countdown <= 0) BeginRun(seconds);
    else countdown -= seconds;
}

// None moves the layer before all have begun, or the later ones would begin elsewhere.
void EffectIdleWrapper::BeginRun(float seconds) {
    for (const auto& effect : wrapped) effect->Start();
    for (const auto& effect : wrapped) effect->Update(seconds);
    remaining = ttl + RandomSpread(ttlRand);
    running = true;
}

void EffectIdleWrapper::ContinueRun(float seconds) {
    for (const auto& effect : wrapped) effect->Update(seconds);
    const bool isOver = std::ranges::all_of(wrapped, &Effect::IsFinished);
    const bool isCutShort = ttl > 0 && (isOver || remaining <= 0);
    if (isCutShort)
        for (const auto& effect : wrapped) effect->Finish();
    if (isOver || isCutShort) BeginPause();
    else remaining -= seconds;
}

void EffectIdleWrapper::BeginPause() {
    countdown = timeout > 0 ? timeout + RandomSpread(timeoutRand) : 0;
    running = false;
}

void EffectIdleWrapper::Draw(Lumo::Graphics& graphics) {
    for (const auto& effect : wrapped) effect->Draw(graphics);
}

void EffectIdleWrapper::Stop() {
    for (const auto& effect : wrapped) effect->Stop();
    Start();
}

void EffectIdleWrapper::Finish() {
    for (const auto& effect : wrapped) effect->Finish();
    Start();
}

}

#include "game/search/feedback/HoverHighlight.h"

#include <utility>

#include "game/ispy/effects/HighlightEffect.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

void HoverHighlight::Show(Object* object, bool mayClaimCursor) {
    Clear();
    if (!object || !object->HasHighlight()) return;
    current = object->CurrentHighlightEffect();
    setsCursor = mayClaimCursor;
    std::erase(fading, current);
    current->Start();
}

void HoverHighlight::MoveTo(int x, int y) {
    if (current) current->MoveTo(x, y);
}

bool HoverHighlight::ClaimsCursor() const { return current && setsCursor && current->ClaimsCursor(); }

void HoverHighlight::Clear() {
    if (!current) return;
    current->Finish();
    fading.push_back(std::exchange(current, nullptr));
}

void HoverHighlight::ClearAll() {
    Clear();
    for (HighlightEffect* effect : std::exchange(fading, {})) effect->KillParticles();
}

void HoverHighlight::DropSparks() {
    if (current) current->KillParticles();
    for (HighlightEffect* effect : fading) effect->KillParticles();
}

void HoverHighlight::Update(float seconds) {
    if (current) current->Update(seconds);
    for (HighlightEffect* effect : fading) effect->Update(seconds);
    std::erase_if(fading, [](const HighlightEffect* effect) { return effect->IsFinished(); });
}

void HoverHighlight::Draw(Lumo::Graphics& graphics) const {
    if (current) current->DrawParticles(graphics);
    for (HighlightEffect* effect : fading) effect->DrawParticles(graphics);
}

}

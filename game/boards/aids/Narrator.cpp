#include "game/boards/aids/Narrator.h"

#include "game/graphic/Numbers.h"
#include "game/shell/BaseApp.h"

static bool IsNarrated(const LevelRecord* level) {
    for (const char* type : {"CardsIllusion", "RunesTrick", "Trick3", "CardsCFTrickBoard", "Trick5"})
        if (level && level->type == type) return true;
    return false;
}

void Narrator::Update(float seconds) {
    if ((countdown -= seconds) >= 0.02f) return;
    countdown = 30;
    if (IsNarrated(app.Factory->FindLevel(app.GetCurrentLevelName())))
        app.PlayEffectSound("n_phrase_" + std::to_string(1 + RandomBelow(3)));
}

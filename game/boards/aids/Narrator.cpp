#include "game/boards/aids/Narrator.h"

#include "game/graphic/Numbers.h"
#include "game/shell/BaseApp.h"
#include "game/shell/levels/TrickTypes.h"

static bool IsNarrated(const LevelRecord* level) { return level && IsTrickType(level->type); }

void Narrator::Update(float seconds) {
    if ((countdown -= seconds) >= 0.02f) return;
    countdown = 30;
    if (IsNarrated(app.Factory->FindLevel(app.GetCurrentLevelName())))
        app.PlayEffectSound("n_phrase_" + std::to_string(1 + RandomBelow(3)));
}

#include "game/search/hints/K7ISpyMagicWandHint.h"

#include "game/frame/sphere/MagicWandCounter.h"
#include "game/graphic/GameCursor.h"
#include "game/search/hands/Interface.h"
#include "game/shell/BaseApp.h"

K7ISpyMagicWandHint::K7ISpyMagicWandHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model,
                                         MagicWandCounter& sphere)
    : K7HintHelper(play, target, model), sphere(sphere) {
    sphere.SetHintActive(true);
    flight.StartSphereFlight();
}

K7ISpyMagicWandHint::~K7ISpyMagicWandHint() {
    sphere.SetHintActive(false);
    play.app.SetCursor(CursorPointer);
}

void K7ISpyMagicWandHint::Update(float seconds) {
    K7HintHelper::Update(seconds);
    sphere.SetGlow(GetGlow());
}

bool K7ISpyMagicWandHint::ClaimsCursor() {
    play.app.SetCursor(CursorWand);
    return true;
}

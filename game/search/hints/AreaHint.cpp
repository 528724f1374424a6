#include "game/search/hints/AreaHint.h"

#include "game/boards/AreaHintEffect.h"
#include "game/boards/BaseBoard.h"
#include "game/ispy/Level.h"
#include "game/search/hands/Interface.h"

namespace ispy {

AreaHint::AreaHint(Interface& play, Object& target) : BasicHint(play, target), veil(play.board.GetAreaHintEffect()) {
    constexpr int smallestArea = 200;
    veil.ClearRects();
    veil.AddRect(
        veil.RandomizeHintArea(target.level->RectToScreen(target.CurrentStateLayer()->GetRect()), smallestArea));
    veil.Show();
}

AreaHint::~AreaHint() {
    veil.ClearRects();
    veil.Hide();
}

void AreaHint::Update(float seconds) {
    veil.Update(seconds);
    ended = !veil.IsShown();
}

}

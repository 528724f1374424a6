#include "game/search/hints/K7AreaHint.h"

#include "game/boards/AreaHintEffect.h"
#include "game/boards/BaseBoard.h"
#include "game/ispy/Level.h"
#include "game/search/hands/Interface.h"

static Rect GetScreenRect(const ispy::Object& object) {
    return object.level->RectToScreen(object.CurrentStateLayer()->GetRect());
}

K7AreaHint::K7AreaHint(ispy::Interface& play, ispy::Object& target, const HintEffects& model)
    : K7HintHelper(play, target, model),
      veil(play.board.GetAreaHintEffect()),
      area(veil.RandomizeHintArea(GetScreenRect(target), 200)) {
    flight.StartFlight({area.x, area.y}, 0, 90, 90);
}

K7AreaHint::~K7AreaHint() {
    veil.ClearRects();
    veil.Hide();
}

void K7AreaHint::Update(float seconds) {
    K7HintHelper::Update(seconds);
    if (!flight.IsFlying() && !std::exchange(shown, true)) {
        veil.AddRect(area);
        veil.Show();
    }
    ended = shown && !veil.IsShown();
}

// Of anything else, only the click that finds it counts, not its arrival at the list.
void K7AreaHint::OnObjectFound(ispy::Object* object) {
    const bool isNews = object && (object == &target || !object->found);
    ended |= isNews && object->CurrentStateLayer() && RectsIntersect(GetScreenRect(*object), area);
}

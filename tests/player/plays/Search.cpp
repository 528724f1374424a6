#include "tests/player/plays/Search.h"

#include <algorithm>

#include "framework/app/basics/Helpers.h"
#include "game/frame/FrameCommand.h"
#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/buttons/TabButton.h"
#include "game/ispy/actions/board/SpecialClickWidget.h"
#include "game/ispy/closeups/SubLocationBase.h"
#include "game/search/boards/K7ISpyMultiScreenBoard.h"
#include "game/search/charge/HintButton.h"
#include "game/search/dog/ISpyDogBoard.h"
#include "game/search/panels/K7Inventory.h"
#include "game/search/tasks/K7TaskShowerBase.h"
#include "game/search/variants/K7PairsInterface.h"
#include "tests/player/plays/Boards.h"

using ispy::Object;

static ispy::Interface& GetHands(Player& player) { return player.Screen<ISpyBaseBoard>()->GetInterface(); }
static Point MiddleOf(const Rect& rect, const Lumo::Widget& within) {
    return {within.x + rect.x + rect.width / 2, within.y + rect.y + rect.height / 2};
}

// Of the points that hit, the one nearest to the middle, where rounding does no harm.
std::optional<Point> FindPointOn(Player& player, const Object& object) {
    const ispy::Interface& hands = GetHands(player);
    if (!object.IsClickable() || !object.IsInView(*hands.level)) return {};
    const Rect whole = object.level->RectToScreen(object.CurrentStateLayer()->GetGraphic()->GetRect());
    const Rect area = whole.Intersection({0, 0, player.App().width, player.App().height});
    const auto hits = [&](int x, int y) { return hands.IsInScene(x, y) && hands.level->ObjectAt(x, y) == &object; };
    const Point middle{area.x + area.width / 2, area.y + area.height / 2};
    for (int ring = 0; ring <= std::max(area.width, area.height) / 2; ring += 2)
        for (int along = -ring; along <= ring; along += 2)
            for (const auto& [dx, dy] : {Point{along, -ring}, {along, ring}, {-ring, along}, {ring, along}})
                if (hits(middle.x + dx, middle.y + dy) && hits(middle.x + dx + 1, middle.y + dy + 1))
                    return Point{middle.x + dx, middle.y + dy};
    return {};
}

static void BringUp(Player& player, const TabbedPanel& panel) {
    if (!panel.visible && panel.tab) player.Click(*panel.tab);
}

bool TakeIntoHand(Player& player, const Object& item) {
    const K7Inventory& inventory = player.Screen<K7ISpyBoard>()->GetInventory();
    if (inventory.GetHeldObject() == &item) return true;
    BringUp(player, inventory);
    if (const std::optional<Rect> slot = inventory.FindSlot(item)) player.Click(MiddleOf(*slot, inventory));
    return inventory.GetHeldObject() == &item;
}

static bool CanRun(const ispy::ActionList& actions, const Object& owner) {
    return std::ranges::any_of(actions,
                               [&](const auto& action) { return action->armed && owner.Holds(action->condition); });
}

static const Object* FindItemFor(Player& player, const Object& object) {
    const K7ISpyBoard* board = player.Screen<K7ISpyBoard>();
    for (const Object* item : board ? board->GetInventory().GetObjects() : std::vector<Object*>())
        for (const ispy::KeyedActions& list : object.applyLists)
            if (!list.key.empty() && list.CountMatches(item) > 0 && CanRun(list.actions, object)) return item;
    return nullptr;
}

static bool CanBeDragged(const Object& object) {
    return object.drag && !object.drag->dropped && object.Holds(object.drag->condition);
}
static bool CanBePickedUp(const Object& object) {
    return (object.isTaskObject || object.inventory) && !object.found && !object.specialFind && !object.drag;
}

static void DragHome(Player& player, const Object& object, Point grip) {
    const Object* receiver =
        object.drag->dropObject.empty() ? nullptr : object.level->FindObject(object.drag->dropObject);
    const Rect place =
        object.level->RectToScreen(receiver ? receiver->CurrentStateLayer()->GetRect() : object.drag->dropArea);
    player.Drag(grip, {place.x + place.width / 2, place.y + place.height / 2});
}

// Waits out flights, fades and zooms, and clicks where a zoom wants it.
static void WaitForRest(Player& player) {
    const auto rests = [&] {
        if (const auto* zoomed = player.Find<ispy::SpecialClickWidget>()) player.Click(MiddleOf(zoomed->rect, *zoomed));
        const ISpyBaseBoard* board = player.Screen<ISpyBaseBoard>();
        return !board || !board->CanUseHint() || (!board->IsZooming() && board->GetInterface().IsIdle());
    };
    player.Wait(1.2f);
    for (int talks = 0; talks < 3; ++talks)
        if (player.WaitUntil(rests) && player.Screen<ISpyBaseBoard>() &&
            !player.Screen<ISpyBaseBoard>()->IsLevelFinished())
            ClickThrough(player);
}

// What a player would do with it: use an item on it, drag it, or click it.
static bool Handle(Player& player, const Object& object) {
    const std::optional<Point> point = FindPointOn(player, object);
    if (!point) return false;
    const Object* item = FindItemFor(player, object);
    if (!item && GetHands(player).GetHeldItem()) player.Click(*point, Player::Right);
    if (item) TakeIntoHand(player, *item);
    if (!item && CanBeDragged(object)) DragHome(player, object, *point);
    else player.Click(*point);
    WaitForRest(player);
    return true;
}

static bool LeaveCloseUp(Player& player) {
    const K7ISpyBoard* board = player.Screen<K7ISpyBoard>();
    const IFaceButton* close =
        board && GetHands(player).LastSubLocation() ? board->FindButton(CommandCloseSubLocation) : nullptr;
    if (!close || !close->visible) return false;
    player.Click(*close);
    WaitForRest(player);
    return true;
}

static bool CompletePair(Player& player) {
    const auto* pairs = dynamic_cast<K7PairsInterface*>(&GetHands(player));
    const Object* partner = pairs && pairs->GetSelected() ? pairs->FindPartner(*pairs->GetSelected()) : nullptr;
    return partner && Handle(player, *partner);
}

static bool WaitOutPageTurn(Player& player) {
    const auto* board = player.Screen<K7ISpyMultiScreenBoard>();
    return board && board->IsTurning() && ClickThrough(player) && player.WaitUntil([&] { return !board->IsTurning(); });
}

bool MakeSearchMove(Player& player) {
    if (WaitOutPageTurn(player) || CompletePair(player)) return true;
    std::vector<Object*> others;
    for (Object* object : std::vector(GetHands(player).level->objects)) {
        const bool leadsOn = CanBePickedUp(*object) || CanBeDragged(*object) || FindItemFor(player, *object);
        if (leadsOn && Handle(player, *object)) return true;
        if (CanRun(object->clickActions, *object) && FindPointOn(player, *object)) others.push_back(object);
    }
    // Any of the rest may open something; so may the way out of a close-up.
    const size_t choice = size_t(Rand(int(others.size()) + 1));
    return choice < others.size() ? Handle(player, *others[choice]) : LeaveCloseUp(player);
}

static bool PlayUntilWon(Player& player, bool (*move)(Player&)) {
    constexpr int mostMoves = 150;
    if (!player.WaitFor<ISpyBaseBoard>() || !ClickThrough(player)) return false;
    const ISpyBaseBoard* board = player.Screen<ISpyBaseBoard>();
    for (int moves = 0; moves < mostMoves && board && player.Screen<ISpyBaseBoard>() == board; ++moves) {
        if (board->GetInterface().taskShower->AllTasksDone()) return SeeOut(player);
        if (ClickThrough(player) && !move(player)) player.Wait(1);
    }
    return false;
}

static bool WaitForTheDog(Player& player, const ISpyDogBoard& board) {
    const auto isHere = [&] { return player.Screen<ISpyDogBoard>() == &board; };
    while (ClickThrough(player) && isHere() && !(board.IsReadyForInput() && !board.IsDogHidden()))
        if (!player.WaitUntil([&] { return !board.IsDogHidden() || !board.IsReadyForInput(); }, 120)) return false;
    player.Click({512, 300});
    return isHere() && board.IsLevelFinished() && SeeOut(player);
}

bool WinSearch(Player& player) {
    if (!player.WaitUntil([&] { return player.Find<ISpyBaseBoard>() || player.Find<ISpyDogBoard>(); })) return false;
    const ISpyDogBoard* dogBoard = player.Screen<ISpyDogBoard>();
    return dogBoard ? WaitForTheDog(player, *dogBoard) : PlayUntilWon(player, MakeSearchMove);
}

bool BuyHint(Player& player, const std::string& type, int cell) {
    const K7ISpyBoard& board = *player.Screen<K7ISpyBoard>();
    const HintButton* button = player.Find<HintButton>([&](HintButton& each) { return each.hintType == type; });
    if (!button || !player.WaitUntil([&] { return !button->disabled; }, 120) || !ClickThrough(player)) return false;
    player.Click(*button);
    if (board.GetTaskPanel().IsInHintMode())
        player.Click(MiddleOf(board.GetTaskPanel().GetCellRect(cell), board.GetTaskPanel()));
    return board.GetRunningHintType() == type;
}

static bool FollowHint(Player& player) {
    const K7TaskShowerBase& list = player.Screen<K7ISpyBoard>()->GetTaskPanel();
    if (!player.WaitUntil([&] { return !GetHands(player).GetActiveHint(); })) return false;
    for (int cell = 0; cell < list.CellCount(); ++cell)
        if (list.TaskInCell(cell) && BuyHint(player, "ShowObject", cell))
            return Handle(player, GetHands(player).GetActiveHint()->target);
    return LeaveCloseUp(player);
}

bool WinSearchByHints(Player& player) { return PlayUntilWon(player, FollowHint); }

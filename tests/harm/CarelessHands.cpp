#include "tests/harm/CarelessHands.h"

#include <algorithm>

#include "platform/window/Keys.h"
#include "tests/player/plays/AnyLevel.h"

using namespace platform;

void CarelessHands::Move() {
    using Hands = CarelessHands;
    static constexpr struct {
        int inThousand;
        void (Hands::*make)();
    } moves[] = {{330, &Hands::ClickAnywhere}, {200, &Hands::ClickNearby},    {80, &Hands::ClickButton},
                 {120, &Hands::DragNearby},    {20, &Hands::DragOutOfWindow}, {50, &Hands::Hover},
                 {50, &Hands::HoldOrRelease},  {10, &Hands::TurnWheel},       {50, &Hands::PressKey},
                 {30, &Hands::Type},           {10, &Hands::Pause},           {10, &Hands::LoseFocus},
                 {4, &Hands::Minimize},        {4, &Hands::SwitchScreenMode}, {32, &Hands::Idle}};
    int lot = Below(1000);
    for (const auto& move : moves)
        if ((lot -= move.inThousand) < 0) return (this->*move.make)();
}

void CarelessHands::LetGo() {
    for (Player::Button button : {Player::Left, Player::Right})
        if (std::exchange(held[button], false)) player.Release(place, button);
}

Point CarelessHands::Nearby() {
    constexpr int reach = 80;
    return {std::clamp(place.x + Below(2 * reach) - reach, 0, player.App().width - 1),
            std::clamp(place.y + Below(2 * reach) - reach, 0, player.App().height - 1)};
}

void CarelessHands::ClickButton() {
    const std::vector<Point> buttons = FindButtonsInReach(player);
    if (!buttons.empty()) player.Click(place = buttons[Below(int(buttons.size()))]);
}

void CarelessHands::DragNearby() {
    const Point from = place = Anywhere();
    player.Drag(from, place = Nearby());
}

void CarelessHands::DragOutOfWindow() {
    const Point from = Anywhere(), to = Anywhere();
    player.Drag(from, {3 * to.x - player.App().width, 3 * to.y - player.App().height});
}

void CarelessHands::HoldOrRelease() {
    const Player::Button button = AnyButton();
    place = Anywhere();
    (held[button] = !held[button]) ? player.Press(place, button) : player.Release(place, button);
}

void CarelessHands::TurnWheel() { player.Post(WM_MOUSEWHEEL, uintptr_t(uint16_t(Below(2) ? 120 : -120)) << 16); }

void CarelessHands::PressKey() {
    static constexpr int keys[] = {KeyBackspace,  KeyTab,       KeyReturn, KeyShift,  KeyControl,   KeySpace,
                                   KeyPageDown,   KeyEnd,       KeyHome,   KeyDelete, KeyArrowLeft, KeyArrowUp,
                                   KeyArrowRight, KeyArrowDown, KeyF1,     KeyPause};
    player.Key(Below(3) ? keys[Below(std::size(keys))] : 'A' + Below(26));
}

void CarelessHands::Type() { player.Type(std::string(1 + Below(4), char(Below(256)))); }

void CarelessHands::Pause() { player.Key(KeyEscape); }

// A window in the background still sees the mouse pass.
void CarelessHands::LoseFocus() {
    player.TakeFocus();
    Hover();
    if (Below(2)) Idle();
    player.GiveFocus();
}

void CarelessHands::Minimize() {
    player.Post(WM_SIZE, SIZE_MINIMIZED);
    player.Post(WM_SIZE, SIZE_RESTORED);
}

void CarelessHands::SwitchScreenMode() {
    player.Post(WM_SYSKEYDOWN, KeyReturn);
    player.Post(WM_SYSKEYUP, KeyReturn);
}

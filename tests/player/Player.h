#pragma once
#include <functional>
#include <memory>
#include <string>

#include "game/shell/Tarvik2App.h"
#include "platform/system/Time.h"
#include "tests/player/ErrorOutput.h"
#include "tests/player/SampleGame.h"

// How a Player starts the game.
struct Sitting {
    std::string level{};  // shown first, in place of the main menu
    unsigned seed = 1;
    bool is3D = true;
    std::string commandLine = "-nologo";
    int drawEvery = 50;          // frames; the others are not drawn
    bool waitsForLoader = true;  // game time stands still while a board is built, so that every run is the same
    std::function<void(double milliseconds)> onFrame{};  // called with the time a drawn frame took, update included
};

// Plays the real game without a display and on the test clock, with nothing but the messages that a window would send.
// Tests may look into a board to choose a move; they never change one. The game ends with its player.
class Player {
public:
    explicit Player(const SampleGame& game, const Sitting& sitting = {});
    ~Player();

    // Mouse and keys, in the game's pixels. After each message the game makes a step.
    enum Button { Left, Right };
    void Move(Point to);
    void Press(Point at, Button button = Left);
    void Release(Point at, Button button = Left);
    void Click(Point at, Button button = Left);
    void Click(const Lumo::Widget& widget) { Click(CenterOf(widget)); }
    void Drag(Point from, Point to);
    void Key(int code);
    void Type(const std::string& text);
    void TakeFocus();  // another window comes to the front
    void GiveFocus();
    void Post(unsigned message, uintptr_t wParam = 0, intptr_t lParam = 0);

    // Time, in seconds of the game.
    void Wait(float seconds);
    [[nodiscard]] bool WaitUntil(const std::function<bool()>& holds, float atMost = 30);
    template <class W> [[nodiscard]] W* WaitFor(float atMost = 30) {  // null when none shows up
        return WaitUntil([this] { return Find<W>(); }, atMost) ? Find<W>() : nullptr;
    }

    // What there is to see and hear.
    Tarvik2App& App();
    template <class W> W* Screen() { return dynamic_cast<W*>(App().CurrentScreen); }
    template <class W> W* Find(const std::function<bool(W&)>& fits = nullptr) {  // the topmost visible one
        return dynamic_cast<W*>(FindWidget([&](Lumo::Widget& widget) {
            auto* found = dynamic_cast<W*>(&widget);
            return found && (!fits || fits(*found));
        }));
    }
    static Point CenterOf(const Lumo::Widget& widget);
    Lumo::Ref<Lumo::DDImage> Look();          // the screen, drawn now
    void KeepFrame(const std::string& name);  // as a PNG in the folder that ORVESSA_FRAMES names, if it names one
    int TimesHeard(const std::string& sound);
    std::string TakeErrors() { return errors.Take(); }

private:
    class Game;

    void Step();
    Point ToWindow(Point at) const;
    Lumo::Widget* FindWidget(const std::function<bool(Lumo::Widget&)>& fits);

    platform::TestClock clock;
    ErrorOutput errors;
    std::unique_ptr<Game> game;
};

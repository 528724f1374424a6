#include "tests/player/Player.h"

#include <thread>

#include "audio/effects/DSoundManager.h"
#include "framework/app/basics/Helpers.h"
#include "tests/KeptFrames.h"
#include "tests/player/EmptyStage.h"
#include "tests/player/HeardEffects.h"

using namespace platform;

namespace {
struct BlackScreen : Lumo::Widget {
    void Draw(Lumo::Graphics& graphics) override {
        graphics.SetColor(Color::Black);
        graphics.FillRect(0, 0, width, height);
    }
};
}

// The game without its sound devices and most of its frames.
class Player::Game : public Tarvik2App {
public:
    Game(const SampleGame& data, const Sitting& sitting) : Tarvik2App(sitting.commandLine), sitting(sitting) {
        changeDir = data.path;
        onlyAllowOneCopy = false;
    }
    std::unique_ptr<Lumo::SoundManager> CreateSoundManager(Window*) override {
        return std::make_unique<Lumo::DSoundManager>(nullptr);
    }
    std::unique_ptr<Lumo::MusicInterface> CreateMusicInterface(Window*) override {
        return std::make_unique<Lumo::MusicInterface>();
    }
    std::unique_ptr<AbstractSoundSystem> CreateSoundSystem() override { return std::make_unique<HeardEffects>(); }
    void PreDisplayHook() override { RegistryWriteBoolean("Is3D", sitting.is3D); }
    void LoadingThreadCompleted() override {
        SRand(sitting.seed);
        SeedCRand(sitting.seed);
        if (sitting.level.empty()) return Tarvik2App::LoadingThreadCompleted();
        if (sitting.level == cEmptyStage.level) return ShowScreen(std::make_unique<BlackScreen>());
        CurrentBoardName = sitting.level;
        ShowBoard(sitting.level, false);
    }
    // Without a display no window is ever under the pointer, and the timer would keep reporting that the mouse left.
    bool OverrideWindowProc(Window* window, unsigned id, uintptr_t wParam, intptr_t lParam, intptr_t& result) override {
        return id == WM_TIMER || Tarvik2App::OverrideWindowProc(window, id, wParam, lParam, result);
    }
    bool DrawDirtyStuff() override {
        if (frames++ % sitting.drawEvery == 0) return Tarvik2App::DrawDirtyStuff();
        hasPendingDraw = false;
        return false;
    }

    const Sitting sitting;

private:
    int frames = 0;
};

static void LetOthersWork() { std::this_thread::sleep_for(std::chrono::milliseconds(1)); }
static intptr_t Pack(Point at) { return intptr_t(uint16_t(at.x)) | intptr_t(uint16_t(at.y)) << 16; }

Player::Player(const SampleGame& data, const Sitting& sitting) : game(std::make_unique<Game>(data, sitting)) {
    game->Init();
    if (game->shutdown) return;
    game->PreStart();
    while (!game->loadingThreadCompleted) LetOthersWork();
    while (!game->loaded && !game->shutdown) Step();
}

Player::~Player() { Post(WM_CLOSE); }

Tarvik2App& Player::App() { return *game; }

void Player::Step() {
    if (game->shutdown) return;
    constexpr int frameComplete = 3;  // only then are messages applied again
    const int updates = game->updateCount, draws = game->drawCount;
    const auto begin = std::chrono::steady_clock::now();
    do {
        game->exitToTop = false;
        game->UpdateAppStep(nullptr);
    } while (!game->shutdown && (game->updateCount == updates || game->updateState != frameComplete));
    if (game->sitting.onFrame && game->drawCount != draws)
        game->sitting.onFrame(
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
    while (game->Loader->IsBusy()) {
        LetOthersWork();
        if (!game->sitting.waitsForLoader) break;
    }
}

void Player::Post(unsigned message, uintptr_t wParam, intptr_t lParam) {
    PostMessage({game->hwnd, message, wParam, lParam});
    Step();
}

// In full screen the picture is larger than the game knows.
Point Player::ToWindow(Point at) const {
    const Rect &window = game->widgetManager->mouseSource, &picture = game->widgetManager->mouseDestination;
    return {window.x + ((at.x - picture.x) * window.width + picture.width - 1) / picture.width,
            window.y + ((at.y - picture.y) * window.height + picture.height - 1) / picture.height};
}

void Player::Move(Point to) {
    const Box client = ClientBox(game->hwnd);
    const Point place = ToWindow(to);
    SetPointerPosition({client.x + place.x, client.y + place.y});
    Post(WM_MOUSEMOVE, 0, Pack(place));
}

void Player::Press(Point at, Button button) {
    Move(at);
    Post(button == Left ? WM_LBUTTONDOWN : WM_RBUTTONDOWN, 0, Pack(ToWindow(at)));
}

void Player::Release(Point at, Button button) {
    Post(button == Left ? WM_LBUTTONUP : WM_RBUTTONUP, 0, Pack(ToWindow(at)));
}

void Player::Click(Point at, Button button) {
    Press(at, button);
    Release(at, button);
}

void Player::Drag(Point from, Point to) {
    constexpr int steps = 10;
    Press(from);
    for (int i = 1; i <= steps; ++i) Move({from.x + (to.x - from.x) * i / steps, from.y + (to.y - from.y) * i / steps});
    Release(to);
}

void Player::Key(int code) {
    Post(WM_KEYDOWN, uintptr_t(code));
    Post(WM_KEYUP, uintptr_t(code));
}

void Player::Type(const std::string& text) {
    for (char character : text) Post(WM_CHAR, uint8_t(character));
}

void Player::TakeFocus() { Post(WM_ACTIVATEAPP, false); }
void Player::GiveFocus() { Post(WM_ACTIVATEAPP, true); }

void Player::Wait(float seconds) {
    (void)WaitUntil([] { return false; }, seconds);
}

bool Player::WaitUntil(const std::function<bool()>& holds, float atMost) {
    const int end = game->updateCount + int(atMost * 100 + 0.5f);
    while (!holds()) {
        if (game->shutdown || game->updateCount >= end) return false;
        Step();
    }
    return true;
}

static Lumo::Widget* FindIn(Lumo::WidgetContainer& parent, const std::function<bool(Lumo::Widget&)>& fits) {
    for (auto child = parent.children.rbegin(); child != parent.children.rend(); ++child) {
        if (!(*child)->visible) continue;
        if (Lumo::Widget* found = FindIn(**child, fits)) return found;
        if (fits(**child)) return *child;
    }
    return nullptr;
}

Lumo::Widget* Player::FindWidget(const std::function<bool(Lumo::Widget&)>& fits) {
    return FindIn(*game->widgetManager, fits);
}

Point Player::CenterOf(const Lumo::Widget& widget) {
    const Point corner = widget.GetAbsolutePosition();
    return {corner.x + widget.width / 2, corner.y + widget.height / 2};
}

Lumo::Ref<Lumo::DDImage> Player::Look() {
    game->widgetManager->MarkAllDirty();
    game->Tarvik2App::DrawDirtyStuff();
    return game->ddInterface->CopyScreen();
}

void Player::KeepFrame(const std::string& name) {
    if (const auto screen = Look()) ::KeepFrame(*screen, name);
}

int Player::TimesHeard(const std::string& sound) { return static_cast<HeardEffects&>(*game->Sounds).Count(sound); }

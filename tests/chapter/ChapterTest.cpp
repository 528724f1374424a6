#include "tests/player/plays/Chapter.h"

#include <gtest/gtest.h>

#include <map>

#include "game/boards/UnknownPuzzleBoard.h"
#include "game/boards/talk/DialogSequence.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/menus/GameMenuBoard.h"
#include "game/menus/dialogs/LayoutDialog.h"
#include "game/menus/journal/K7Journal.h"
#include "game/menus/scenes/K7MainMenu.h"
#include "game/menus/scenes/LevelMenu.h"
#include "game/minigames/cards/board/K7DivinationResults.h"
#include "platform/window/Keys.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Menus.h"

namespace {

// Between them, the two builds play the chapter on both kinds of screen.
#ifdef __SANITIZE_ADDRESS__
constexpr bool cIs3D = false;
#else
constexpr bool cIs3D = true;
#endif

template <class W> bool IsUp(Player& player) { return player.Find<W>(); }
template <class W> bool HasSaid(Player& player) {
    const W* sequence = player.Find<W>();
    return sequence && sequence->CurrentFrame() && !sequence->IsTyping();
}

bool HasGrown(Player& player) {
    const auto* reading = player.Find<K7DivinationResults>();
    return reading && reading->GetZoom() != K7DivinationResults::Zoom::In;
}

// What lies over a screen and has a picture of its own.
constexpr struct {
    const char* name;
    bool (*isUp)(Player&);
} cOverlays[] = {
    {" menu", IsUp<GameMenuBoard>},
    {" dialog", IsUp<LayoutDialog>},
    {" journal", [](Player& player) { return player.App().Journal->TakesInput(); }},
    {" reading", HasGrown},
    {" talk", HasSaid<DialogSequence>},
    {" tip", HasSaid<TutorialSequence>},
};

class Chapter : public testing::Test {
protected:
    void Start(Sitting sitting = {}) {
        player.reset();
        sitting.is3D = cIs3D;
        sitting.drawEvery = std::getenv("ORVESSA_FRAMES") ? 5 : 400;
        if (std::getenv("ORVESSA_FRAMES")) sitting.onFrame = [this](double) { KeepNewSight(); };
        player = std::make_unique<Player>(game, sitting);
    }

    // Every screen as it opens, when it has been played for a while, when it is won, and with what lies over it.
    void KeepNewSight() {
        const BaseBoard* board = player ? player->Screen<BaseBoard>() : nullptr;
        if (!board && (!player || !player->Screen<SceneMenu>())) return;
        const bool isPlayed = board && board->IsReadyForInput() && !board->IsLevelFinished();
        std::string sight = player->App().GetCurrentLevelName();
        sight += isPlayed ? " 2 play" : board && board->IsLevelFinished() ? " 3 end" : " 1 start";
        int wanted = isPlayed ? 60 : 20;
        for (const auto& overlay : cOverlays)
            if (overlay.isUp(*player)) {
                sight += overlay.name;
                wanted = 2;
                break;
            }
        if (++framesSeen[sight] == wanted) player->KeepFrame(sight);
    }

    // The dialogs of the main menu, each with its way back.
    void OpenEveryDialog() {
        const std::pair<int, const char*> dialogs[] = {{K7MainMenu::Options, "BUTTON_OK"},
                                                       {K7MainMenu::Players, "BUTTON_OK"},
                                                       {K7MainMenu::Extras, "BUTTON_BACK_TO_MENU"},
                                                       {K7MainMenu::Exit, "BUTTON_NO"}};
        for (const auto& [button, wayBack] : dialogs) {
            ASSERT_TRUE(PressSceneButton(*player, button) && player->WaitFor<LayoutDialog>(1));
            player->Wait(1);
            player->KeepFrame("Main Menu dialog " + std::to_string(button));
            ASSERT_TRUE(ClickButton(*player, wayBack));
        }
    }

    void LookIntoEveryMenu() {
        for (int door : {K7MainMenu::Minigames, K7MainMenu::DivinationRoom}) {
            ASSERT_TRUE(WaitForMenu(*player) && PressSceneButton(*player, door) && WaitForMenu(*player));
            player->KeepFrame(player->App().GetCurrentLevelName() + " 2 play");
            ASSERT_TRUE(PressSceneButton(*player, LevelMenu::Back));
        }
    }

    void PauseAndResume() {
        ASSERT_TRUE(ClickThrough(*player));
        player->Key(platform::KeyEscape);
        player->Wait(1);
        EXPECT_TRUE(ClickButton(*player, "BUTTON_RESUME_GAME"));
    }

    std::string Where() { return "stuck in " + player->App().GetCurrentLevelName(); }
    bool IsCompleted(const std::string& level) { return player->App().Profiles->GetCurrent().IsLevelCompleted(level); }

    SampleGame game;
    std::unique_ptr<Player> player;
    std::map<std::string, int> framesSeen;
};

}

TEST_F(Chapter, IsPlayedFromTheFirstStartToTheLastGame) {
    Start({.commandLine = ""});
    ASSERT_TRUE(GiveFirstName(*player, "Wren"));
    OpenEveryDialog();
    ASSERT_TRUE(PressPlay(*player) && PlayStoryUpTo(*player, "Chart Room")) << Where();
    PauseAndResume();
    ASSERT_TRUE(PlayStoryUpTo(*player, "Tea House")) << Where();
    EXPECT_EQ(player->TakeErrors(), "");

    Start({.seed = 2});
    ASSERT_TRUE(PressPlay(*player));
    EXPECT_EQ(player->App().GetCurrentLevelName(), "Tea House");
    ASSERT_TRUE(PlayStoryUpTo(*player, "Main Menu")) << Where();
    for (std::string level = "INTRO_MOVIE"; level != "Main Menu"; level = player->App().Factory->GetLevelAfter(level))
        EXPECT_TRUE(IsCompleted(level)) << level;

    LookIntoEveryMenu();
    ASSERT_TRUE(WinEveryMinigame(*player)) << Where();
    ASSERT_TRUE(WinEveryDivination(*player)) << Where();
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(Chapter, HasNoLevelThatDoesNotOpen) {
    Start({.commandLine = "-nologo -developer"});
    for (const LevelRecord& level : std::vector(player->App().Factory->GetLevels())) {
        Start({.level = level.name, .commandLine = "-nologo -developer"});
        player->Wait(2);
        player->KeepFrame(level.name + " 0 opened");
        EXPECT_EQ(player->App().GetCurrentLevelName(), level.name);
        EXPECT_FALSE(player->Screen<UnknownPuzzleBoard>()) << level.name;
        EXPECT_EQ(player->TakeErrors(), "") << level.name;
    }
}

TEST_F(Chapter, BeginsWhileTheLoaderThreadWorksAlongside) {
    Start({.waitsForLoader = false});
    ASSERT_TRUE(GiveFirstName(*player, "Wren"));
    EXPECT_TRUE(PressPlay(*player) && PlayStoryUpTo(*player, "Fish Market")) << Where();
}

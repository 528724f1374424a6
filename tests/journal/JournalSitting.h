#pragma once
#include <gmock/gmock.h>

#include "game/boards/BaseBoard.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Journal.h"

// A test of the sample's journal. The levels "One" and "Two" have no puzzle, and are won with a click.
class JournalSitting : public testing::Test {
protected:
    static constexpr const char* cScene = "interface/journal/book.xml";
    static constexpr const char* cLayout = "interface/journal/book_meta.xml";
    static constexpr const char* cText = "interface/journal/text.xml";

    JournalSitting() {
        game.Append("levels.xml",
                    R"(<Level name="One" type="Maze" level_after="Two"/><Level name="Two" type="Maze"/>)");
    }
    void Start(const Sitting& sitting = {.level = "One"}) {
        player.emplace(game, sitting);
        ASSERT_TRUE(ClickThrough(*player));
    }
    void WinFirstLevel() {
        player->Click({500, 400});
        ASSERT_TRUE(player->WaitUntil([&] { return Journal().IsLoadingScreen(); }));
    }
    void Read() {
        App().ShowJournal();
        ASSERT_TRUE(player->WaitUntil([&] { return Journal().TakesInput(); }, 65));
    }
    int Turn(K7Journal::ButtonId button) {  // the spread that it leads to; -1 when it is disabled
        if (!ClickInJournal(*player, button)) return -1;
        EXPECT_TRUE(player->WaitUntil([&] { return Journal().TakesInput(); }));
        return Journal().GetCurrentSpread();
    }

    Tarvik2App& App() { return player->App(); }
    K7Journal& Journal() { return *App().Journal; }
    PlayerProfile& Profile() { return App().Profiles->GetCurrent(); }
    BaseBoard& Played() { return *player->Screen<BaseBoard>(); }

    SampleGame game;
    std::optional<Player> player;
};

#pragma once
#include <gmock/gmock.h>

#include "game/search/boards/K7ISpyBoard.h"
#include "game/search/tasks/K7TaskShowerBase.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Search.h"

// A test that plays one search of the sample game, and knows its things by name.
template <class Search> class SearchSitting : public testing::Test {
protected:
    void Open(const std::string& level) {
        player.emplace(game, Sitting{.level = level, .drawEvery = 200});
        ASSERT_TRUE(ClickThrough(*player));
        board = player->Screen<Search>();
        ASSERT_TRUE(board);
    }
    void ReadTutorial() {
        ASSERT_TRUE(player->WaitUntil([&] { return board->IsTeaching(); }));
        ASSERT_TRUE(ClickThrough(*player));
    }
    ispy::Object& Thing(const std::string& name) const { return *board->GetLevel().FindObject(name); }
    void ClickOn(const std::string& name) { player->Click(FindPointOn(*player, Thing(name)).value()); }
    bool IsWon(const std::string& level) { return player->App().Profiles->GetCurrent().IsLevelCompleted(level); }

    SampleGame game;
    std::optional<Player> player;
    Search* board = nullptr;
};

#pragma once
#include <gtest/gtest.h>

#include <regex>

#include "game/minigames/cards/board/K7Divination.h"
#include "game/minigames/cards/engine/CardGame.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Divination.h"

// A player at one of the sample's card tables.
class AtTheTable : public testing::Test {
protected:
    void Sit(const std::string& level, unsigned seed = 1) {
        player.reset();
        player = std::make_unique<Player>(data, Sitting{.level = level, .seed = seed, .drawEvery = 200});
    }
    template <class Game = cards::CardGame> Game& Played() {
        return dynamic_cast<Game&>(player->Screen<K7Divination>()->GetGame());
    }
    // Waits until the game takes a click and shows no tip.
    [[nodiscard]] bool AwaitTurn() {
        for (int glance = 0; glance < 300 && ClickThrough(*player); ++glance) {
            if (NextCardClick(Played())) return true;
            player->Wait(0.1f);
        }
        return false;
    }
    void Change(const std::string& file, const std::string& pattern, const std::string& by) {
        const std::string text = data.Read(file), changed = std::regex_replace(text, std::regex(pattern), by);
        EXPECT_NE(changed, text) << pattern;
        data.Write(file, changed);
    }
    bool IsCompleted(const std::string& level) { return player->App().Profiles->GetCurrent().IsLevelCompleted(level); }

    SampleGame data;
    std::unique_ptr<Player> player;
};

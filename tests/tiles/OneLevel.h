#pragma once
#include <gmock/gmock.h>

#include <cstdlib>
#include <regex>

#include "tests/player/plays/Boards.h"
#include "tests/player/plays/TeaGames.h"

// A player in one level of the sample game, whose files a test may change first.
template <class B> class OneLevel : public testing::Test {
protected:
    explicit OneLevel(const char* level) : level(level) {}

    void Start(unsigned seed = 1) {
        player.reset();
        player = std::make_unique<Player>(game, Sitting{.level = level, .seed = seed, .drawEvery = 200});
    }
    // Past talk and tutorial, and with the deal over.
    void Sit(unsigned seed = 1) {
        Start(seed);
        ASSERT_TRUE(ClickThrough(*player));
        player->Wait(2.1f);
        ASSERT_TRUE(ClickThrough(*player));
        ASSERT_TRUE(player->Screen<B>());
    }
    void ReplaceAll(const std::string& file, const std::string& pattern, const std::string& by) {
        game.Write(file, std::regex_replace(game.Read(file), std::regex(pattern), by));
    }
    // Replaces every number in the file with a nonsensical one.
    void ExpectToSurviveWildNumbers(const std::string& file, const std::function<void()>& play) {
        const std::string intact = game.Read(file);
        for (const char* number : {"0", "-1", "2000000000"}) {
            game.Write(file, intact);
            ReplaceAll(file, R"(="-?[0-9.]+")", std::string("=\"") + number + "\"");
            Start();
            ClickThrough(*player);
            if (player->Screen<B>()) play();
            player->Look();
            EXPECT_FALSE(IsCompleted()) << number;
        }
    }
    void ExpectToLeaveWithoutWin() {
        Start();
        player->Wait(5);
        EXPECT_FALSE(player->Screen<B>());
        EXPECT_FALSE(IsCompleted());
        EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("minigames/"));
    }

    B& Board() { return *player->Screen<B>(); }
    PlayerProfile& Profile() { return player->App().Profiles->GetCurrent(); }
    bool IsCompleted() { return Profile().IsLevelCompleted(level); }

    // ORVESSA_SEEDS=100 plays that many games instead of a few.
    static unsigned CountSeeds() {
        const char* wanted = std::getenv("ORVESSA_SEEDS");
        return wanted ? unsigned(std::atoi(wanted)) : 3;
    }

    const char* level;
    SampleGame game;
    std::unique_ptr<Player> player;
};

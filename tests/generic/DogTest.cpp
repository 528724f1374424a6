#include <gmock/gmock.h>

#include "game/boards/dialogs/StatsDialog.h"
#include "game/search/dog/ISpyDogBoard.h"
#include "tests/player/plays/Boards.h"

class Dog : public testing::Test {
protected:
    void Start() {
        player.emplace(game, Sitting{.level = "Where Is Quillan"});
        board = player->WaitFor<ISpyDogBoard>();
        ASSERT_TRUE(board && ClickThrough(*player));
    }
    int WrongClicks() { return board->GetInterface().wrongClicks.GetCount(); }

    const Point inScene{500, 300}, onBand{500, 700};
    SampleGame game;
    std::optional<Player> player;
    ISpyDogBoard* board = nullptr;
};

TEST_F(Dog, ClicksAreWrongWhileHeHides) {
    Start();
    player->Click(inScene);
    player->Click(inScene);
    player->Click(inScene, Player::Right);
    EXPECT_EQ(WrongClicks(), 2);
    EXPECT_EQ(player->TimesHeard("wrong_click"), 4);
    player->Click(onBand);
    EXPECT_EQ(WrongClicks(), 0);
    player->App().Profiles->GetCurrent().relaxed = true;
    player->Click(inScene);
    EXPECT_EQ(WrongClicks(), 0);
    EXPECT_FALSE(board->IsLevelFinished());
}

TEST_F(Dog, HeDoesNotComeDuringAPause) {
    Start();
    player->TakeFocus();
    player->Wait(20);
    EXPECT_TRUE(board->IsDogHidden());
}

TEST_F(Dog, ALeftClickWinsAsSoonAsHeShowsAndTheScoreIsKept) {
    Player(game).App().Profiles->GetCurrent().score = 1234;
    Start();
    ASSERT_TRUE(player->WaitUntil([&] { return !board->IsDogHidden(); }));
    player->Click(inScene, Player::Right);
    EXPECT_FALSE(board->IsLevelFinished());
    player->Click(inScene);
    EXPECT_TRUE(board->IsLevelFinished());
    EXPECT_TRUE(player->WaitFor<StatsDialog>());
    player->Wait(3);
    player->KeepFrame("dog found");
    EXPECT_TRUE(SeeOut(*player));
    EXPECT_EQ(player->App().Profiles->GetCurrent().score, 1234);
}

TEST_F(Dog, ALevelWithoutHimSaysSoAndGoesOn) {
    game.Replace("levels/rafters_dog.xml", "<Dog ", "<Cat ");
    game.Replace("levels/rafters_dog.xml", "</Dog>", "</Cat>");
    game.Remove("interface/classic.xml");
    game.Remove("interface/ispy_particles.xml");
    Start();
    player->Wait(12);
    player->Click(inScene);
    EXPECT_FALSE(board->IsLevelFinished());
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("cannot be won"));
}

TEST(DogCounters, HaveTwoDigitsAtLeastAndNoneForNothing) {
    EXPECT_EQ(DogInterface::FormatCounter(0), "");
    EXPECT_EQ(DogInterface::FormatCounter(7), "07");
    EXPECT_EQ(DogInterface::FormatCounter(123), "123");
}

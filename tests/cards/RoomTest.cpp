#include "game/menus/scenes/K7DivinationRoom.h"
#include "game/minigames/cards/board/K7DivinationResults.h"
#include "tests/cards/AtTheTable.h"
#include "tests/player/plays/Menus.h"

TEST_F(AtTheTable, EachGameLeadsFromTheRoomThroughItsReadingBackToTheRoom) {
    Sit("Tea House");
    player->App().MarkCurrentLevelCompleted();
    player->App().GoToFtRoom();
    for (const auto& [level, title] : {std::pair<std::string, const char*>("Four Corners", "title_2x2"),
                                       {"The Fairway", "title_fairway"},
                                       {"House of Cards", "title_mahjong"}}) {
        ASSERT_TRUE(StartDivination(*player, level));
        ASSERT_TRUE(PlayDivination(*player));
        auto* results = player->WaitFor<K7DivinationResults>();
        ASSERT_TRUE(results);
        player->Wait(0.25f);
        player->KeepFrame(level + " 6 zoom");
        player->Wait(0.5f);
        player->KeepFrame(level + " 7 reading");
        EXPECT_TRUE(results->scene.FindLayer(title)->visible);
        EXPECT_EQ(results->reading->shownCards.size(), 4u);
        ASSERT_TRUE(CloseReading(*player));
        ASSERT_TRUE(WaitForMenu(*player));
        EXPECT_TRUE(player->Find<K7DivinationRoom>());
    }
    EXPECT_EQ(player->TakeErrors(), "");
}

#include "game/frame/minigame/K7ProgressHintButton.h"
#include "game/minigames/cards/tiles/K7Majong.h"
#include "tests/tiles/OneLevel.h"

namespace {

class Tiles : public OneLevel<K7Majong> {
protected:
    static constexpr const char* cMeta = "minigames/tiles_meta.xml";

    Tiles() : OneLevel("Ilka's Tiles") {}

    void LayOut(const std::string& line, const std::string& more = "") {
        const std::string meta = game.Read(cMeta);
        game.Write(cMeta, meta.substr(0, meta.find("<Field")) + more +
                              "<Field cx='20' cy='2' w='1024' h='600'><Layer><Row line='" + line +
                              "'/></Layer></Field>");
    }
    Point Tile(size_t index) { return Board().GetField().layers[0].GetItems()[index]->GetCenter(); }
    int Count() { return Board().GetField().CountItems(); }
};

TEST_F(Tiles, TheSampleIsWonByMouse) {
    int failedHeaps = 0;
    for (unsigned seed = 1; seed <= CountSeeds(); ++seed) {
        Start(seed);
        Profile().SetLevelCompleted(level, false);
        ASSERT_EQ(player->TakeErrors(), "");
        ASSERT_TRUE(WinTiles(*player)) << seed;
        EXPECT_TRUE(IsCompleted());
        EXPECT_EQ(player->TimesHeard("mahjong_fin"), 2);
        EXPECT_GE(player->TimesHeard("mahjong_match"), (38 + 40) / 2);
        failedHeaps += player->TimesHeard("mahjong_nomoves");
    }
    RecordProperty("heaps dealt again", failedHeaps);
    EXPECT_LE(failedHeaps, 2 + int(CountSeeds()) / 2);
}

TEST_F(Tiles, BothHeapsLieWithinTheFrameAndAHintRechargesTheLantern) {
    Sit();
    player->Wait(21);
    for (int tiles : {38, 40}) {
        ASSERT_TRUE(player->WaitUntil([&] { return Count() == tiles && !Board().IsBusy(); }));
        for (const majong::Layer& layer : Board().GetField().layers)
            for (const auto& item : layer.GetItems())
                EXPECT_EQ(item->rect.Intersection({150, 48, 724, 552}), item->rect);
        player->Click(Board().GetField().FindPair()->first->GetCenter());
        player->Click(*Board().hintButton);
        player->Wait(1.2f);
        player->KeepFrame("tiles_" + std::to_string(tiles));
        EXPECT_TRUE(Board().hintButton->disabled);
        EXPECT_TRUE(player->WaitUntil([&] { return !Board().hintButton->disabled; }, 40));
        Board().DebugKey('N');
    }
}

TEST_F(Tiles, ClicksSelectDeselectAndMatch) {
    LayOut("1.2.2.1..3..3");
    Sit();
    const struct {
        size_t tile;
        int selectedKind, count;
    } clicks[] = {{1, -1, 6}, {0, 1, 6}, {0, -1, 6}, {0, 1, 6}, {4, -1, 6},
                  {0, 1, 6},  {2, 1, 6}, {3, -1, 4}, {0, 2, 4}};
    for (const auto& [tile, selectedKind, count] : clicks) {
        player->Click(Tile(tile), tile == 3 ? Player::Right : Player::Left);
        EXPECT_EQ(Board().GetSelected() ? Board().GetSelected()->kind : -1, selectedKind) << tile;
        EXPECT_EQ(Count(), count) << tile;
    }
    EXPECT_EQ(player->TimesHeard("mahjong_sel"), 4);
}

TEST_F(Tiles, AHeapWithoutAPairIsScatteredAndDealtAgain) {
    LayOut("3.1.2.1.2.3");
    Sit();
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("no way was found to clear this heap"));
    TakeTilePair(*player);
    player->Click(Tile(0));
    ASSERT_TRUE(Board().GetSelected());
    player->Wait(1.1f);
    EXPECT_EQ(Count(), 0);
    EXPECT_FALSE(Board().GetSelected());
    EXPECT_TRUE(Board().IsTeaching());
    ASSERT_TRUE(ClickThrough(*player));

    ASSERT_TRUE(player->WaitUntil([&] { return Count() == 6; }));
    TakeTilePair(*player);
    EXPECT_EQ(Count(), 6) << "tiles in the air cannot be taken";
    EXPECT_EQ(player->TimesHeard("mahjong_nomoves"), 1);
    EXPECT_EQ(player->TimesHeard("mahjong_fin"), 0);
}

TEST_F(Tiles, AHeapMayFailWhileItIsStillFlyingIn) {
    std::string layers;
    for (int i = 0; i < 8; ++i) layers += "<Layer><Row line='1'/></Layer>";
    LayOut("1.1", "<Field cx='2' cy='2'>" + layers + "</Field>");
    Sit();
    EXPECT_TRUE(player->WaitUntil([&] { return ClickThrough(*player) && player->TimesHeard("mahjong_nomoves") == 2; }));
}

TEST_F(Tiles, TheLastFanfareIsNotRepeatedWhileTheBoardWaits) {
    LayOut("1.1");
    game.Replace(cMeta, "<Recharge", "<Recharge continue='1'");
    Sit();
    player->Click(Tile(0));
    Board().DebugKey('S');
    player->Wait(10);
    EXPECT_TRUE(Board().solved);
    EXPECT_FALSE(Board().GetSelected());
    EXPECT_EQ(player->TimesHeard("mahjong_fin"), 1);
}

TEST_F(Tiles, TheLastSparksBurnOutBeforeTheTalk) {
    LayOut("1.1");
    Sit();
    TakeTilePair(*player);
    const auto seesSparks = [&] {  // on the dark cloth
        const auto screen = player->Look();
        bool sees = false;
        for (int i = 0; i < 400 * 100; ++i)
            sees |= Color(screen->GetBits()[(350 + i / 400) * 1024 + 300 + i % 400]).red > 180;
        return sees;
    };
    ASSERT_TRUE(player->WaitUntil([&] { return Board().solved; }));
    EXPECT_TRUE(seesSparks());
    ASSERT_TRUE(player->WaitUntil([&] { return Board().IsTalking(); }));
    EXPECT_FALSE(seesSparks());
}

TEST_F(Tiles, AFileWithoutAGameIsLeft) {
    const std::string intact = game.Read(cMeta);
    for (const auto& [pattern, by] :
         {std::pair{"<Item ", "<Other "}, {"Field", "Other"}, {"<Row", "<Other"}, {"<Items", "<"}}) {
        game.Write(cMeta, intact);
        ReplaceAll(cMeta, pattern, by);
        ExpectToLeaveWithoutWin();
    }
    game.Write(cMeta, intact);
    ExpectToSurviveWildNumbers(cMeta, [&] { TakeTilePair(*player); });
}

TEST_F(Tiles, ItCanBeWonWithoutItsPicturesAndSparks) {
    LayOut("*.*..*.*");
    game.Write("minigames/tiles.xml", "<Nothing/>");
    ReplaceAll(cMeta, "ps/tiles", "nowhere");
    Start();
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("anchor"));
    EXPECT_TRUE(WinTiles(*player));
}

}

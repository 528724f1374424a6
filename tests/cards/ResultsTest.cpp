#include "game/menus/GameMenuBoard.h"
#include "game/minigames/cards/board/K7DivinationResults.h"
#include "tests/cards/AtTheTable.h"

class Results : public AtTheTable {
protected:
    static constexpr const char *cFile = "pellan2/div_results_meta.xml", *cScene = "pellan2/div_results.xml";

    // As if the room had begun the game.
    K7DivinationResults& PlayForReading(const std::string& id = "2X2") {
        Sit("Four Corners");
        player->App().ReturnScreen = "FT_ROOM";
        player->Screen<K7Divination>()->divinationId = id;
        EXPECT_TRUE(PlayDivination(*player));
        EXPECT_TRUE(player->WaitFor<K7DivinationResults>());
        return *GetDivinationResults(true);
    }
    std::string MeaningOf(const cards::Card* card) {
        return player->App().TextTable->Find("READING_" + std::to_string(card->suit) + "_" +
                                             std::to_string(card->value));
    }
};

TEST_F(Results, ShowInEachSlotTheCardThatItNames) {
    Change(cFile, "<Cards pos=\"200,176\"", "<Cards card_id=\"3\" pos=\"200,176\"");
    Change(cFile, "<Cards pos=\"270,314\"", "<Cards card_id=\"-1\" pos=\"270,314\"");
    Change(cFile, "<Cards pos=\"200,452\"", "<Cards card_id=\"4\" pos=\"200,452\"");
    K7DivinationResults& results = PlayForReading();
    const cards::CardList found = Played().FinalCards();
    ASSERT_EQ(results.reading->shownCards.size(), 2u);
    EXPECT_EQ(MeaningOf(results.reading->shownCards[0].Get()), MeaningOf(found[3]));
    EXPECT_EQ(results.reading->shownCards[0]->center, FloatPoint(200, 176));
    for (int i = 0; i < 4; ++i) EXPECT_EQ(results.reading->textBlocks[i].body, MeaningOf(found[i]));
    EXPECT_FALSE(results.reading->useSmallFont);
    EXPECT_TRUE(results.scene.FindLayer("title_2x2")->visible);
    EXPECT_FALSE(results.scene.FindLayer("title_fairway")->visible);

    player->Wait(1);
    player->TakeFocus();
    EXPECT_FALSE(GameMenuBoard::GetOpen());
}

TEST_F(Results, SqueezeTheirTextsAndAreHitWhereTheyAreDrawn) {
    Change(cFile, "rect=\"[^\"]*\"", "rect=\"412,172,490,100\" pos=\"-60,-50\"");
    K7DivinationResults& results = PlayForReading();
    const auto& blocks = results.reading->textBlocks;
    EXPECT_TRUE(results.reading->useSmallFont);
    EXPECT_EQ(blocks[1].y, 172 + blocks[0].height);
    EXPECT_TRUE(CloseReading(*player));
}

TEST_F(Results, IgnoreTheirButtonWhileTheyZoom) {
    K7DivinationResults& results = PlayForReading();
    player->Click({650, 660});
    EXPECT_EQ(results.GetZoom(), K7DivinationResults::Zoom::In);
    player->Wait(0.6f);
    player->Click({650, 660});
    player->Wait(0.3f);
    player->Click({650, 660});
    player->Wait(0.25f);
    EXPECT_FALSE(player->Find<K7DivinationResults>());
}

TEST_F(Results, CanBeLeftWhateverTheirFilesHold) {
    const struct {
        const char *file, *pattern, *by, *told;
    } cases[] = {{cFile, "[^]+", "", "no button 105"},
                 {cFile, "time=\"[^\"]*\"", "time=\"2000000000\"", ""},
                 {cScene, "x=\"578\"", "x=\"5780\"", "no button 105"},
                 {cScene, "[^]+", "", "no layer"}};
    for (const auto& [file, pattern, by, told] : cases) {
        SCOPED_TRACE(std::string(file) + by);
        const std::string intact = data.Read(file);
        Change(file, pattern, by);
        PlayForReading();
        EXPECT_TRUE(CloseReading(*player));
        EXPECT_NE(player->TakeErrors().find(told), std::string::npos);
        data.Write(file, intact);
    }
}

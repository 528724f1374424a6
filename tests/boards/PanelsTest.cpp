#include "DrillBoard.h"
#include "game/boards/dialogs/FocusRestartDialog.h"
#include "game/boards/dialogs/ShopDialog.h"
#include "game/boards/dialogs/StatsDialog.h"
#include "game/boards/finish/ShowingPictures.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/graphic/pictures/ImagePixels.h"
#include "game/graphic/pictures/RenderTarget.h"

TEST_F(DrillTest, TheSheetCountsOnFromWhatTheLevelBeforeHasEarned) {
    for (const auto& [relaxed, total] : {std::pair{false, 6670}, {true, 6600}}) {
        Sit();
        Profile().relaxed = relaxed;
        Profile().tipsOff = true;
        auto built = Build();
        Profile().score = 1000;
        Show(std::move(built));
        ASSERT_TRUE(ClickThrough(*player));
        board->waved = relaxed;
        board->score.AddScore(300, 500, 400);
        player->Wait(0.5f);
        player->KeepFrame(relaxed ? "panel-relaxed" : "panel");
        board->score.FinishEffects();
        board->StartLevelFinish();
        EXPECT_EQ(Profile().score, total) << "not when he sees it counted";
        player->Wait(1.1f);
        player->KeepFrame(relaxed ? "finish-waved" : "finish");

        StatsDialog* sheet = player->WaitFor<StatsDialog>();
        ASSERT_TRUE(sheet);
        EXPECT_EQ(sheet->GetShownTotal(), "1300");
        EXPECT_EQ(Profile().score, total);
        ASSERT_TRUE(player->WaitUntil([&] { return sheet->IsCounted(); }, 5));
        EXPECT_EQ(sheet->GetShownTotal(), std::to_string(total));
        EXPECT_EQ(player->TimesHeard("counter_fly"), relaxed ? 1 : 2);  // the sheet has no cells for three rows
        player->Wait(2);
        player->KeepFrame(relaxed ? "sheet-relaxed" : "sheet");
        EXPECT_EQ(player->TakeErrors(), "");
    }
}

TEST(ScoreSheet, DoesNotOverflow) {
    EXPECT_EQ((ScoreSheet{.values = {2000000000, 0, 0, 0, 0}, .start = 7}).GetTotal(), INT32_MAX);
}

TEST_F(DrillTest, AClueCanBeShownAgain) {
    Begin();
    for (int shown = 1; shown <= 2; ++shown) {
        board->ShowClueDialog();
        player->Wait(2);
        player->KeepFrame("clue");
        EXPECT_FALSE(board->IsUnblocked());
        ASSERT_TRUE(ClickThrough(*player));
        EXPECT_EQ(board->cluesClosed, shown);
        EXPECT_EQ(player->TimesHeard("clue_found"), shown);
    }
}

TEST_F(DrillTest, FireworksWithoutAnIntervalGoOffOneAtATime) {
    game.Write("fireworks.xml", "<Particles max='3'><particle path='ps/firework.ps' autostop='1'/></Particles>");
    Sit();
    ParticleSpawnerParams fireworks;
    fireworks.Load(XmlFile("fireworks.xml").GetChild("Particles"));
    for (int alive : {1, 2, 3, 3}) {
        fireworks.Update(0.01f);
        EXPECT_EQ(fireworks.CountAlive(), alive);
    }
    for (int step = 0; step < 50; ++step) fireworks.Update(0.01f, true);
    EXPECT_EQ(fireworks.CountAlive(), 0) << "as long as a panel takes to leave";
}

TEST_F(DrillTest, TheClockCountsDownToZeroAndTakesPenalties) {
    Sit();
    InterfaceTimer clock(player->App(), 125.7f);
    EXPECT_EQ(clock.GetDigits(), "02:05");
    clock.Resume();
    clock.Pause();
    clock.Advance(10);
    clock.Resume();
    clock.Advance(35.71f);
    int penalties = 0;
    clock.DecreaseTime(&penalties, 30);
    EXPECT_EQ(clock.GetDigits(), "00:59");
    clock.DecreaseTime(&penalties, 100);
    EXPECT_EQ(clock.GetDigits(), "00:00");
    EXPECT_EQ(penalties, 2);
    EXPECT_EQ(player->TimesHeard("time_dec"), 2);
}

TEST_F(DrillTest, TheClockTicksOnceTheTimeIsLow) {
    Sit();
    for (const bool relaxed : {true, false}) {
        player->App().Profiles->GetCurrent().relaxed = relaxed;
        InterfaceTimer clock(player->App(), 60);
        for (const auto& [seconds, times] : {std::pair(30, 0), {1, 1}, {1, 1}, {40, 1}}) {
            clock.Advance(float(seconds));
            EXPECT_EQ(player->TimesHeard("low_time"), relaxed ? 0 : times) << seconds;
        }
    }
}

TEST_F(DrillTest, TheShuffleButtonHelpsThreeTimes) {
    Begin();
    const int hovers = player->TimesHeard("buttonhover");
    for (int i = 0; i < 6; ++i) player->Click({220 + i, 570});
    EXPECT_EQ(board->hints, 4);  // the first found nothing to do
    EXPECT_EQ(player->TimesHeard("shuffle"), 3);
    EXPECT_EQ(player->TimesHeard("buttonhover"), hovers + 1);
}

TEST_F(DrillTest, TheShopSellsWhatTheBudgetPaysFor) {
    Begin();
    board->purse = {10, 0, 1, 0, 0};
    board->OnShopButton();
    ASSERT_TRUE(player->WaitUntil([&] { return player->Find<TutorialSequence>(); }));
    player->Wait(3);
    player->KeepFrame("shop-help");
    while (player->Find<TutorialSequence>()) player->Click({600, 200});
    const Point plus{656, 160}, minus{560, 160}, nextRow{0, 61};
    for (Point at : {plus, plus, minus, minus, plus, Point{minus.x, minus.y + nextRow.y}, plus}) player->Click(at);
    player->KeepFrame("shop");
    ASSERT_TRUE(ClickThrough(*player));
    EXPECT_EQ(board->purse, (std::array{0, 2, 0, 0, 0}));

    Profile().relaxed = true;
    board->OnShopButton();
    player->Wait(2);
    player->KeepFrame("shop-relaxed");
    EXPECT_FALSE(player->Find<TutorialSequence>());
    EXPECT_EQ(std::ranges::count_if(player->Find<ShopDialog>()->children,
                                    [](Lumo::Widget* child) { return dynamic_cast<SliderPlusMinus*>(child); }),
              3);
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(DrillTest, TheEndPicturesBringTheirBackdropWithThem) {
    game.Write("pictures.xml", "<Pictures color='000000FF' anim_time='1'>"
                               "<picture path='interface/msgbox' x='900'/><picture path='interface/msgbox' x='900'/>"
                               "</Pictures>");
    Sit();
    struct : ShowingPicturesHandler {
        void OnPicturesShown() override {}
    } nobody;
    ShowingPictures pictures(XmlFile("pictures.xml").GetChild("Pictures"), nobody);
    const auto lightAfter = [&](float seconds) {
        pictures.Update(seconds);
        const RenderTarget screen = RenderTarget::Create(1024, 768);
        screen.context->SetColor(Color::White);
        screen.context->FillRect(0, 0, 1024, 768);
        pictures.Draw(*screen.context);
        return GetImagePixel(screen.image.Get(), 300, 500).red;
    };
    pictures.Restart();
    EXPECT_EQ(lightAfter(0), 255);
    EXPECT_NEAR(lightAfter(0.5f), 128, 3);
    EXPECT_EQ(lightAfter(1), 0);
    pictures.ShowNext();
    EXPECT_EQ(lightAfter(0.5f), 0) << "it stays for the next one";
}

TEST_F(DrillTest, AfterALostTryThePlayerGoesOnOrTriesAgain) {
    Begin();
    board->ShowFocusRestartDialog();
    player->KeepFrame("retry");
    ASSERT_TRUE(ClickButton(*player, "BUTTON_CONTINUE"));
    ExpectOneHandBack();

    Begin();
    board->ShowFocusRestartDialog();
    ASSERT_TRUE(ClickButton(*player, "BUTTON_TRYAGAIN"));
    player->Wait(4);
    EXPECT_EQ(log->started, std::vector<std::string>{"Drill"});
    EXPECT_FALSE(player->Find<FocusRestartDialog>());
}

TEST(Counters, HaveACommonPlaceWhereTheirLevelNamesNone) {
    const SampleGame game;
    const auto seeCorner = [&game](const std::string& level) {
        Player player(game, Sitting{.level = level});
        EXPECT_TRUE(ClickThrough(player));
        player.Wait(3);
        const auto screen = player.Look();
        std::vector<uint32_t> pixels;
        for (int y = 0; y < 15; ++y)
            pixels.insert(pixels.end(), &screen->GetBits()[y * 1024], &screen->GetBits()[y * 1024 + 60]);
        return pixels;
    };
    for (const auto& [level, file] :
         {std::pair("Loose Panes", "minigames/loose_panes.xml"), {"Patience", "minigames/patience.xml"}}) {
        const std::vector<uint32_t> usual = seeCorner(level);
        for (const char* counter : {"<items", "<score"}) {
            game.Replace(file, counter, "<unused");
            EXPECT_EQ(seeCorner(level), usual) << level << counter;
        }
    }
}

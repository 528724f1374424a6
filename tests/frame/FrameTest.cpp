#include "game/frame/CrossFadePairs.h"
#include "game/frame/buttons/Book.h"
#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/buttons/TabButton.h"
#include "game/frame/buttons/TabGroup.h"
#include "game/frame/panels/K7Goal.h"
#include "game/ispy/closeups/SubLocationBase.h"
#include "tests/frame/DummyBoards.h"

using PlayFrame = WithDummy;

TEST_F(PlayFrame, ShowsWhatTheLocksAskFor) {
    constexpr unsigned side = LockSidePanel, skip = LockSkipButton, next = LockContinueButton,
                       tutorial = LockTutorialFrame, dialog = LockDialogFrame;
    auto& board = Show<DummyMinigame>(R"(<Recharge noskip="1"/>)");
    Lumo::Widget sidePanel, tutorialSkip, dialogSkip;
    sidePanel.Resize(700, 600, 90, 30);
    sidePanel.visible = false;
    board.AddWidget(board.sidePanel = &sidePanel);
    board.tutorialWidget = &tutorialSkip;
    board.dialogWidget = &dialogSkip;
    const std::pair<unsigned, Lumo::Widget*> widgets[] = {{side, &sidePanel},
                                                          {skip, board.skipButton.get()},
                                                          {next, board.continueButton},
                                                          {tutorial, &tutorialSkip},
                                                          {dialog, &dialogSkip}};
    const struct {
        unsigned requested, seen;
    } steps[] = {
        {side | skip, side | skip},
        {side | skip | tutorial, tutorial},
        {side | skip, side | skip},
        {skip, skip},
        {skip | next, next},
        {skip | next | dialog, dialog},
        {skip | next, next},
        {skip, 0},
        {0, 0},
        {skip, skip},
        {skip | dialog, dialog},
        {skip, skip},
        {skip | dialog, dialog},
        {skip | tutorial, tutorial},
        {skip, skip},
        {side | skip, side | skip},
    };
    for (const auto& step : steps) {
        board.requestedLocks = step.requested;
        player->Wait(1.1f);
        unsigned seen = 0;
        for (auto [lock, widget] : widgets) seen |= widget->visible && widget->manager ? lock : 0;
        EXPECT_EQ(seen, step.seen) << "step " << &step - steps;
        EXPECT_EQ(board.appliedLocks, step.requested);
        if (seen == (side | skip)) {
            EXPECT_EQ(board.skipButton->x, board.skipButton->home.x - 90);
        }
    }
    board.tutorialWidget = board.dialogWidget = nullptr;
}

TEST_F(PlayFrame, TheSidePanelStaysWhileALessonIsAboutIt) {
    for (const auto& [spot, stays] : {std::pair("x='700' y='600'", true), {"x='100' y='100'", false}}) {
        const std::string tip = " w='90' h='30'/><Frame x='400' y='350' w='300' h='100' text='SHOP_HELP'/></Frames>";
        game.Write("dummy_story.xml", "<Help><Sequence><Frames><spot x='100' y='100'" + tip + "<Frames><spot " + spot +
                                          tip + "</Sequence></Help>");
        auto& board = Show<DummyMinigame>();
        Lumo::Widget sidePanel;
        sidePanel.Resize(700, 600, 90, 30);
        sidePanel.visible = false;
        board.AddWidget(board.sidePanel = &sidePanel);
        ASSERT_TRUE(ClickThrough(*player));
        board.SetInterfaceLock(LockSidePanel, true);
        player->Wait(0.5f);
        board.OnHelpButton();
        player->Wait(1.5f);
        EXPECT_TRUE(board.IsInterfaceLocked(LockTutorialFrame));
        EXPECT_EQ(sidePanel.visible, stays);
        ASSERT_TRUE(ClickThrough(*player));
        player->Wait(1.5f);
        EXPECT_TRUE(sidePanel.visible);
        EXPECT_EQ(sidePanel.x, 700);
        board.sidePanel = nullptr;
    }
}

TEST_F(PlayFrame, TakesWhatIsTaggedForItsBoardAndTintsWhileItIsShown) {
    game.Append(cInterface, R"(<Button id="71" tag="trick minigame"/><Button id="72" tag="trick"/>)");
    auto& board = Show<DummyMinigame>(R"(<Interface color="80FFFFFF"/>)");
    EXPECT_NE(board.FindButton(71), nullptr);
    EXPECT_EQ(board.FindButton(72), nullptr);
    EXPECT_EQ(player->App().GlobalTint, Color(128, 255, 255));
    player->App().GoToMainMenu();
    player->Wait(2);
    EXPECT_EQ(player->App().GlobalTint, Color::White);
}

TEST_F(PlayFrame, AStripPlaysUnderTheMouseAndThenToItsEnd) {
    Book& book = *Show<DummyMinigame>().book;  // 12 cels, 14 a second
    player->Move(Player::CenterOf(book));
    player->Wait(1);
    EXPECT_EQ(book.GetCel(), 2);
    player->Move(cSolution);
    player->Wait(0.3f);
    EXPECT_GT(book.GetCel(), 4);
    player->Wait(0.8f);
    EXPECT_EQ(book.GetCel(), 0);
}

TEST_F(PlayFrame, TheGoalFollowsTheCloseUpsAndTabsSwitchPanels) {
    auto& board = Show<DummyMinigame>();
    K7Goal& goal = *board.goal;
    K7Goal other(player->App());
    XmlFile file(cInterface);
    other.Load(file, "Another panel");
    other.tab->Move(goal.tab->x - 112, goal.tab->y);
    board.AddWidget(&other);
    TabGroup tabs(board);
    tabs.Add(goal.tab.get());
    tabs.Add(other.tab.get());
    tabs.AddAll();
    goal.onLevelGoalShown = [&] { other.tab->Select(); };
    player->Wait(2);
    EXPECT_TRUE(other.visible && !goal.visible);

    XmlFile places;
    const auto closeUp = [&](const char* text) {
        const XmlNode element = places.AddChild("SubLocation");
        element.AddChild("Goal").SetAttribute("id", text);
        return ispy::SubLocationBase("", nullptr, element);
    };
    const auto drawer = closeUp("BUTTON_YES"), box = closeUp("BUTTON_NO"), mute = closeUp("");
    const std::string level = goal.GetText();
    const std::pair<const ispy::SubLocationBase*, std::string> steps[] = {
        {&drawer, "Yes"}, {&mute, "Yes"}, {&box, "No"}, {&drawer, "Yes"}, {nullptr, level}};
    for (const auto& [open, text] : steps) {
        goal.Follow(open);
        player->Wait(2);
        EXPECT_EQ(goal.GetText(), text);
        EXPECT_EQ(goal.visible, open != nullptr);
    }

    goal.tab->StartBlink();
    player->Wait(0.7f);
    player->KeepFrame("tabs");
    player->Click(*goal.tab);
    EXPECT_TRUE(goal.visible && !other.visible);
    EXPECT_FALSE(goal.tab->IsBlinking());
}

TEST_F(PlayFrame, APairFadesFromItsFirstPictureIntoItsSecond) {
    Show<DummyTrick>();
    game.Write("pair.xml", R"(<A path="interface/k7ispy/panel"/><B path="interface/k7ispy/panel" y="200"/>)");
    XmlFile file("pair.xml");
    CrossFadePairs pairs;
    pairs.Load("door", file.GetChild("A"), file.GetChild("B"), {0, 100});
    const auto isSeen = [&](int y) {
        const RenderTarget target = RenderTarget::Create(100, 400);
        pairs.Draw(*target.context);
        return target.image->GetBits()[y * 100 + 50] >> 24 != 0;
    };
    EXPECT_TRUE(isSeen(150) && !isSeen(350));
    pairs.StartFade("door");
    pairs.Update(0.5f);
    EXPECT_TRUE(isSeen(150) && isSeen(350) && !pairs.IsIdle());
    pairs.Update(0.6f);
    EXPECT_TRUE(!isSeen(150) && isSeen(350) && pairs.IsIdle());
}

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

#include "game/boards/FourStateButton.h"
#include "game/menus/dialogs/ExtrasMenuBoard.h"
#include "game/menus/dialogs/MessageDlg.h"
#include "game/menus/dialogs/OptionsDialog.h"
#include "game/menus/dialogs/PlayerNameDialog.h"
#include "game/menus/dialogs/SelectPlayerDialog.h"
#include "game/menus/scenes/Greeting.h"
#include "game/menus/scenes/K7DivinationRoom.h"
#include "game/menus/scenes/K7MinigamesBoard.h"
#include "tests/menus/MenuTest.h"
#include "tests/player/plays/Journal.h"

namespace {

class MainMenuTest : public MenuTest {
protected:
    template <class Dialog> void Visit(int button, const char* wayOut) {
        ASSERT_TRUE(PressSceneButton(*player, button));
        ASSERT_TRUE(player->WaitFor<Dialog>(1));
        ASSERT_TRUE(ClickButton(*player, wayOut));
        ASSERT_TRUE(WaitForMenu(*player));
    }

    std::string GetGreeting() { return Main().FindButton(K7MainMenu::Players)->GetText(); }

    std::vector<std::string> DescribeLayers() {
        std::vector<std::string> layers;
        for (const ispy::Layer* layer : Main().GetScene().drawOrder)
            layers.push_back(testing::PrintToString(std::tuple(layer->name, layer->visible, layer->graphic->color.alpha,
                                                               layer->graphic->effectors.size(), layer->GetRect().y)));
        return layers;
    }
};

TEST_F(MainMenuTest, ANewPlayerGivesHisNameAndGoesEverywhere) {
    Start();
    for (const char* moment : {"opening_1", "opening_2", "opening_3"}) {
        player->Wait(1.1f);
        player->KeepFrame(moment);
        player->Click(*Main().FindSpotOf(K7MainMenu::Play));
        ASSERT_TRUE(player->Screen<K7MainMenu>() && Main().IsAnimating());
    }
    ASSERT_TRUE(GiveFirstName(*player, "Tobbe"));
    EXPECT_EQ(GetGreeting(), "Tobbe");
    EXPECT_EQ(player->TimesHeard("welcome"), 1);
    player->Move(*Main().FindSpotOf(K7MainMenu::Minigames));
    player->KeepFrame("main_menu");
    Visit<OptionsDialog>(K7MainMenu::Options, "BUTTON_OK");
    Visit<SelectPlayerDialog>(K7MainMenu::Players, "BUTTON_OK");
    Visit<ExtrasMenuBoard>(K7MainMenu::Extras, "BUTTON_BACK_TO_MENU");
    Visit<ConfirmDialog>(K7MainMenu::Exit, "BUTTON_NO");
    for (const auto& [button, place] :
         {std::pair(K7MainMenu::Minigames, "Minigames Board"), {K7MainMenu::DivinationRoom, "FT_ROOM"}}) {
        ASSERT_TRUE(PressSceneButton(*player, button) && WaitForMenu(*player));
        EXPECT_EQ(Where(), place);
        player->KeepFrame(std::string(place) + " locked");
        ASSERT_TRUE(PressSceneButton(*player, LevelMenu::Back));
        EXPECT_FALSE(Main().IsAnimating());
    }
    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Exit));
    EXPECT_EQ(player->TakeErrors(), "");
    ASSERT_TRUE(ClickButton(*player, "BUTTON_YES"));
    EXPECT_TRUE(player->App().shutdown);

    Start();
    ASSERT_TRUE(WaitForMenu(*player));
    EXPECT_EQ(GetGreeting(), "Tobbe");
    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Play) && PassJournal(*player));
    EXPECT_EQ(Where(), "Tea House");
}

TEST_F(MainMenuTest, TheOpeningLeavesTheSceneAsALaterMenuHasIt) {
    Prepare("Oswin");
    game.Replace(cMainMeta, "</FirstAnimation>",
                 "<Layer name='friends' hide='1'/><Layer name='play_hover' hide='1'/>"
                 "<Action name='sound' sound='popup' condition='!lit'/>"
                 "<Action name='layerstate' target='[top]' layer='beacon' visible='1'/>"
                 "</FirstAnimation>");
    Start();
    EXPECT_FALSE(Main().GetScene().FindLayer("friends")->visible);
    EXPECT_EQ(GetGreeting(), "Oswin");
    ASSERT_TRUE(player->WaitUntil([&] { return !Main().IsAnimating(); }));
    EXPECT_GT(Main().GetScene().FindLayer("gull")->GetRect().x, 0);  // it has flown on
    const std::vector<std::string> afterOpening = DescribeLayers();
    EXPECT_EQ(player->TimesHeard("popup"), 1);
    player->App().GoToMainMenu();
    EXPECT_THAT(DescribeLayers(), testing::ElementsAreArray(afterOpening));
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(MainMenuTest, TheCreditsEndByAClickThatPressesNothingOrByThemselves) {
    ASSERT_TRUE(StartAs("WWWWWWWWWWW"));
    EXPECT_THAT(GetGreeting(), testing::MatchesRegex("W{5,9}[.]{3}"));
    const Point exit = *Main().FindSpotOf(K7MainMenu::Exit);
    auto titleAlpha = [&] { return Main().GetScene().FindLayer("title")->graphic->color.alpha; };
    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Credits));
    player->Wait(7);
    player->KeepFrame("credits");
    EXPECT_EQ(titleAlpha(), 0);
    player->Click(exit);
    player->Wait(1);
    EXPECT_FALSE(Main().AreCreditsShown() || player->Find<ConfirmDialog>());
    EXPECT_EQ(titleAlpha(), 255);

    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Credits));
    player->Click(exit);
    EXPECT_GT(titleAlpha(), 200);  // it had hardly begun to fade
    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Credits));
    player->Wait(19);
    player->KeepFrame("credits_end");
    EXPECT_TRUE(Main().AreCreditsShown());  // they began anew
    EXPECT_TRUE(player->WaitUntil([&] { return !Main().AreCreditsShown(); }, 15));
}

TEST_F(MainMenuTest, AButtonIsClickedOnlyByTheSameMouseButtonGoingDownAndUpOnIt) {
    ASSERT_TRUE(StartAs("Tobbe"));
    const Point credits = *Main().FindSpotOf(K7MainMenu::Credits), exit = *Main().FindSpotOf(K7MainMenu::Exit);
    auto shownLayer = [&](int id) { return Main().FindButton(id)->GetCurrentLayer()->name; };
    const int clicksHeard = player->TimesHeard("buttonclick");
    player->Press(credits);
    player->Move(exit);
    EXPECT_EQ(shownLayer(K7MainMenu::Credits) + " " + shownLayer(K7MainMenu::Exit), "credits_pressed exit");
    player->Release(exit);
    player->Press(credits, Player::Right);
    player->Click(credits);
    player->Release(credits, Player::Right);
    EXPECT_EQ(shownLayer(K7MainMenu::Credits) + " " + shownLayer(K7MainMenu::Exit), "credits_hover exit");
    EXPECT_FALSE(Main().AreCreditsShown() || player->Find<ConfirmDialog>());
    EXPECT_EQ(player->TimesHeard("buttonclick"), clicksHeard + 2) << "at each press";
}

TEST_F(MainMenuTest, ADialogLetsGoOfWhatIsHeldAndThatIsNoClick) {
    ASSERT_TRUE(StartAs("Tobbe"));
    const Point exit = *Main().FindSpotOf(K7MainMenu::Exit), sky{512, 20};
    player->Press(sky, Player::Right);
    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Players) && player->WaitFor<SelectPlayerDialog>(1));
    player->Click(exit);
    player->Release(exit, Player::Right);
    EXPECT_FALSE(player->Find<ConfirmDialog>());

    GameProfiles& profiles = *player->App().Profiles;
    for (const char* name : {"Ilka", "Oswin"}) profiles.AddProfile(name);
    player->Wait(1);
    const Point erase = Player::CenterOf(*player->Find<FourStateButton>(
        [&](FourStateButton& each) { return each.label == player->App().TextTable->Get("BUTTON_DELETE"); }));
    for (const auto button : {Player::Left, Player::Right}) player->Press(erase, button);
    for (const auto button : {Player::Left, Player::Right}) player->Release(erase, button);
    for (int asked = 0; asked < 2 && player->Find<ConfirmDialog>(); ++asked, player->Wait(2))
        ASSERT_TRUE(ClickButton(*player, "BUTTON_YES"));
    EXPECT_EQ(profiles.GetCount(), 2);
}

TEST_F(MainMenuTest, AButtonWithoutALayerForTheMouseOverItLooksAsEverOnceItIsReleased) {
    game.Replace(cMainMeta, R"(hover="credits_hover")", "");
    ASSERT_TRUE(StartAs("Tobbe"));
    const Point credits = *Main().FindSpotOf(K7MainMenu::Credits);
    const auto shown = [&] { return Main().FindButton(K7MainMenu::Credits)->GetCurrentLayer()->name; };
    player->Press(credits, Player::Right);
    EXPECT_EQ(shown(), "credits_pressed");
    player->Click(credits);  // lets go without a click of either
    EXPECT_EQ(shown(), "credits");
}

TEST_F(MainMenuTest, TheGreetingFollowsThePlayerWhateverHisFileCallsHim) {
    Prepare("%s%s%n");
    game.Replace("texts.xml", R"("BUTTON_WELCOME_PLAYER" value="%s")", R"("BUTTON_WELCOME_PLAYER" value="%d %s %s")");
    Start();
    ASSERT_TRUE(WaitForMenu(*player));
    EXPECT_EQ(GetGreeting(), "%d %s%s%n %s");
    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Players) && ClickButton(*player, "BUTTON_NEW"));
    player->Wait(1);
    player->Type("Ilka");
    ASSERT_TRUE(ClickButton(*player, "BUTTON_OK"));
    player->Wait(1);
    if (player->Find<SelectPlayerDialog>()) ClickButton(*player, "BUTTON_OK");
    ASSERT_TRUE(WaitForMenu(*player));
    EXPECT_EQ(GetGreeting(), "%d Ilka %s");

    Lumo::Font* font = Main().FindButton(K7MainMenu::Players)->GetFont();
    EXPECT_EQ(ShortenName("ÄÖÜÄÖÜ", font, font->StringWidth(std::string("ÄÖÜ"))), "ÄÖ...");
    EXPECT_EQ(ShortenName("ÄÖÜÄÖÜ", font, 0), "ÄÖÜÄÖÜ");
}

TEST_F(MainMenuTest, AFileThatWasSetAsideIsToldOnceAndThePlayerSaysWhoHeIs) {
    ASSERT_TRUE(StartAs("Oswin"));
    player->App().Profiles->AddProfile("Tobbe");
    player.reset();
    std::ofstream(GetPlayersFolder() / "0.profile") << "torn";
    Start();
    ASSERT_TRUE(player->WaitFor<MessageDlg>() && ClickButton(*player, "BUTTON_OK"));
    ASSERT_TRUE(player->WaitFor<SelectPlayerDialog>(2) && ClickButton(*player, "BUTTON_OK"));
    ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Minigames) && PressSceneButton(*player, LevelMenu::Back));
    EXPECT_TRUE(WaitForMenu(*player));
    EXPECT_EQ(GetGreeting(), "Oswin");
}

TEST_F(MainMenuTest, ASaveThatFailedIsToldOnce) {
    ASSERT_TRUE(StartAs("Oswin") && PressSceneButton(*player, K7MainMenu::Minigames));
    std::filesystem::remove_all(GetPlayersFolder());
    std::ofstream(GetPlayersFolder()) << "in the way";
    ASSERT_TRUE(PressSceneButton(*player, LevelMenu::Back) && player->WaitFor<MessageDlg>());
    player->Wait(1);
    player->KeepFrame("save_failed");
    ASSERT_TRUE(ClickButton(*player, "BUTTON_OK"));
    EXPECT_TRUE(WaitForMenu(*player));
}

TEST_F(MainMenuTest, TheLinkOpensItsAddressOrTellsThatItCannot) {
    Prepare("Oswin");
    game.Write("xdg-open", "#!/bin/sh\necho \"$*\" >opened\n");
    std::filesystem::permissions("xdg-open", std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (game.path.string() + ":" + path).c_str(), 1);
    game.Replace(cMainMeta, "id=\"107\"", "id=\"106\"");
    const std::string meta = game.Read(cMainMeta);
    for (const auto& [address, isOpened] : {std::pair("file:///etc/passwd", false), {"https://example.org", true}}) {
        game.Write(cMainMeta, meta + "<vq1 URL='" + address + "'/>");
        Start();
        ASSERT_TRUE(WaitForMenu(*player) && PressSceneButton(*player, K7MainMenu::Link));
        EXPECT_EQ(player->TakeErrors().find(address) == std::string::npos, isOpened) << address;
    }
    for (int i = 0; i < 3000 && game.Read("opened").empty(); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // the game's clock does not wait for others
    EXPECT_EQ(game.Read("opened"), "https://example.org\n");
    setenv("PATH", path.c_str(), 1);
}

TEST_F(MainMenuTest, ItLeadsOnWhateverItsLayoutLacks) {
    Prepare("Oswin");
    const std::string meta = game.Read(cMainMeta);
    for (const std::string& broken :
         {std::string(), meta.substr(0, meta.size() / 2), std::string("<Button id='100' layer='nowhere'/>"),
          std::string(
              "<FirstAnimation time='2000000000'><Layer/><Object/></FirstAnimation><Button id='104'/>"
              "<Credits w='-1' h='2000000000' speed='2000000000'><Description pos='2000000000,-1'/></Credits>")}) {
        SCOPED_TRACE(broken.substr(0, 40));
        game.Write(cMainMeta, broken);
        Start();
        ASSERT_TRUE(player->WaitUntil([&] { return Main().TakesClicks(); }, 61));
        player->Click({20, 300});
        EXPECT_TRUE(player->WaitUntil([&] { return player->App().GetCurrentBoardName() == "Tea House"; }));
    }
}

TEST_F(MainMenuTest, WithoutALayoutForTheNameItIsAskedOnlyOnce) {
    game.Remove("interface/player_name.xml");
    Start();
    player->Wait(5);
    EXPECT_TRUE(PressSceneButton(*player, K7MainMenu::Minigames) && player->Screen<K7MinigamesBoard>());
}

}

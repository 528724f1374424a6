#include <gmock/gmock.h>

#include "game/menus/dialogs/ConfirmDialog.h"
#include "game/menus/dialogs/ExtrasMenuBoard.h"
#include "game/menus/dialogs/OptionsDialog.h"
#include "game/menus/dialogs/PlayerNameDialog.h"
#include "game/menus/dialogs/SelectPlayerDialog.h"
#include "game/menus/dialogs/SurveyBoard.h"
#include "platform/window/Keys.h"
#include "tests/dialogs/PressLabel.h"

using testing::ElementsAre;

// Opens each dialog over a level without a puzzle, so that no menu is needed.
class MenuDialogs : public testing::Test {
protected:
    MenuDialogs() {
        game.Append("levels.xml", R"(<Level name="Last" type="Maze" level_after="Survey"/>)");
        Restart();
    }
    void Restart() {
        player.reset();
        player.emplace(game, Sitting{.level = "Last"});
        player->Wait(3);
        player->TakeErrors();  // that it has no puzzle
    }
    template <class Dialog, class... More> void Open(const std::string& layout, More... more) {
        OpenDialog(player->App(), std::make_unique<Dialog>(player->App(), "interface/" + layout + ".xml", more...));
        player->Wait(0.6f);
    }
    void Press(const std::string& label) { ASSERT_TRUE(PressLabel(*player, label)) << label; }
    void AddPlayer(const std::string& name) {
        Press("New");
        player->Type(name);
        Press("OK");
    }
    std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (int i = 0; i < player->App().Profiles->GetCount(); ++i)
            names.push_back(player->App().Profiles->ProfileAt(i).GetName());
        return names;
    }
    template <class Control> Control& Numbered(int id) {
        return *player->Find<Control>([id](Control& each) { return each.id == id; });
    }

    SampleGame game;
    std::optional<Player> player;
};

TEST_F(MenuDialogs, TheFirstNameCannotBeCancelledAndIsKept) {
    Open<PlayerNameDialog>("player_name", PlayerNameDialog::FirstName);
    EXPECT_FALSE(PressLabel(*player, "Cancel"));
    player->Type("W W-WWWWWWWWWW");
    player->KeepFrame("first-name");
    player->Key(platform::KeyReturn);
    player->Wait(1);
    EXPECT_FALSE(player->Find<PlayerNameDialog>());
    EXPECT_EQ(player->TakeErrors(), "");
    Restart();
    EXPECT_THAT(Names(), ElementsAre("WWWWWWWWWWW"));
}

TEST_F(MenuDialogs, TheFirstNameCanBeGivenWhenNoneCanBeTyped) {
    game.Replace("interface/player_name.xml", "<allow_chars", "<other_chars");
    Open<PlayerNameDialog>("player_name", PlayerNameDialog::FirstName);
    player->Key(platform::KeyDelete);
    player->Type("Ada");
    Press("OK");
    EXPECT_FALSE(player->Find<PlayerNameDialog>());
    EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("no name can be typed"));
}

TEST_F(MenuDialogs, ARefusedNameCanBeTypedOn) {
    Open<SelectPlayerDialog>("players");
    AddPlayer("Ada");
    Press("New");
    for (const char* typed : {"", "aDA"}) {
        player->Type(typed);
        Press("OK");
        ASSERT_TRUE(player->Find<ConfirmDialog>()) << typed;
        player->KeepFrame("name-refused");
        Press("OK");
    }
    player->Type("m");
    Press("OK");
    EXPECT_THAT(Names(), ElementsAre("aDAm", "Ada", "New player"));
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(MenuDialogs, PlayersComeAndGoAndKeepTheirOwnProgress) {
    player->App().MarkCurrentLevelCompleted();
    Open<SelectPlayerDialog>("players");
    for (const char* name : {"Ada", "Ben", "Cleo"}) AddPlayer(name);
    Press("Ben");
    Press("Delete");
    Press("No");
    Press("Ada");
    Press("Delete");
    Press("Yes");
    Press("Ben");
    Press("OK");
    Restart();
    EXPECT_THAT(Names(), ElementsAre("Ben", "Cleo", "New player"));
    EXPECT_FALSE(player->App().Profiles->GetCurrent().IsLevelCompleted("Last"));
    EXPECT_TRUE(player->App().Profiles->ProfileAt(2).IsLevelCompleted("Last"));
}

TEST_F(MenuDialogs, WhoeverIsAddedPlaysNext) {
    Open<SelectPlayerDialog>("players");
    for (const char* name : {"Ada", "Ben"}) AddPlayer(name);
    Press("New player");
    AddPlayer("Cleo");
    Press("OK");
    EXPECT_EQ(player->App().Profiles->GetCurrent().GetName(), "Cleo");
}

TEST_F(MenuDialogs, TheTesterNeedsNoSecondStart) {
    Open<PlayerNameDialog>("player_name", PlayerNameDialog::FirstName);
    player->Type("kwmprober47");
    Press("OK");
    EXPECT_TRUE(player->App().CheatMode);
}

TEST_F(MenuDialogs, AListLongerThanItsRowsHasPages) {
    for (int i = 0; i < 10; ++i) player->App().Profiles->AddProfile("WWWWWWWWWW" + std::to_string(i));
    Open<SelectPlayerDialog>("players");
    player->KeepFrame("players");
    Press("New");
    EXPECT_FALSE(player->Find<PlayerNameDialog>());
    Press("More ...");
    Press("New player");
    Press("Delete");
    Press("Yes");
    EXPECT_THAT(Names(), testing::AllOf(testing::SizeIs(10), testing::Not(testing::Contains("New player"))));
}

TEST_F(MenuDialogs, NamesInTheListAreSeenWhole) {
    const auto look = [this] {
        const Lumo::Ref<Lumo::DDImage> screen = player->Look();
        return std::vector<uint32_t>(screen->GetBits(), screen->GetBits() + 1024 * 768);
    };
    player->App().Profiles->AddProfile("Gregory_Qjpq");
    Open<SelectPlayerDialog>("players");
    player->KeepFrame("names");
    auto& row = *player->Find<Lumo::HyperlinkWidget>([](auto& each) { return each.label == "Gregory_Qjpq"; });
    const std::vector<uint32_t> seen = look();
    row.Resize(row.x, row.y - 20, row.width, row.height + 40);
    EXPECT_TRUE(look() == seen) << "more room shows more of them";
}

TEST_F(MenuDialogs, OptionsHoldAtTheNextStart) {
    const bool wasWindowed = player->App().windowed;
    Open<OptionsDialog>("options");
    player->KeepFrame("options");
    for (int id = 0; id < OptionsDialog::SwitchCount; ++id) player->Click(Numbered<Lumo::Checkbox>(id));
    const Point music = Player::CenterOf(Numbered<Lumo::Slider>(OptionsDialog::Music));
    player->Drag(music, {0, music.y});
    player->Click(Numbered<Lumo::Slider>(OptionsDialog::Effects));
    EXPECT_EQ(player->App().GetMusicVolume(), 0);
    EXPECT_EQ(player->TimesHeard("sound_test"), 1);
    Press("OK");
    EXPECT_NE(player->App().windowedNow, wasWindowed);
    EXPECT_EQ(player->TakeErrors(), "");

    Restart();
    Tarvik2App& app = player->App();
    EXPECT_NE(app.windowed, wasWindowed);
    EXPECT_FALSE(app.customCursorsEnabled || app.IsWideScreen() || app.IsEyeCandyOn());
    EXPECT_TRUE(app.Profiles->GetCurrent().tipsOff);
    EXPECT_EQ(app.GetMusicVolume(), 0);
    EXPECT_NEAR(app.GetSfxVolume(), 0.5, 0.01);
}

TEST_F(MenuDialogs, OptionsHoldHoweverTheGameIsClosed) {
    for (const bool isConfirmed : {true, false}) {
        const bool wasWindowed = player->App().windowed, hadTips = !player->App().Profiles->GetCurrent().tipsOff;
        Open<OptionsDialog>("options");
        for (const auto id : {OptionsDialog::FullScreen, OptionsDialog::Tips})
            player->Click(Numbered<Lumo::Checkbox>(id));
        if (isConfirmed) player->Click(*player->Find<Lumo::ButtonWidget>());
        EXPECT_TRUE(player->Find<OptionsDialog>());
        Restart();
        EXPECT_NE(player->App().windowed, wasWindowed) << isConfirmed;
        EXPECT_EQ(player->App().Profiles->GetCurrent().tipsOff, hadTips) << isConfirmed;
    }
}

TEST_F(MenuDialogs, ExtrasGiveTheFocusBack) {
    Open<ExtrasMenuBoard>("extras_menu");
    player->KeepFrame("extras");
    Press("Back");
    EXPECT_FALSE(player->Find<ExtrasMenuBoard>());
    EXPECT_EQ(player->App().widgetManager->focus, player->App().CurrentScreen);
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(MenuDialogs, NoneIsADeadEnd) {
    for (const char* layout : {"", R"(<Count buttons="2000000000"/><List num="2000000000"/>
        <ok_button x="5000"><path normal="interface/btn_normal"/></ok_button>)"}) {
        game.Write("interface/broken.xml", layout);
        Open<OptionsDialog>("broken");
        Open<SelectPlayerDialog>("broken");
        Open<PlayerNameDialog>("broken", PlayerNameDialog::FirstName);
        Open<ExtrasMenuBoard>("broken");
        EXPECT_FALSE(player->Find<LayoutDialog>());
        EXPECT_THAT(player->TakeErrors(), testing::HasSubstr("broken.xml"));
        EXPECT_TRUE(player->App().IsEyeCandyOn());
    }
}

TEST_F(MenuDialogs, TheSurveyEndsTheProgram) {
    player->Click({500, 400});
    ASSERT_TRUE(player->WaitFor<SurveyBoard>());
    player->Click({5, 5});
    Press("Yes");
    EXPECT_TRUE(player->App().shutdown);

    game.Remove("interface/survey.xml");
    Restart();
    player->Click({500, 400});
    ASSERT_TRUE(player->WaitFor<SurveyBoard>());
    player->Click({5, 5});
    EXPECT_TRUE(player->App().shutdown);
}

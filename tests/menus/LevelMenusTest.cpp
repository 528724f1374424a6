#include "game/frame/buttons/IFaceButton.h"
#include "game/graphic/GameCursor.h"
#include "game/menus/scenes/K7DivinationRoom.h"
#include "game/menus/scenes/K7MinigamesBoard.h"
#include "game/minigames/cards/board/K7Divination.h"
#include "tests/menus/MenuTest.h"
#include "tests/player/plays/Journal.h"

namespace {

class LevelMenusTest : public MenuTest {
protected:
    static constexpr char cMinigamesMeta[] = "interface/minigames_menu_meta.xml";
    static constexpr char cRoomMeta[] = "interface/ilkas_room_meta.xml";

    std::string GetOpenEntries(int count) {
        std::string open;
        for (int id = 0; id < count; ++id) open += Menu().FindButton(id)->IsDisabled() ? '-' : 'o';
        return open;
    }

    std::vector<uint32_t> LookAt(const Rect& area) {
        const auto screen = player->Look();
        std::vector<uint32_t> pixels;
        for (int y = area.y; y < area.y + area.height; ++y)
            pixels.insert(pixels.end(), screen->GetBits() + y * screen->GetWidth() + area.x,
                          screen->GetBits() + y * screen->GetWidth() + area.x + area.width);
        return pixels;
    }
};

TEST_F(LevelMenusTest, TheStoryOpensEntriesWhoseLevelsLeadBack) {
    ASSERT_TRUE(StartAs("Tobbe"));
    EXPECT_FALSE(StartMinigame(*player, "Patience"));
    ASSERT_TRUE(PressSceneButton(*player, LevelMenu::Back) && WaitForMenu(*player));
    player->App().StartLevelNow("Tea House");
    ASSERT_TRUE(PassStandIn());

    Start();
    ASSERT_TRUE(StartMinigame(*player, "Patience") && PassStandIn() && WaitForMenu(*player));
    EXPECT_EQ(Where(), "Minigames Board");
    EXPECT_EQ(GetOpenEntries(8), "----oo--");
    ASSERT_TRUE(PressSceneButton(*player, LevelMenu::Back));
    ASSERT_TRUE(StartDivination(*player, "The Fairway") && PassStandIn() && WaitForMenu(*player));
    EXPECT_EQ(Where(), "FT_ROOM");
}

TEST_F(LevelMenusTest, AfterALevelLeftForTheMainMenuTheStoryDoesNotLeadToTheRoom) {
    Prepare("Oswin", {"Tea House"});
    Start();
    ASSERT_TRUE(StartDivination(*player, "The Fairway") && ClickThrough(*player));
    player->App().GoToMainMenu();
    ASSERT_TRUE(WaitForMenu(*player));
    player->App().StartLevelNow("Tide Pools");
    ASSERT_TRUE(PassStandIn() && WaitForMenu(*player));
    EXPECT_EQ(Where(), "Main Menu");
}

TEST_F(LevelMenusTest, PlayLeadsToTheMapAfterALevelThatNamesNoNextOne) {
    game.Write("levels.xml", "<Level name='Alone' type='TJ'/>" + game.Read("levels.xml"));
    for (const auto& [completed, next] : {std::pair(std::vector<std::string>(), "Alone"), {{"Alone"}, "LEVEL MAP"}}) {
        Prepare("Oswin", completed);
        Start();
        ASSERT_TRUE(PressSceneButton(*player, K7MainMenu::Play) && PassJournal(*player));
        EXPECT_EQ(Where(), next);
    }
}

TEST_F(LevelMenusTest, TheRoomTellsACardGameWhichReadingEndsIt) {
    Prepare("Oswin", {"Tea House"});
    Start({.level = "FT_ROOM"});
    ASSERT_TRUE(StartDivination(*player, "House of Cards") && player->Screen<K7Divination>());
    EXPECT_EQ(player->Screen<K7Divination>()->divinationId, "mahjong");
    EXPECT_EQ(player->App().RequestedCursor, CursorPointer);
}

TEST_F(LevelMenusTest, EveryEntryOfTheSampleNamesALevel) {
    Start({.level = "Minigames Board", .commandLine = "-developer"});
    EXPECT_EQ(GetOpenEntries(8), "oooooooo");
    player->Move(*Menu().FindSpotOf(2));
    player->KeepFrame("minigames");
    std::vector<std::string> names = player->Screen<K7MinigamesBoard>()->GetLevelNames();
    player->App().GoToFtRoom();
    for (const DivinationBtn* entry : player->Screen<K7DivinationRoom>()->GetEntries())
        names.push_back(entry->levelName);
    for (const std::string& name : names) EXPECT_TRUE(player->App().Factory->FindLevel(name)) << name;
    EXPECT_EQ(player->TakeErrors(), "");
}

TEST_F(LevelMenusTest, LocksWhereAnEntryLacksItsLevelOrItsCheck) {
    Prepare("Oswin", {"Tea House"});
    game.Write(cMinigamesMeta, "<Minigame id='7' minigame_name='Patience' check_id='Tea House'/>"
                               "<Minigame minigame_name='Patience'/><Minigame check_id='Tea House'/>"
                               "<Minigame minigame_name='Patience' check_id='Rope Loft'/>");
    game.Write(cRoomMeta, "<Divination level='Patience' check_id='Tea House'><Button id='0'/></Divination>"
                          "<Divination level='Patience'><Button id='1'/></Divination>"
                          "<Divination check_id='Tea House'><Button id='2'/></Divination>"
                          "<Divination level='Patience' check_id='Rope Loft'><Button id='3'/></Divination>");
    for (const auto& [menu, options, open] : {std::tuple("Minigames Board", "-nologo", "o---"),
                                              {"Minigames Board", "-developer", "o--o"},
                                              {"FT_ROOM", "-nologo", "oo--"},
                                              {"FT_ROOM", "-developer", "oooo"}}) {
        Start({.level = menu, .commandLine = options});
        EXPECT_EQ(GetOpenEntries(4), open) << menu << options;
    }
}

TEST_F(LevelMenusTest, AnEntryUnderTheMouseSpeaksInPlaceOfTheRoom) {
    const Rect sheet(240, 676, 750, 70);
    Prepare("Oswin");
    Start({.level = "FT_ROOM"});
    const auto locked = LookAt(sheet);
    player->Move({512, 600});
    player->Wait(0.3f);
    EXPECT_TRUE(LookAt(sheet) == locked);

    Prepare("Oswin", {"Tea House"});
    Start({.level = "FT_ROOM"});
    const auto welcome = LookAt(sheet);
    player->KeepFrame("room");
    EXPECT_TRUE(welcome != locked);
    for (int id = 0; id < 3; ++id) {
        const graphic::Graphic& cards = *Menu().GetScene().FindLayer("cards_" + std::to_string(id))->graphic;
        player->Move(*Menu().FindSpotOf(id));
        player->Wait(0.45f);
        player->KeepFrame("room_" + std::to_string(id));
        EXPECT_TRUE(LookAt(sheet) != welcome);
        EXPECT_GT(cards.scaleX, 1.1f);
        player->Move({512, 100});
        player->Wait(0.3f);
        EXPECT_TRUE(LookAt(sheet) == welcome);
        EXPECT_EQ(cards.scaleX, 1);
    }
}

TEST_F(LevelMenusTest, ThereIsAWayBackWhateverTheLayoutLacks) {
    const std::pair<const char*, const char*> layouts[] = {
        {"Minigames Board", ""},
        {"Minigames Board", "<BackBtn id='200' layer='nowhere'/>"},
        {"Minigames Board", "<BackBtn id='200' layer='back'/><Minigame layer='back_hover'/>"},  // covers it
        {"FT_ROOM", "<Back id='200' x='2000000000'><Normal path='interface/btn_normal'/></Back>"},
        {"FT_ROOM", "<Divination particles='none' scale='none'><Description width='-1'/></Divination>"},
    };
    game.Write(cMainMeta, "");
    for (const auto& [menu, meta] : layouts) {
        for (const char* file : {cMinigamesMeta, cRoomMeta}) game.Write(file, meta);
        Start({.level = menu});
        player->Click({20, 300});
        EXPECT_EQ(Where(), "Main Menu") << meta;
    }
}

TEST_F(LevelMenusTest, BackMayBeAWidgetAndExitEndsTheGame) {
    game.Write(cMinigamesMeta, "<Back id='200' x='40' y='40'><Normal path='interface/btn_normal'/></Back>"
                               "<ExitBtn id='201' layer='back_pressed'/>");
    Start({.level = "Minigames Board"});
    player->Click({20, 300});
    ASSERT_EQ(Where(), "Minigames Board");
    player->Click(*player->Find<IFaceButton>());
    EXPECT_EQ(Where(), "Main Menu");
    player->App().GoToMinigames();
    ASSERT_TRUE(PressSceneButton(*player, LevelMenu::Exit));
    EXPECT_TRUE(player->App().shutdown);
}

}

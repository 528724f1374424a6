#include "game/shell/levels/LevelFactory2.h"
#include "tests/shell/ShellApp.h"

namespace {

class FactoryTest : public testing::Test {
protected:
    FactoryTest() {
        folder.Write("levels.xml",
                     "<Level name='A' type='Maze' next_part='A2' level_after='B'/><Other/>"
                     "<Level name='A' type='None' music='never.ogg'/><Level name='B' type='Throws' music='b.ogg'/>");
        app.Init();
    }
    ShellFolder folder;
    Tarvik2App app{"-nologo"};
};

}

TEST_F(FactoryTest, AnswersFromTheList) {
    LevelFactory& factory = *app.Factory;
    EXPECT_EQ(factory.GetLevels().size(), 3u);
    EXPECT_EQ(factory.FindLevel("A")->type, "Maze");
    EXPECT_EQ(factory.FindLevel("a"), nullptr);
    EXPECT_TRUE(factory.IsFollowing("A", "B") && factory.IsFollowing("A", "A2"));
    EXPECT_FALSE(factory.IsFollowing("B", "") || factory.IsFollowing("C", "B"));
    EXPECT_EQ(factory.GetMusic("A"), "sounds/valdoran_main_theme.ogg");
    EXPECT_EQ(factory.GetMusic("B"), "b.ogg");
    EXPECT_EQ(factory.GetMusic("C"), "");
    EXPECT_EQ(factory.GetLevelAfter("C"), "");
}

TEST_F(FactoryTest, ATypeChoosesTheBoard) {
    const struct {
        const char* type;
        bool own, general;  // whether this game's factory and the general one know it
    } cases[] = {{"ISpy", true, true},
                 {"ISpy_New_Test", true, true},
                 {"ISpyAnything", false, false},
                 {"ispy", false, false},
                 {"Maze", true, false},
                 {"MazeOfRunes", false, false},
                 {"MyK7ISpyPairs2", true, false},
                 {"K7Trick", false, false},
                 {"K7TrickOfParrots", true, false},
                 {"K7SeekImages", true, false},
                 {"MainMenu", true, false},
                 {"LevelMap", true, true},
                 {"", false, false}};
    LevelFactory general(app, "levels.xml");
    for (const auto& one : cases) {
        const LevelRecord level{"Level", one.type, "", "", "", "", ""};
        EXPECT_EQ(app.Factory->CreateBoard(level) != nullptr, one.own) << one.type;
        EXPECT_EQ(general.CreateBoard(level) != nullptr, one.general) << one.type;
    }
}

TEST_F(FactoryTest, ABoardThatThrowsIsNone) {
    struct Throwing : LevelFactory {
        using LevelFactory::LevelFactory;
        Board CreateBoard(const LevelRecord&) override { throw std::runtime_error("broken"); }
    } factory(app, "levels.xml");
    EXPECT_EQ(factory.LoadLevel("B"), nullptr);
    EXPECT_EQ(factory.LastRequested, "B");
    EXPECT_EQ(factory.LoadLevel("C"), nullptr);
    EXPECT_EQ(LevelFactory(app, "missing.xml").LoadFirstLevel(), nullptr);
}

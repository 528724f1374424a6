#pragma once
#include <gmock/gmock.h>

#include "framework/app/basics/Helpers.h"
#include "framework/display/formats/ImageLib.h"
#include "game/search/boards/K7ISpyBoard.h"
#include "tests/player/plays/Boards.h"
#include "tests/player/plays/Search.h"

// A level in the play frame whose objects are squares in a row. One task is never done, so the level stays.
class SquaresLevel : public testing::Test {
protected:
    void Add(const std::string& name, const std::string& children) {
        layers += StrFormat(R"(<Layer name="%s" path="square" x="%d" y="200"/>)", name.c_str(), 60 * ++count);
        meta += "<Object name='" + name + "'>" + children + "</Object>";
    }
    void Start() {
        ImageLib::WritePngImage("square.png", {40, 40, std::vector<uint32_t>(1600, 0xFFFF0000)});
        game.Write("squares.xml", layers);
        game.Write("squares_meta.xml", meta + R"(<Task name="bone"/>)");
        game.Append("levels.xml", R"(<Level name="Squares" type="K7ISpy" xml_cfg_path="squares.xml"/>)");
        player.emplace(game, Sitting{.level = "Squares"});
        board = player->WaitFor<K7ISpyBoard>();
        ASSERT_TRUE(board && ClickThrough(*player));
    }
    ispy::Object& Get(const std::string& name) { return *board->GetLevel().FindObject(name); }
    void Click(const std::string& name) { player->Click(FindPointOn(*player, Get(name)).value()); }
    bool Holds(const std::string& condition) { return board->GetLevel().flags.Evaluate(condition); }

    SampleGame game;
    std::string layers, meta;
    int count = 0;
    std::optional<Player> player;
    K7ISpyBoard* board = nullptr;
};

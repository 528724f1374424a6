#include <gtest/gtest.h>

#include <random>

#include "framework/app/basics/Helpers.h"
#include "game/minigames/match3/Match3Field.h"
#include "game/minigames/match3/keys/KeyPieces.h"
#include "tests/TempFolder.h"
#include "tests/match3/TextGrid.h"

using namespace GameMatch3;

// A field without pictures, and the least that a board does with it. New elements are digits, so that they stand out.
class Field : public testing::Test, public Match3Handler {
protected:
    void Lay(std::string_view position, int types = 9, const std::string& falling = "acceleration='900'") {
        const TypeGrid laid = ParseGrid(position);
        std::string text = StrFormat("<Grid width='%d' height='%d' x='0' y='100' cel_width='50' cel_height='50'/>",
                                     laid.width, laid.height) +
                           "<Swapper anim_time='0.3'/><KeyPieces max_at_a_time='1' scale='1'><piece><endpos x='7' "
                           "y='9'/></piece><piece/></KeyPieces><FallingElements max_speed='10000' " +
                           falling + "/>";
        for (int type = 1; type <= types; ++type) text += StrFormat("<Element type='%d' coeff='1'/>", type);
        folder.Write("field.xml", text);
        XmlFile file("field.xml");
        field.emplace(file, "coeff", std::make_unique<Match3Remover>(*this, 0.1f), Point{1024, 768}, sounds, *this);
        keys.emplace(file.GetChild("KeyPieces"));
        for (int x = 0; x < laid.width; ++x)
            for (int y = 0; y < laid.height; ++y)
                if (laid.Get({x, y}) != "?") field->grid.Set({x, y}, field->factory.Create(laid.Get({x, y})));
    }
    void Step(int steps = 1) {
        while (steps-- > 0) {
            promised = std::max(promised, field->GetComingMatches().size());
            field->Update(0.01f);
        }
    }
    std::string Settle() {  // new elements read "?"
        for (int steps = 0; steps < 10000 && !field->IsAtRest(); ++steps) Step();
        std::string text = PrintGrid(field->grid.GetTypes());
        std::ranges::replace_if(
            text, [](char type) { return std::isdigit(type); }, '?');
        return text;
    }
    int CountCarriers() { return int(std::ranges::count_if(field->grid.GetAll(), &Match3Element::GetKeyPiece)); }

    void OnSwapFinished() override {
        field->swapper.Finish();
        const int found = field->grid.FindMatches(this);
        EXPECT_GE(size_t(found), std::exchange(promised, 0)) << "a level may have been counted as won by these";
        if (found == 0) field->swapper.SwapBack();
    }
    void OnMatch(Match3Element& element) override {
        ++matched;
        field->Remove(element);
    }
    void OnKeyPieceReleased(KeyPiece& piece) override { piece.ReturnToPool(); }
    void OnRemovalFinished() override { field->CloseGaps(); }
    void OnFallingFinished() override { field->grid.FindMatches(this); }
    void OnShuffleFinished() override { field->DealAnew(); }

    TempFolder folder;
    AbstractSoundSystem sounds;
    std::optional<KeyPieces> keys;
    std::optional<Match3Field> field;
    int matched = 0;
    size_t promised = 0;  // matches, while a swap glides
};

TEST_F(Field, ASwapStaysOnlyWhereItMakesALine) {
    struct Case {
        const char* before;
        Point first, second;
        const char* after;
        int matched;
    };
    const Case cases[] = {
        {"ABC DEF", {0, 0}, {1, 0}, "ABC DEF", 0},
        {"BCDE AAFA", {2, 1}, {3, 1}, "???E BCDF", 3},
        {"BC AD AE FA GH", {0, 3}, {1, 3}, "?C ?D ?E BF GH", 3},
        {"CBDE AAFA GHBB", {2, 1}, {3, 1}, "???E CBDF GHBB", 3},
        {"BCD AEF AGH IAJ KBB", {0, 3}, {1, 3}, "?CD ?EF ?GH BIJ KBB", 3},
        {"BCD AEF AGH IAJ", {0, 3}, {1, 3}, "?CD ?EF ?GH BIJ", 3},
        {"BCD AEF AGH ABB", {1, 0}, {2, 0}, "??? ?DC ?EF ?GH", 6},  // what falls closes a second line
    };
    for (const Case& one : cases) {
        Lay(one.before);
        matched = 0;
        field->swapper.Start(one.first, one.second);
        EXPECT_EQ(Settle(), one.after) << one.before;
        EXPECT_EQ(matched, one.matched) << one.before;
    }
}

TEST_F(Field, NewElementsMakeNoLineUnlessThereAreTooFewTypes) {
    for (int round = 0; round < 20; ++round) {
        Lay("?????? ?????? ?????? ?????? ??????", 3);
        EXPECT_EQ(field->grid.FindMatches(nullptr), 0);
        field->StartShuffle();
        EXPECT_EQ(Settle(), "?????? ?????? ?????? ?????? ??????");
        EXPECT_EQ(matched, 0);
    }
    Lay("??? ???", 1);
    field->StartShuffle();
    Step(500);
    EXPECT_GT(matched, 0);
}

TEST_F(Field, AGapUnderLiftedElementsClosesWhenTheyArePutDown) {
    Lay("BCD EFG AAA");
    field->swapper.Start({0, 1}, {1, 1});
    field->grid.FindMatches(this);
    EXPECT_EQ(Settle(), "??? BCD EFG");
}

TEST_F(Field, WhatLeavesTheGridIsNoLongerSelected) {
    for (Point cell : {Point{0, 0}, Point{0, 1}, Point{0, 2}}) {  // it falls, is matched, is thrown away
        Lay("BCD AAA EFG");
        field->Select(*field->grid.Get(cell));
        field->grid.FindMatches(this);
        Settle();
        if (cell.y == 2) field->StartShuffle();
        EXPECT_EQ(field->selection.GetSelected(), nullptr) << cell.y;
    }
}

TEST_F(Field, NothingIsSwappedAboveARemoval) {
    Lay("BCDH AAAI EFGJ");
    field->grid.FindMatches(this);
    field->Select(*field->grid.Get({3, 0}));
    EXPECT_FALSE(field->CanSwapWith(field->grid.Get({2, 0})));
    EXPECT_FALSE(field->CanSwapWith(field->grid.Get({3, 2})));
    EXPECT_TRUE(field->CanSwapWith(field->grid.Get({3, 1})));
}

TEST_F(Field, AKeyPieceWhoseElementIsLostComesAgain) {
    Lay("AB CD");
    auto surplus = field->factory.Create("E");
    keys->PutNextOn(*surplus);
    field->falling.AddNew(0, std::move(surplus));
    keys->PutNextOn(*field->grid.Get({0, 0}));
    EXPECT_EQ(CountCarriers(), 0) << "one at a time";
    for (int loss = 0; loss < 2; ++loss) {  // by a full column, then by a shuffle
        Settle();
        keys->PutNextOn(*field->grid.Get({0, 0}));
        EXPECT_EQ(CountCarriers(), 1);
        field->StartShuffle();
    }
}

TEST_F(Field, AKeyPieceSwingsOutOnItsWayToItsPlace) {
    Lay("A");
    XmlFile file("field.xml");
    KeyPiece piece(file.GetChild("KeyPieces").GetChild("piece"), {});
    piece.SetCenter({300, 400});
    piece.Fly(750);
    float farthest = 0;
    for (int steps = 0; steps < 201; ++steps) {
        piece.Update(0.01f);
        farthest = std::max(farthest, piece.GetTopLeft().x);
    }
    EXPECT_NEAR(farthest, 750, 1);
    EXPECT_TRUE(piece.IsSettled());
    EXPECT_EQ(piece.GetTopLeft(), FloatPoint(7, 9));
}

TEST_F(Field, ComesToRestFullWhateverIsDoneToItMeanwhile) {
    const char* const falls[] = {"acceleration='900'", "initial_speed='9000' fall_from_y='-500'",
                                 "initial_speed='300' fall_from_y='260'"};
    std::mt19937 random(5);
    for (int round = 0; round < 30; ++round) {
        const std::string position = "?????? ?????? ?????? ?????? ?????? ??????";
        Lay(position, 4, falls[round % 3]);
        for (int steps = 0; steps < 1500; ++steps, Step()) {
            Match3Element* element = field->grid.Get({int(random() % 6), int(random() % 6)});
            if (!element || field->swapper.IsActive()) continue;
            if (!element->GetKeyPiece()) keys->PutNextOn(*element);
            field->CanSwapWith(element) ? field->StartSwap(*element) : field->Select(*element);
        }
        ASSERT_EQ(Settle(), position) << round;
        EXPECT_EQ(field->grid.FindMatches(nullptr), 0);
        if (CountCarriers() == 0) keys->PutNextOn(*field->grid.Get({0, 0}));
        EXPECT_EQ(CountCarriers(), 1);
    }
}

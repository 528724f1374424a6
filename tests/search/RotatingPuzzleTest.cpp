#include <numbers>

#include "tests/search/SquaresLevel.h"

// A square for each dial, "0" to "7", which a click turns.
class Dials : public SquaresLevel {
protected:
    Dials() {
        for (int dial = 0; dial < 8; ++dial) Add(std::to_string(dial), Calls("K7_L3_RotatePart", std::to_string(dial)));
    }
    static std::string Calls(const std::string& function, const std::string& parameters) {
        return "<Click action='call' function='" + function + "' params='" + parameters + "'/>";
    }
    void Turn(const std::string& dials) {
        for (char dial : dials) Click({dial});
    }

    // From 3 4 2 3 6 3 1 2 to 4 5 4 6 6 1 2 1, where every line adds up to 12; dials 5 and 7 pass their ends.
    const std::string allButLastTurn = "01223335556777", lastTurn = "7";
};

TEST_F(Dials, AreSolvedWhenAllLinesAddUpAlike) {
    Start();
    Turn(allButLastTurn);
    EXPECT_FALSE(Holds("puzzle_complete"));
    Turn(lastTurn);
    EXPECT_TRUE(Holds("puzzle_complete"));
}

TEST_F(Dials, AShuffledOneShowsWhereItStands) {
    Add("shuffle", Calls("K7_L3_RandomizePuzzle", "7,9"));
    Start();
    const graphic::Graphic& picture = *Get("shuffle").CurrentStateLayer()->graphic;
    for (int tries = 0; tries < 20 && picture.angle == 0; ++tries) Click("shuffle");
    const long turnsMade = std::lround(picture.angle * 9 / (2 * std::numbers::pi));
    ASSERT_GT(turnsMade, 0);
    Turn("01223335556" + std::string(size_t(8 - turnsMade), '7'));
    EXPECT_FALSE(Holds("puzzle_complete"));
    Turn(lastTurn);
    EXPECT_TRUE(Holds("puzzle_complete"));
}

TEST_F(Dials, CallsForNoSuchDialChangeNothing) {
    Add("a", Calls("K7_L3_RotatePart", "8"));
    Add("b", Calls("K7_L3_RotatePart", ""));
    Add("c", Calls("K7_L3_RandomizePuzzle", "-1,4"));
    Add("d", Calls("K7_L3_RandomizePuzzle", "2000000000,0"));
    Start();
    Turn("abcd" + allButLastTurn + lastTurn);
    EXPECT_TRUE(Holds("puzzle_complete"));
}

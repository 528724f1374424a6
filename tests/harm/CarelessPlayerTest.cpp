#include <gmock/gmock.h>

#include "game/boards/BaseBoard.h"
#include "game/menus/dialogs/LayoutDialog.h"
#include "tests/harm/CarelessHands.h"
#include "tests/harm/Trials.h"
#include "tests/player/plays/AnyLevel.h"
#include "tests/player/plays/Boards.h"

namespace {

struct CarelessRun {
    std::string level;
    unsigned seed;
    int moves;
};
void PrintTo(const CarelessRun& run, std::ostream* out) { *out << run.level << ", seed " << run.seed; }

// Without ORVESSA_HARM, every ninth level gets a short run.
std::vector<CarelessRun> ListCarelessRuns() {
    std::vector<CarelessRun> runs;
    for (int seed = 1; seed <= GetWideRounds(); ++seed)
        for (const SampleLevel& level : GetSampleLevels()) runs.push_back({level.name, unsigned(seed), 2000});
    for (size_t i = 1; GetWideRounds() == 0 && i < GetSampleLevels().size(); i += 9)
        runs.push_back({GetSampleLevels()[i].name, unsigned(100 + i), 300});
    return runs;
}

class CarelessPlayer : public testing::TestWithParam<CarelessRun> {
protected:
    // The game is started again whenever the hands have closed the window, or have strayed out of the level.
    void Play() {
        std::mt19937 chance(GetParam().seed);
        int left = GetParam().moves;
        while (left > 0) {
            Player player(game,
                          {.level = level, .seed = unsigned(chance()), .is3D = chance() % 2 == 0, .drawEvery = 97});
            ExpectProgressKept(player);
            const bool closesWindow = left == GetParam().moves;
            left -= Fumble(player, chance(), closesWindow ? 1 + int(chance() % (left / 4)) : left);
            if (left <= 0) ExpectWayOn(player);
            EXPECT_EQ(player.TakeErrors(), "");
            NoteProgress(player);
        }
    }

    // Good moves in between lead to the later states of a level. Returns how many careless moves were made.
    int Fumble(Player& player, unsigned seed, int most) {
        constexpr int betweenGoodMoves = 50, mostAstray = 100;
        CarelessHands hands(player, seed);
        int moves = 0;
        for (int astray = 0; moves < most && astray < mostAstray; ++moves) {
            hands.Move();
            if (HasLeft(player, level)) {
                ++astray;
            } else if (moves % betweenGoodMoves == betweenGoodMoves - 1) {
                hands.LetGo();
                if (player.Screen<BaseBoard>() && !player.Find<LayoutDialog>()) ClickThrough(player);
                if (!HasLeft(player, level)) MakeGoodMove(player);
            }
        }
        hands.LetGo();
        return moves;
    }

    // A level that the tests can play must still be winnable, except under a question, whose answer is left to chance.
    void ExpectWayOn(Player& player) {
        const std::string shown = player.App().GetCurrentLevelName();
        if (player.Screen<BaseBoard>() && !player.Find<LayoutDialog>() && ClickThrough(player) &&
            !HasLeft(player, level) && CanWinLevel(player))
            EXPECT_TRUE(WinLevel(player) || HasLeft(player, level)) << "it cannot be won any more";
        else EXPECT_TRUE(LeaveLevel(player, shown)) << "no way out of " << shown;
        if (HasFailure()) player.KeepFrame("stuck in " + testing::PrintToString(GetParam()));
    }

    void NoteProgress(Player& player) {
        PlayerProfile& profile = player.App().Profiles->GetCurrent();
        winner = profile.IsLevelCompleted(level) ? profile.GetName() : "";
    }
    // A player who was added just before the window closed comes first now.
    void ExpectProgressKept(Player& player) {
        bool isKept = winner.empty();
        GameProfiles& players = *player.App().Profiles;
        for (int i = 0; i < players.GetCount(); ++i)
            isKept |= players.ProfileAt(i).GetName() == winner && players.ProfileAt(i).IsLevelCompleted(level);
        EXPECT_TRUE(isKept) << winner << " has lost the win";
    }

    SampleGame game;
    const std::string level = GetParam().level;
    std::string winner;  // who had won the level when the window was closed
};

TEST_P(CarelessPlayer, DoesNoHarm) {
    RunApart([this] { Play(); });
}

INSTANTIATE_TEST_SUITE_P(Sample, CarelessPlayer, testing::ValuesIn(ListCarelessRuns()), [](const auto& run) {
    return ToTestName(run.param.level) + "_" + std::to_string(run.param.seed);
});

}

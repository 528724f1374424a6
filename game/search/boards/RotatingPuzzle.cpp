#include "game/search/boards/RotatingPuzzle.h"

#include <numbers>

#include "game/graphic/Numbers.h"
#include "game/ispy/Level.h"
#include "game/search/hands/Interface.h"

void RotatingPuzzle::RegisterScriptFunctions(ispy::Interface& play) {
    play.namedHandlers["K7_L3_RandomizePuzzle"] = std::bind_front(&RotatingPuzzle::Randomize, this);
    play.namedHandlers["K7_L3_RotatePart"] = std::bind_front(&RotatingPuzzle::Rotate, this);
}

void RotatingPuzzle::Randomize(ispy::Object& caller, const std::string& parameters) {
    const auto [index, count] = ParseIntPair(parameters);
    if (size_t(index) >= dials.size()) return;
    const int turns = RandomBelow(count);
    dials[size_t(index)] = {1 + turns, count};
    if (ispy::Layer* layer = caller.CurrentStateLayer())
        layer->graphic->SetAngle(count > 0 ? float(turns) * 2 * std::numbers::pi_v<float> / float(count) : 0);
}

void RotatingPuzzle::Rotate(ispy::Object& caller, const std::string& parameters) {
    int index = -1;
    if (!ParseInts(&index, parameters, 1) || size_t(index) >= dials.size()) return;
    Dial& dial = dials[size_t(index)];
    dial.position = dial.position < dial.count ? dial.position + 1 : 1;
    if (IsSolved()) caller.level->flags.SetFlags("puzzle_complete");
}

bool RotatingPuzzle::IsSolved() const {
    const auto sum = [this](auto... indices) { return (dials[size_t(indices)].position + ...); };
    const int first = sum(0, 3, 6);
    return sum(1, 4, 7) == first && sum(3, 4) == first && sum(1, 3, 5) == first && sum(2, 4, 6) == first;
}

#pragma once
#include <array>
#include <string>

namespace ispy {
class Interface;
class Object;
}

// Eight dials that a scene's scripts turn. It is solved when five lines of them add up to the same number.
class RotatingPuzzle {
public:
    void RegisterScriptFunctions(ispy::Interface& play);

private:
    struct Dial {
        int position, count;  // positions count from 1
    };

    void Randomize(ispy::Object& caller, const std::string& parameters);  // "dial,count"
    void Rotate(ispy::Object& caller, const std::string& parameters);     // "dial"
    bool IsSolved() const;

    std::array<Dial, 8> dials{{{3, 4}, {4, 5}, {2, 4}, {3, 6}, {6, 6}, {3, 5}, {1, 4}, {2, 5}}};
};

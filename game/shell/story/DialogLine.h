#pragma once
#include <string>

#include "framework/display/geometry/Point.h"
#include "game/shell/story/DialogSwap.h"

namespace story {

// What one person says, and how it is shown. Numbers are -1 when the line gives none.
struct DialogLine {
    // From "Speaker[tag][tag]: text"; a blank before the first tag belongs to the speaker's name.
    static DialogLine Parse(const std::wstring& line);

    std::wstring GetCharacter() const { return character; }
    std::string GetTextUtf8() const;
    std::string GetButtonsUtf8() const;

    std::wstring character;
    std::wstring text;
    std::wstring buttons;  // "yesno", "next" or none
    Point position{-1, -1};
    int mirrorVertical = -1;
    int mirrorHorizontal = -1;
    int number = -1;  // width of the speech frame
    bool solo = false;
    DialogSwap swap;
    std::string voice;  // a sound file
};

}

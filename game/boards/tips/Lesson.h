#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "game/boards/tips/ToolTipSide.h"

class Texts;

struct ToolTipFrame {
    std::string text;
    Point point;  // where the arrow aims; for all but the first of a group, an offset from the box before
    Point size;
    ToolTipSide side = ToolTipSide::Left;
    std::string event;       // passed to the board when the frame is shown
    bool timedOnly = false;  // not for a relaxed player
    bool needSpotClick = false;
};

// The tooltips about one spot.
struct ToolTipFrames {
    Rect spot;
    std::vector<ToolTipFrame> frames;
};

// One "Sequence" of a tutorial or of the help.
struct Lesson {
    int CountFrames() const;

    std::string name;
    bool reset = false;       // once played, it is no longer pending
    bool useSubtype = false;  // the board's subtype is part of the key under which it counts as seen
    bool always = false;      // never counts as seen
    bool noSkip = false;
    std::vector<ToolTipFrames> groups;
};

// The lesson in the element itself or, if it has "path" and "name", all lessons of that name in that file.
std::vector<Lesson> ReadLessons(const XmlNode& sequence, const Texts& texts);

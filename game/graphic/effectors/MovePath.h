#pragma once
#include <map>

#include "framework/display/geometry/FloatPoint.h"
#include "game/graphic/effectors/TimeWindow.h"

namespace graphic {

class Graphic;

// Leads a node along the steps of one movement. Steps that run at the same time add up; one that has ended gives way to
// the next, so they can lead there and back. Whatever else moves the node adds to that.
class MovePath {
public:
    void BeginStep(int number, const TimeWindow& window);  // one that is over may begin again
    void Lead(Graphic& node, int number, FloatPoint way);
    FloatPoint FindPlaceWithout(int number, const Graphic& node);  // where the node would be without this step

private:
    struct Step {
        TimeWindow window;
        FloatPoint before;  // how far the path had led the node when this one began
        FloatPoint way;     // how far this one has led it
        bool hasGivenWay = false;
    };
    bool EndsBefore(int number, int next) const;

    std::map<int, Step> steps;
    FloatPoint start, last;  // where the path began, and where it has left the node
};

}

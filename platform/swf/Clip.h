#pragma once
#include "platform/swf/Movie.h"

namespace swf {

// A timeline being played: the film's own, or a sprite's within it.
class Clip {
public:
    // What all clips share during one operation of the player.
    struct Turn {
        const Movie& movie;
        std::vector<Action>& commands;
        Allowance allowance{10'000'000, "the film does too much in one frame"};
    };

    // A character on the stage.
    struct Child {
        const Character* character = nullptr;
        int placedAt = 0;  // the frame
        Matrix matrix;
        ColorTransform colors;
        int ratio = 0;
        bool masks = false;
        std::shared_ptr<Clip> clip;  // of a sprite or button
    };
    using Children = std::map<int, Child>;  // by depth, the farthest first

    Clip(const Timeline& timeline, int nesting, Turn& turn);  // at its first frame

    void Step(Turn& turn);
    void GoTo(int target, Turn& turn);  // or to the nearest frame there is
    void Run(const std::vector<Action>& actions, Turn& turn);

    const Timeline& GetTimeline() const { return timeline; }
    int CurrentFrame() const { return frame; }
    const Children& GetChildren() const { return children; }

    bool playing = true;

private:
    bool Build(int target, Turn& turn);  // false when it is there already
    void Place(const Placing& placing, const Movie& movie);
    void StartSprites(Children& earlier, Turn& turn);
    std::optional<int> FollowActions(const std::vector<Action>& actions, Turn& turn);  // returns the frame they lead to

    const Timeline& timeline;
    int nesting;
    int frame = -1;
    Children children;
};

}

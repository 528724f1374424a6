#pragma once
#include <map>
#include <optional>
#include <string>
#include <variant>

#include "platform/swf/shapes/Mesh.h"

// What a film's file holds. Nothing of it changes while it plays.
namespace swf {

// Puts a character at a depth, or changes the one there, which keeps whatever is not set here.
struct Placing {
    int depth = 0;
    bool removes = false;  // the character there, before anything else
    bool masks = false;
    std::optional<int> character{};
    std::optional<Matrix> matrix{};
    std::optional<ColorTransform> colors{};
    std::optional<int> ratio{};
};

struct Action {
    enum Kind { NextFrame, PreviousFrame, Play, Stop, GoToFrame, GoToLabel, Command };

    Kind kind;
    int frame = 0;
    std::string name{}, arguments{};
};

// What a timeline needs to be a button. Its frames are then the button's states, and only the mouse switches between
// them.
struct Button {
    enum State { Up, Over, Down, States };

    std::vector<Placing> hitArea{};
    std::vector<Action> onRelease{};  // for the timeline that shows the button
};

struct Timeline {
    struct Frame {
        std::vector<Placing> placings;
        std::vector<Action> actions;
    };

    std::vector<Frame> frames;
    std::map<std::string, int> labels;
    std::optional<Button> button;
};

struct Letter {
    std::shared_ptr<const std::vector<Point>> triangles;
    Matrix matrix;
    Rgba color;
};
using Text = std::vector<Letter>;

using Character = std::variant<Mesh, Morph, Text, Timeline>;

struct Movie {
    Bounds stage;
    float frameRate = 12;
    Rgba background = cWhite;
    std::map<int, Character> characters;
    Timeline timeline;
    std::string problem;  // why it holds less than its file; "" when nothing is missing
};

}

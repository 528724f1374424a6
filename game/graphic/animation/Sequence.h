#pragma once
#include <string>
#include <vector>

// Frames of an animation played in an order, at a rate. A rate of 0 stays on the first step.
class Sequence {
public:
    int GetFrameIndex() const;  // of the present step; past the end, of the last one
    bool IsFinished() const;
    const std::string& GetName() const { return name; }

    int fps = 0;
    float elapsed = 0;
    std::string name;
    std::vector<int> steps;  // indices into the animation's frames

private:
    float GetStep() const { return elapsed / (1.0f / float(fps)); }
};

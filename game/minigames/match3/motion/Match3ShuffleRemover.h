#pragma once
#include <vector>

#include "game/minigames/match3/Match3Handler.h"
#include "game/minigames/match3/motion/Match3ElementGraphic.h"

namespace GameMatch3 {

// Throws elements off the screen, in all directions. Their key pieces go back to the pool.
class Match3ShuffleRemover {
public:
    Match3ShuffleRemover(Point screenSize, Match3Handler& handler) : screenSize(screenSize), handler(handler) {}

    void Start(std::vector<std::unique_ptr<Match3Element>> elements);
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;
    bool IsActive() const { return active; }

private:
    FloatPoint ChooseTarget() const;
    void Finish();

    Point screenSize;
    Match3Handler& handler;
    std::vector<Lumo::Ref<Match3ElementGraphic>> flights;
    bool active = false;
};

}

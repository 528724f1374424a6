#pragma once
#include <map>
#include <memory>

#include "game/graphic/effectors/MovePath.h"

namespace ispy {

// The movements that stand together in a file are the steps of one path on each picture that they move. It lasts while
// one of them is under way.
class MovePaths {
public:
    int AddStep() { return steps++; }

    std::shared_ptr<graphic::MovePath> GetFor(const graphic::Graphic& picture) {
        std::weak_ptr<graphic::MovePath>& known = paths[&picture];
        std::shared_ptr<graphic::MovePath> path = known.lock();
        if (!path) known = path = std::make_shared<graphic::MovePath>();
        return path;
    }

private:
    int steps = 0;
    std::map<const graphic::Graphic*, std::weak_ptr<graphic::MovePath>> paths;
};

}

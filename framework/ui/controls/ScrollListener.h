#pragma once

namespace Lumo {

class ScrollListener {
public:
    virtual ~ScrollListener() = default;
    virtual void ScrollPositionChanged(int /*id*/, double /*position*/) {}
};

}

#pragma once
#include <string>

namespace Lumo {

class FlashListener {
public:
    virtual ~FlashListener() = default;

    virtual void FlashAnimationEnded(int /*id*/) {}  // by itself
    virtual void FlashCommand(int /*id*/, const std::string& /*command*/, const std::string& /*arguments*/) {}
};

}

#pragma once
#include <string>

namespace story {

// A line during which two characters change places.
struct DialogSwap {
    bool active = false;
    std::string firstName;
    float number = 1;
    std::string secondName;
};

}

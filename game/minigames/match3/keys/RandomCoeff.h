#pragma once
#include "framework/app/basics/Helpers.h"

namespace im {

// How likely something is to happen: 0 never, 1 always.
struct RandomCoeff {
    bool Test() const { return Rand(1.0f) < coeff; }

    float coeff = 0;
};

}

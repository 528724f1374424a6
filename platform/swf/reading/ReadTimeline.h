#pragma once
#include "platform/swf/Movie.h"
#include "platform/swf/reading/BitReader.h"

// What happens in a frame.
namespace swf {

Placing ReadPlacing(BitReader& tag, int version);  // 1 to 3

// Adds those that steer their own timeline, and commands to the program. What hangs on a condition, lies in a function
// or is meant for another clip is passed over.
void ReadActions(BitReader& tag, std::vector<Action>& actions, Allowance& allowance);

}

#pragma once
#include "platform/swf/Movie.h"
#include "platform/swf/reading/BitReader.h"

// What happens in a frame.
namespace swf {

Placing ReadPlacing(BitReader& tag, int version);  // 1 to 3

// Adds the actions that steer their own timeline, and commands to the program. Whatever depends on a condition, belongs
// to a function or is meant for another clip is skipped.
void ReadActions(BitReader& tag, std::vector<Action>& actions, Allowance& allowance);

}

#pragma once
#include "platform/swf/Movie.h"
#include "platform/swf/reading/BitReader.h"

// What happens in a frame.
namespace swf {

Placing ReadPlacing(BitReader& tag, int version);  // 1 to 3

// Adds those that steer a timeline, and commands to the program.
void ReadActions(BitReader& tag, std::vector<Action>& actions, Allowance& allowance);

}

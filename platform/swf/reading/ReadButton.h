#pragma once
#include "platform/swf/Movie.h"
#include "platform/swf/reading/BitReader.h"

namespace swf {

Timeline ReadButton(BitReader& tag, int version, Allowance& allowance);  // version 1 or 2; starts after the id

}

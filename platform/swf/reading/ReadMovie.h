#pragma once
#include <string_view>

#include "platform/swf/Movie.h"

namespace swf {

constexpr size_t cLargestMovie = 128 << 20;  // bytes, packed or not

// From a damaged file it keeps the frames before the damage, which may be none, and says what is wrong.
Movie ReadMovie(std::string_view file, RenderHandler& handler);

}

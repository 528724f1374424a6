#pragma once
#include "platform/swf/RenderHandler.h"
#include "platform/swf/reading/BitReader.h"

// The pictures of a film. Their allowance counts pixels.
namespace swf {

Picture ReadLossless(BitReader& tag, bool withAlpha, Allowance& allowance);

// A JPEG picture, perhaps after its tables, or a PNG picture. `packedAlpha`, if any, is for the JPEG one.
Picture ReadCompressed(std::string_view data, std::string_view packedAlpha, Allowance& allowance);

// As much of a zlib stream as is sound, up to so many bytes.
std::string Unpack(std::string_view packed, size_t most);

}

#pragma once
#include "platform/swf/RenderHandler.h"
#include "platform/swf/reading/BitReader.h"

// The pictures of a film. Their allowance counts pixels.
namespace swf {

Picture ReadLossless(BitReader& tag, bool withAlpha, Allowance& allowance);

// A JPEG picture, perhaps preceded by its tables, or a PNG picture. `packedAlpha`, if any, belongs to a JPEG.
Picture ReadCompressed(std::string_view data, std::string_view packedAlpha, Allowance& allowance);

// Unpacks as much of a zlib stream as is intact, up to `most` bytes.
std::string Unpack(std::string_view packed, size_t most);

}

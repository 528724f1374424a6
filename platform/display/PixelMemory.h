#pragma once
#include <cstddef>
#include <cstdlib>

namespace platform {

struct FreePixelMemory {
    void operator()(void* memory) const { std::free(memory); }
};

// For the pixels of a picture. It begins at a cache line, where wide loops are fastest.
void* NewPixelMemory(size_t bytes);

}

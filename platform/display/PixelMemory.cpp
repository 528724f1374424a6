#include "platform/display/PixelMemory.h"

#include <new>

#include <sys/mman.h>

namespace platform {

// In pages of the usual size, a picture as large as the screen can take longer to get memory for than to draw.
void* NewPixelMemory(size_t bytes) {
    constexpr size_t cacheLine = 64, largePage = 2 << 20;
    const bool isLarge = bytes >= largePage;
    void* memory = nullptr;
    if (posix_memalign(&memory, isLarge ? largePage : cacheLine, bytes) != 0) throw std::bad_alloc();
    if (isLarge) madvise(memory, bytes, MADV_HUGEPAGE);
    return memory;
}

}

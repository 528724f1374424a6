#pragma once
#include <atomic>
#include <mutex>

#include "framework/app/basics/Ref.h"
#include "framework/display/images/Image.h"

namespace Lumo {

// One entry of the application's picture cache. An entry that nobody refers to stays until the application cleans up.
struct SharedImage {
    Ref<Image> mImage;
    std::atomic<int> mRefCount{0};
    std::once_flag mLoaded;  // while one thread loads the picture, others wait for it
};

}

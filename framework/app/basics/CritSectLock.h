#pragma once
#include <mutex>

// A lock that its holder may take again. Guard a region with `std::lock_guard guard(lock);`.
using CritSectLock = std::recursive_mutex;

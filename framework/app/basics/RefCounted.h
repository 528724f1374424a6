#pragma once
#include <atomic>

namespace Lumo {

// Base of everything that several owners share: the last handle (Ref) deletes it.
class RefCounted {
public:
    RefCounted() = default;
    RefCounted(const RefCounted&) {}  // a copy has owners of its own
    RefCounted& operator=(const RefCounted&) { return *this; }
    virtual ~RefCounted() = default;

    void AddRef() const { count.fetch_add(1, std::memory_order_relaxed); }
    void Release() const {
        if (count.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
    int RefCount() const { return count.load(std::memory_order_relaxed); }

private:
    mutable std::atomic<int> count{0};
};

}

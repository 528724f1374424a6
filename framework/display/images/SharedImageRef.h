#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/SharedImage.h"

namespace Lumo {

// A holder's share of a cached picture, or of a picture outside the cache.
class SharedImageRef {
public:
    SharedImageRef() = default;
    SharedImageRef(const SharedImageRef& other);
    ~SharedImageRef() { Release(); }

    SharedImageRef& operator=(const SharedImageRef& other);  // takes the cached picture only
    void Assign(SharedImage* shared);
    void Assign(Ref<Image> unshared);
    void Release();

    Image* GetImage() const;        // the picture outside the cache, if any, or else the cached one
    Image* GetSharedImage() const;  // only the cached one
    operator Image*() const { return GetImage(); }

private:
    SharedImage* mShared = nullptr;
    Ref<Image> mUnshared;
};

}

#include "framework/display/images/SharedImageRef.h"

#include <utility>

#include "framework/app/LumoAppBase.h"

namespace Lumo {

SharedImageRef::SharedImageRef(const SharedImageRef& other) : mShared(other.mShared), mUnshared(other.mUnshared) {
    if (mShared) ++mShared->mRefCount;
}

SharedImageRef& SharedImageRef::operator=(const SharedImageRef& other) {
    if (this != &other) Assign(other.mShared);
    return *this;
}

void SharedImageRef::Assign(SharedImage* shared) {
    // The new share is counted first: it may be of the same entry that Release gives up.
    if (shared) ++shared->mRefCount;
    Release();
    mShared = shared;
}

void SharedImageRef::Assign(Ref<Image> unshared) {
    Release();
    mUnshared = std::move(unshared);
}

void SharedImageRef::Release() {
    mUnshared = nullptr;
    SharedImage* const shared = std::exchange(mShared, nullptr);
    if (shared && --shared->mRefCount == 0 && gLumoAppBase) gLumoAppBase->cleanSharedImages = true;
}

Image* SharedImageRef::GetImage() const { return mUnshared ? mUnshared.Get() : GetSharedImage(); }
Image* SharedImageRef::GetSharedImage() const { return mShared ? mShared->mImage.Get() : nullptr; }

}

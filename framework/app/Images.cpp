#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/display/Graphics.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/DDImage.h"

// Loads and copies pictures, shares them by name, and keeps track of them all, since a new display remakes them.
namespace Lumo {

Ref<DDImage> LumoAppBase::GetImage(const std::string& file, bool commitBits) {
    const std::unique_ptr<ImageLib::Image> loaded = ImageLib::LoadImageFile(file);
    if (!loaded) return nullptr;
    auto image = MakeRef<DDImage>(ddInterface.get());
    image->mFilePath = file;
    image->SetBits(loaded->mBits.data(), loaded->mWidth, loaded->mHeight, commitBits);
    return image;
}

Ref<DDImage> LumoAppBase::CopyImage(Image* image) {
    return CopyImage(image, Rect(0, 0, image->GetWidth(), image->GetHeight()));
}

Ref<DDImage> LumoAppBase::CopyImage(Image* image, const Rect& rect) {
    auto copy = MakeRef<DDImage>(ddInterface.get());
    copy->Create(rect.width, rect.height);
    Graphics graphics(copy.Get());
    graphics.DrawImage(image, -rect.x, -rect.y);
    copy->CopyAttributes(*image);
    return copy;
}

SharedImageRef LumoAppBase::GetSharedImage(const std::string& file, const std::string& variant, bool* created) {
    SharedImageRef result;
    SharedImage* entry;
    {
        std::lock_guard guard(ddInterface->mCritSect);
        const auto [place, isNew] = sharedImages.try_emplace({Upper(file), Upper(variant)});
        entry = &place->second;
        result.Assign(entry);
        if (created) *created = isNew;
    }
    // Only callers of this entry wait while it is loaded.
    std::call_once(entry->mLoaded, [&] {
        const bool isPlaceholder = !file.empty() && file[0] == '!';
        entry->mImage = isPlaceholder ? MakeRef<DDImage>(ddInterface.get()) : GetImage(file, false);
    });
    return result;
}

void LumoAppBase::CleanSharedImages() {
    if (!cleanSharedImages || !ddInterface) return;
    std::lock_guard guard(ddInterface->mCritSect);
    cleanSharedImages = false;
    std::erase_if(sharedImages, [](const auto& entry) { return entry.second.mRefCount == 0; });
}

// Until there is a display, only one thread uses pictures.
static std::unique_lock<CritSectLock> LockImages(DDInterface* display) {
    return display ? std::unique_lock(display->mCritSect) : std::unique_lock<CritSectLock>();
}

void LumoAppBase::AddMemoryImage(MemoryImage* image) {
    const auto guard = LockImages(ddInterface.get());
    memoryImages.insert(image);
}

void LumoAppBase::RemoveMemoryImage(MemoryImage* image) {
    {
        const auto guard = LockImages(ddInterface.get());
        memoryImages.erase(image);
    }
    Remove3DData(image);
}

void LumoAppBase::Remove3DData(MemoryImage* image) {
    if (ddInterface) ddInterface->Remove3DData(image);
}

void LumoAppBase::ReInitImages() {
    std::lock_guard othersAreDone(pictureWork);
    const auto guard = LockImages(ddInterface.get());
    for (MemoryImage* image : memoryImages) image->ReInit();
}

void LumoAppBase::DeleteNativeImageData() {
    std::lock_guard othersAreDone(pictureWork);
    const auto guard = LockImages(ddInterface.get());
    for (MemoryImage* image : memoryImages) image->DeleteNativeData();
}

void LumoAppBase::DeleteExtraImageData() {
    std::lock_guard othersAreDone(pictureWork);
    const auto guard = LockImages(ddInterface.get());
    for (MemoryImage* image : memoryImages) image->DeleteExtraBuffers();
}

}

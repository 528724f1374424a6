#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/display/images/MemoryImage.h"
#include "platform/swf/RenderHandler.h"

// A film's picture as the framework draws it.
struct BitmapInfoHollin : swf::BitmapInfo {
    explicit BitmapInfoHollin(const swf::Picture& picture) {
        image->SetBits(picture.pixels.data(), picture.width, picture.height);
    }

    Lumo::Ref<Lumo::MemoryImage> image = Lumo::MakeRef<Lumo::MemoryImage>();
};

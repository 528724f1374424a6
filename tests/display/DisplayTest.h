#pragma once
#include <gtest/gtest.h>

#include "framework/app/LumoAppBase.h"
#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/accelerated/D3DTester.h"
#include "framework/display/images/DDImage.h"

// A display of 64 x 48 pixels without a window, for tests that draw onto its surfaces.
class DisplayTest : public testing::Test {
protected:
    DisplayTest() {
        app.width = 64;
        app.height = 48;
        app.ddInterface = std::make_unique<Lumo::DDInterface>(&app);
    }
    ~DisplayTest() override { platform::SetScreenFormat({}); }

    Lumo::DDInterface& Open(const platform::PixelFormat& format = {}) {
        platform::SetScreenFormat(format);
        EXPECT_EQ(Display().Init(nullptr, true), Lumo::DDInterface::RESULT_OK) << Display().mErrorText;
        return Display();
    }
    Lumo::DDInterface& Display() { return *app.ddInterface; }
    Lumo::DDImage& Screen() { return *Display().GetScreenImage(); }

    Lumo::Ref<Lumo::DDImage> Picture(int width, int height, const std::vector<uint32_t>& pixels) {
        auto image = Lumo::MakeRef<Lumo::DDImage>(&Display());
        image->SetBits(pixels.data(), width, height);
        return image;
    }

    // A surface's pixel as it is stored, without the unused byte of 32 bits.
    static uint32_t At(platform::Surface& surface, int x, int y) {
        platform::LockedPixels locked;
        surface.Lock(locked);
        const uint8_t* row = locked.pixels + y * locked.pitch;
        const uint32_t pixel = locked.format.bits == 16 ? reinterpret_cast<const uint16_t*>(row)[x]
                                                        : reinterpret_cast<const uint32_t*>(row)[x] & 0xFFFFFF;
        surface.Unlock();
        return pixel;
    }
    uint32_t At(int x, int y) { return At(*Display().mDrawSurface, x, y); }
    std::vector<uint32_t> Row(int x, int y, int count) {
        std::vector<uint32_t> pixels;
        for (int i = 0; i < count; ++i) pixels.push_back(At(x + i, y));
        return pixels;
    }

    Lumo::LumoAppBase app;
};

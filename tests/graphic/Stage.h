#pragma once
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/display/Font.h"
#include "framework/display/Graphics.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/MemoryImage.h"
#include "tests/KeptFrames.h"

inline Lumo::Ref<Lumo::MemoryImage> MakePicture(int width, int height, uint32_t argb) {
    std::vector<uint32_t> pixels(size_t(width) * height, argb);
    auto picture = Lumo::MakeRef<Lumo::MemoryImage>();
    picture->SetBits(pixels.data(), width, height);
    return picture;
}

// A small black screen. If ORVESSA_FRAMES names a folder, Save writes the screen there as PNG.
class Stage {
public:
    Stage(int width, int height) : image(MakePicture(width, height, 0xFF000000)), graphics(image.Get()) {}

    uint32_t At(int x, int y) { return image->GetBits()[y * image->GetWidth() + x] & 0xFFFFFF; }
    // Blending rounds a little.
    testing::AssertionResult Shows(int x, int y, uint32_t rgb) {
        Color seen(At(x, y), 0), wanted(rgb, 0);
        int off = std::max(
            {std::abs(seen.red - wanted.red), std::abs(seen.green - wanted.green), std::abs(seen.blue - wanted.blue)});
        if (off < 8) return testing::AssertionSuccess();
        return testing::AssertionFailure() << std::hex << At(x, y) << " instead of " << rgb;
    }
    void Clear() {
        graphics.SetColor(Color::Black);
        graphics.FillRect(0, 0, image->GetWidth(), image->GetHeight());
    }
    void Save(const std::string& name) { KeepFrame(*image, name); }

    Lumo::Ref<Lumo::MemoryImage> image;
    Lumo::Graphics graphics;
};

// Every character is a block of 8 x 10 in a cell of 10 x 12.
class BlockFont : public Lumo::Font {
public:
    BlockFont() {
        mAscent = 10;
        mHeight = 12;
    }
    using Font::DrawString;
    using Font::StringWidth;
    int StringWidth(const std::wstring& text) override { return 10 * int(text.size()); }
    void DrawString(Lumo::Graphics& graphics, int x, int y, const std::wstring& text, const Color& color,
                    const Rect&) override {
        Color before = graphics.GetColor();
        graphics.SetColor(color);
        for (size_t i = 0; i < text.size(); ++i)
            if (text[i] != L' ') graphics.FillRect(x + int(i) * 10 + 1, y - 9, 8, 10);
        graphics.SetColor(before);
    }
    Font* Duplicate() const override { return new BlockFont; }
};

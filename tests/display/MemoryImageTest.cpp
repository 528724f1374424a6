#include "framework/display/images/MemoryImage.h"

#include <gtest/gtest.h>
#include <numeric>
#include <vector>

using namespace Lumo;

namespace {
constexpr uint32_t cGuard = 0x4BEEFADE;

std::vector<uint32_t> Pixels(MemoryImage& image) {
    return {image.GetBits(), image.GetBits() + image.mWidth * image.mHeight};
}

std::vector<uint32_t> Numbered(size_t count) {
    std::vector<uint32_t> pixels(count);
    std::iota(pixels.begin(), pixels.end(), 0xFF000000);
    return pixels;
}

NativeDisplay Display32() {
    NativeDisplay display;
    display.mBitCount = 32;
    display.mRedMask = 0xFF0000, display.mGreenMask = 0xFF00, display.mBlueMask = 0xFF;
    display.mRedBits = display.mGreenBits = display.mBlueBits = 8;
    display.mRedShift = 16, display.mGreenShift = 8;
    return display;
}

NativeDisplay Display565() {
    NativeDisplay display;
    display.mBitCount = 16;
    display.mRedMask = 0xF800, display.mGreenMask = 0x7E0, display.mBlueMask = 0x1F;
    display.mRedBits = 5, display.mGreenBits = 6, display.mBlueBits = 5;
    display.mRedShift = 11, display.mGreenShift = 5;
    return display;
}
}

TEST(MemoryImage, StartsTransparent) {
    MemoryImage image;
    image.Create(3, 2);
    EXPECT_EQ(Pixels(image), std::vector<uint32_t>(6, 0));
    EXPECT_EQ(image.GetBits()[6], cGuard);
    EXPECT_TRUE(image.mHasTrans && image.mHasAlpha);
}

TEST(MemoryImage, KnowsItsTransparency) {
    struct {
        std::vector<uint32_t> pixels;
        bool trans, alpha;
    } cases[] = {
        {{0xFF000000, 0xFFFFFFFF}, false, false},
        {{0x00FFFFFF, 0xFFFFFFFF}, true, false},
        {{0x01000000, 0xFFFFFFFF}, false, true},
        {{0xFE000000, 0x00000000}, true, true},
    };
    for (const auto& test : cases) {
        MemoryImage image;
        image.SetBits(test.pixels.data(), 2, 1);
        EXPECT_EQ(image.mHasTrans, test.trans);
        EXPECT_EQ(image.mHasAlpha, test.alpha);
        // The palette says the same, whatever its unused entries hold.
        ASSERT_TRUE(image.Palletize());
        image.mCommitPending = true;
        image.CommitBits();
        EXPECT_EQ(image.mHasTrans, test.trans);
        EXPECT_EQ(image.mHasAlpha, test.alpha);
        image.SetImageMode(!test.trans, !test.alpha);
        image.GetBits();
        image.BitsChanged();
        image.CommitBits();
        EXPECT_EQ(image.mHasTrans, !test.trans);
        EXPECT_EQ(image.mHasAlpha, !test.alpha);
    }
}

TEST(MemoryImage, PalettizesUpTo256Colors) {
    MemoryImage image;
    const auto fits = Numbered(256), tooMany = Numbered(257);
    image.SetBits(tooMany.data(), 257, 1);
    EXPECT_FALSE(image.Palletize());
    EXPECT_FALSE(image.mPaletteWanted);
    EXPECT_EQ(Pixels(image), tooMany);

    image.SetBits(fits.data(), 16, 16);
    ASSERT_TRUE(image.Palletize());
    EXPECT_FALSE(image.mBits);
    EXPECT_EQ(image.mPalette[3], fits[3]);
    const MemoryImage copy(image);
    EXPECT_TRUE(copy.mPalette && !copy.mBits);

    EXPECT_EQ(Pixels(image), fits);
    EXPECT_FALSE(image.mPalette);
    image.ReInit();
    EXPECT_TRUE(image.mPalette);
    image.Create(20, 20);  // the old indices are too few
    EXPECT_EQ(Pixels(image), std::vector<uint32_t>(400, 0));
}

TEST(MemoryImage, CountsRuns) {
    MemoryImage image;
    std::vector<uint32_t> pixels(1200, 0xFF123456);
    pixels[600] = 0;
    pixels[601] = 0x80FFFFFF;
    image.SetBits(pixels.data(), 600, 2);
    const uint8_t* runs = image.GetRLAlphaData();
    const std::pair<int, int> expected[] = {{0, 255}, {345, 255}, {346, 254}, {599, 1},
                                            {600, 1}, {601, 1},   {602, 255}, {1199, 1}};
    for (const auto& [at, length] : expected) EXPECT_EQ(runs[at], length) << at;

    image.SetBits(pixels.data(), 1, 1200);
    EXPECT_EQ(std::vector<uint8_t>(image.GetRLAlphaData(), image.GetRLAlphaData() + 1200),
              std::vector<uint8_t>(1200, 1));

    const uint32_t lights[] = {0x00FFFFFF, 0xFF000000, 0x01FF0000, 0xFF000001};  // the first is black once multiplied
    NativeDisplay display = Display32();
    image.SetBits(lights, 4, 1);
    const uint8_t* light = image.GetRLAdditiveData(&display);
    EXPECT_EQ(std::vector<uint8_t>(light, light + 4), (std::vector<uint8_t>{2, 1, 2, 1}));
}

TEST(MemoryImage, SpeaksTheScreensLayout) {
    const uint32_t pixels[] = {0xFFFFFFFF, 0x80FF8040, 0x00FFFFFF, 0xFF102030};
    struct {
        NativeDisplay display;
        std::vector<uint32_t> native, back;
    } cases[] = {
        {Display32(), {0xFFFFFFFF, 0x80804020, 0, 0xFF102030}, {0xFFFFFFFF, 0x80FE7F3F, 0, 0xFF102030}},
        {Display565(), {0xFF00FFFF, 0x80008204, 0, 0xFF001106}, {0xFFF8FCF8, 0x80F87C38, 0, 0xFF102030}},
    };
    for (auto& test : cases) {
        MemoryImage image;
        image.SetBits(pixels, 4, 1);
        const uint32_t* native = image.GetNativeAlphaData(&test.display);
        EXPECT_EQ(std::vector<uint32_t>(native, native + 4), test.native);
        image.mBits = nullptr;
        const MemoryImage copy(image);
        EXPECT_TRUE(copy.mBits && !image.mBits);
        EXPECT_EQ(Pixels(image), test.back);
    }
}

TEST(MemoryImage, DropsOldFormsWhenPixelsChange) {
    MemoryImage image;
    const auto pixels = Numbered(4);
    NativeDisplay display = Display32();
    image.SetBits(pixels.data(), 2, 2);
    image.GetRLAlphaData();
    image.GetRLAdditiveData(&display);
    image.DeleteNativeData();
    EXPECT_TRUE(image.mRLAlpha && !image.mNativeAlpha && !image.mRLAdditive);
    const int count = image.mChangeCount;
    image.Clear();
    EXPECT_EQ(image.mChangeCount, count + 1);
    EXPECT_FALSE(image.mRLAlpha);
    EXPECT_EQ(Pixels(image), std::vector<uint32_t>(4, 0));
    image.Create(2, 2);
    image.DeleteNativeData();  // runs while another thread loads the picture
    EXPECT_FALSE(image.mBits);
}

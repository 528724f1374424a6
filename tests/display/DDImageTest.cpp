#include <gmock/gmock.h>

#include <cmath>
#include <thread>

#include "framework/display/Graphics.h"
#include "platform/system/ResultCodes.h"
#include "tests/display/DisplayTest.h"
#include "tests/display/Renderer.h"

using namespace Lumo;
using testing::_;
using testing::ElementsAre;
using testing::NiceMock;

namespace {

constexpr platform::PixelFormat cReversed{32, 0xFF, 0xFF00, 0xFF0000}, cFormat4444{16, 0xF00, 0xF0, 0xF};

class DDImageTest : public DisplayTest {
protected:
    void Fill(const Color& color) { Screen().FillRect(Rect(0, 0, 64, 48), color, DrawNormal); }
};

TEST_F(DDImageTest, FillsAsEachLayoutRounds) {
    const struct {
        platform::PixelFormat format;
        Color ground, color;
        int mode;
        uint32_t expected;
    } cases[] = {
        {{}, Color::Black, Color::White, DrawNormal, 0xFEFEFE},
        {platform::cFormat565, Color::Black, Color::White, DrawNormal, 0xFFFF},
        {platform::cFormat565, Color(90, 120, 200), Color(255, 255, 255, 0), DrawNormal, 0x5BB8},
        {platform::cFormat565, Color(90, 120, 200), Color::White, DrawAdditive, 0xFFFF},
        {{}, Color(100, 50, 200), Color(200, 100, 100, 128), DrawAdditive, 0xC763F9},
        {{}, Color(100, 50, 200), Color(300, -5, 100), DrawNormal, 0xFE0063},
        {cReversed, Color::Black, Color(255, 0, 0), DrawNormal, 0xFE},
    };
    for (const auto& one : cases) {
        Open(one.format);
        Fill(one.ground);
        Screen().FillRect(Rect(1, 1, 2, 1), one.color, one.mode);
        EXPECT_EQ(At(2, 1), one.expected) << "format " << one.format.green;
        EXPECT_EQ(At(3, 1), At(0, 0));
    }
}

TEST_F(DDImageTest, DrawsLines) {
    Open();
    const auto count = [this] {
        int drawn = 0;
        for (int y = 0; y < 48; ++y)
            for (int x = 0; x < 64; ++x) drawn += At(x, y) != 0;
        return drawn;
    };
    Screen().DrawLine(0, 0, 3, 3, Color::White, DrawNormal);
    EXPECT_EQ(count(), 4);
    EXPECT_EQ(At(3, 3), 0xFEFEFEu);
    Fill(Color::Black);
    Screen().DrawLine(3.7, 5.5, 10.2, 5.5, Color::White, DrawNormal);
    EXPECT_EQ(count(), 8);
    Fill(Color::Black);
    for (int angle = 0; angle < 360; angle += 7) {  // soft lines reach beyond their ends, but not out of the picture
        const double x = 32 + 31.9 * std::cos(angle), y = 24 + 23.9 * std::sin(angle);
        Screen().DrawLineAA(32.3, 24.2, x, y, Color(255, 255, 255, 200), DrawNormal);
        Screen().DrawLineAA(x, 47.9, 63.9, y, Color(255, 255, 255, 200), DrawNormal);
        Screen().DrawLine(32.3, 24.2, x, y, Color(1, 2, 3), DrawAdditive);
    }
    EXPECT_GT(count(), 400);
}

TEST_F(DDImageTest, KeepsTransparentPixelsInASurface) {
    // The first transparent pixel is as green as an opaque one.
    const std::vector<uint32_t> pixels{0x0000FF00, 0xFF00FF00, 0xFFFF0000, 0x00000000};
    for (const platform::PixelFormat& format : {platform::PixelFormat(), platform::cFormat565}) {
        Open(format);
        auto picture = Picture(4, 1, pixels);
        ASSERT_TRUE(picture->GenerateDDSurface());
        Fill(Color(0, 0, 255));
        const uint32_t blue = At(0, 0);
        Screen().Blt(picture.Get(), 0, 0, Rect(0, 0, 4, 1), Color::White, DrawNormal);
        EXPECT_EQ(At(0, 0), blue);
        EXPECT_NE(At(1, 0), blue);
        EXPECT_EQ(At(3, 0), blue);

        picture->PurgeBits();  // the surface alone holds the picture now
        EXPECT_EQ(picture->mBits, nullptr);
        app.DeleteNativeImageData();
        EXPECT_EQ(picture->mSurface, nullptr);
        EXPECT_EQ(picture->GetBits()[0], 0u);
        EXPECT_EQ(picture->GetBits()[1] & 0xFFF8FCF8, 0xFF00FC00);
        app.ReInitImages();
        EXPECT_NE(picture->mSurface, nullptr);
    }
}

TEST_F(DDImageTest, SoftPicturesStayInMemory) {
    Open();
    auto soft = Picture(2, 1, {0x80FFFFFF, 0xFF000000});
    EXPECT_FALSE(soft->GenerateDDSurface());
    soft->BltMirror(soft.Get(), 0, 0, Rect(0, 0, 2, 1), Color::White, DrawNormal);
    EXPECT_EQ(soft->GetBits()[0], 0x80FFFFFFu);

    platform::FailDisplayCall("CreateSurface", platform::E_OUTOFMEMORY);
    auto solid = Picture(1, 1, {0xFF123456});
    solid->FillRect(Rect(0, 0, 1, 1), Color::White, DrawNormal);
    platform::FailDisplayCall("CreateSurface", 0);
    EXPECT_EQ(solid->GetBits()[0], 0xFF123456);
}

TEST_F(DDImageTest, DrawsOntoPlainPictures) {
    Open(platform::cFormat565);
    auto picture = Picture(2, 1, {0xFF000000, 0xFF000000});
    picture->FillRect(Rect(0, 0, 1, 1), Color::White, DrawNormal);
    EXPECT_EQ(picture->GetBits()[0], 0xFFF8FCF8);
    EXPECT_EQ(picture->GetBits()[1], 0xFF000000);
}

TEST_F(DDImageTest, CopiesPartsAndMirrors) {
    Open();
    auto picture = Picture(3, 2, {0xFF00000A, 0xFF00000B, 0xFF00000C, 0xFF00000D, 0xFF00000E, 0xFF00000F});
    const Rect top(0, 0, 3, 1);
    Screen().BltMirror(picture.Get(), 10, 0, top, Color::White, DrawNormal);
    EXPECT_THAT(Row(9, 0, 5), ElementsAre(0, 0xC, 0xB, 0xA, 0));
    Screen().Blt(picture.Get(), 1, 1, Rect(1, 0, 2, 2), Color::White, DrawNormal);
    EXPECT_THAT(Row(0, 2, 4), ElementsAre(0, 0xE, 0xF, 0));
    Screen().Blt(picture.Get(), 20, 0, Rect(-1, -1, 6, 4), Color::White, DrawAdditive);  // more than there is
    EXPECT_THAT(Row(20, 1, 5), ElementsAre(0, 0xA, 0xB, 0xC, 0));
}

TEST_F(DDImageTest, LeavesOutWhatLiesOutside) {
    Open();
    const std::vector<uint32_t> pixels{0xFF000001, 0xFF000002, 0xFF000003, 0xFF000004};
    auto inSurface = Picture(4, 1, pixels), inMemory = Picture(4, 1, pixels);
    inSurface->GenerateDDSurface();
    const Rect all(-1, 0, 6, 1), tall(-1, -40, 6, 200);
    for (DDImage* picture : {inSurface.Get(), inMemory.Get()}) {
        Fill(Color::Black);
        Screen().Blt(picture, -3, 0, all, Color::White, DrawNormal);
        Screen().Blt(picture, 61, 0, all, Color::White, DrawNormal);
        Screen().BltMirror(picture, -3, 1, all, Color::White, DrawNormal);
        Screen().BltMirror(picture, 61, 1, all, Color::White, DrawAdditive);
        Screen().Blt(picture, 30, -60, tall, Color::White, DrawNormal);
        Screen().StretchBlt(picture, Rect(-3, 2, 6, 1), all, Rect(-9, -9, 99, 99), Color::White, DrawNormal, true);
        EXPECT_THAT(Row(0, 0, 3), ElementsAre(3, 4, 0));
        EXPECT_THAT(Row(60, 0, 4), ElementsAre(0, 0, 1, 2));
        EXPECT_THAT(Row(0, 1, 3), ElementsAre(2, 1, 0));
        EXPECT_THAT(Row(60, 1, 4), ElementsAre(0, 0, 4, 3));
        EXPECT_THAT(Row(0, 2, 3), ElementsAre(3, 4, 0));
        Screen().StretchBltMirror(picture, Rect(10, 2, 6, 1), all, Rect(0, 0, 64, 48), Color::White, DrawNormal, true);
        EXPECT_THAT(Row(10, 2, 6), ElementsAre(0, 4, 3, 2, 1, 0));
        for (int mode : {DrawNormal, DrawAdditive})
            Screen().FillRect(Rect(-70, -70, 400, 400), Color(10, 20, 30), mode);
        EXPECT_EQ(At(63, 47), 0x13273Bu);
    }
}

TEST_F(DDImageTest, StretchesToTheNearestTexel) {
    Open();
    auto picture = MakeRef<MemoryImage>(&app);
    const uint32_t pixels[] = {0xFF000001, 0xFF000002};
    picture->SetBits(pixels, 2, 1);
    const Rect all(0, 0, 64, 48), source(0, 0, 2, 1);
    Screen().StretchBlt(picture.Get(), Rect(0, 0, 5, 1), source, all, Color::White, DrawNormal, true);
    EXPECT_THAT(Row(0, 0, 6), ElementsAre(1, 1, 1, 2, 2, 0));
    Screen().StretchBltMirror(picture.Get(), Rect(0, 1, 5, 1), source, all, Color::White, DrawNormal, true);
    EXPECT_THAT(Row(0, 1, 6), ElementsAre(2, 2, 1, 1, 1, 0));
    Screen().StretchBltMirror(picture.Get(), Rect(0, 2, 4, 1), source, Rect(0, 0, 2, 48), Color::White, DrawNormal,
                              true);
    EXPECT_THAT(Row(0, 2, 3), ElementsAre(2, 2, 0));
    for (bool fast : {true, false}) {  // an empty target or source draws nothing
        Screen().StretchBlt(picture.Get(), Rect(0, 3, 0, 5), source, all, Color::White, DrawNormal, fast);
        Screen().StretchBlt(picture.Get(), Rect(5, 5, 3, 3), Rect(0, 0, 0, 1), all, Color::White, DrawNormal, fast);
    }
    EXPECT_EQ(At(0, 3), 0u);
    EXPECT_EQ(At(5, 5), 0u);
}

TEST_F(DDImageTest, StretchesWhateverHoldsThePictures) {
    Open();
    const Rect pixel(0, 0, 1, 1), both(0, 0, 2, 1);
    auto soft = Picture(2, 1, {0x80FFFFFF, 0x80FFFFFF});  // never in a surface
    soft->StretchBlt(Picture(1, 1, {0xFF123456}).Get(), both, pixel, both, Color::White, DrawNormal, true);
    EXPECT_EQ(soft->GetBits()[1] >> 24, 0xFFu);

    auto purged = Picture(1, 1, {0xFF123456});
    purged->PurgeBits();
    ASSERT_EQ(purged->mBits, nullptr);
    Screen().StretchBlt(purged.Get(), both, pixel, both, Color::White, DrawNormal, true);
    EXPECT_EQ(At(1, 0), 0x123456u);
}

TEST_F(DDImageTest, TurnedPicturesLoseTheirOuterTexels) {
    const struct {
        platform::PixelFormat format;
        uint32_t onBlack, onWhite;
    } cases[] = {{{}, 0xFDFDFD, 0xFDFDFD}, {platform::cFormat565, 0xFFFF, 0xFFFF}};
    for (const auto& one : cases) {
        Open(one.format);
        auto white = Picture(6, 5, std::vector<uint32_t>(30, 0xFFFFFFFF));
        Screen().BltRotated(white.Get(), 10, 10, Rect(0, 0, 6, 5), Rect(0, 0, 64, 48), Color::White, DrawNormal, 0, 0,
                            0);
        EXPECT_THAT(Row(10, 10, 6), ElementsAre(0, one.onBlack, one.onBlack, one.onBlack, one.onBlack, 0));
        EXPECT_EQ(At(12, 13), one.onBlack);
        EXPECT_EQ(At(12, 14), 0u);
    }
}

TEST_F(DDImageTest, AtWholePositionsEveryRoadDrawsTheWholePicture) {
    enum Road { Memory, Surface, Accelerated };
    for (const Road road : {Memory, Surface, Accelerated}) {
        Display().mIs3D = road == Accelerated;
        Open();
        auto white = Picture(6, 5, std::vector<uint32_t>(30, 0xFFFFFFFF));
        auto memory = MakeRef<MemoryImage>(&app);
        memory->Create(64, 48);
        Graphics graphics(road == Memory ? memory.Get() : &Screen());
        graphics.DrawImageF(white.Get(), 10, 10);
        graphics.ClipRect(30, 20, 20, 20);
        graphics.DrawImageF(white.Get(), 28, 19);
        if (road == Accelerated) Display().mD3DInterface->Flush();
        for (int y = 0; y < 48; ++y)
            for (int x = 0; x < 64; ++x) {
                const uint32_t pixel = road == Memory ? memory->GetBits()[y * 64 + x] : At(x, y);
                const bool isInside = Rect(10, 10, 6, 5).Contains(x, y) || Rect(30, 20, 4, 4).Contains(x, y);
                ASSERT_NEAR(pixel & 255, isInside ? 255 : 0, 2) << "road " << road << " at " << x << ", " << y;
            }
    }
}

TEST_F(DDImageTest, FadedBlackStaysBlackOnSixteenBits) {
    for (const auto& format : {platform::cFormat565, platform::cFormat555}) {
        Open(format);
        auto black = Picture(1, 1, {0xFF000000});
        for (const Color& tint : {Color(128, 128, 128), Color(255, 255, 255, 128)})
            Screen().Blt(black.Get(), 0, 0, Rect(0, 0, 1, 1), tint, DrawNormal);
        EXPECT_EQ(At(0, 0), 0u);
    }
}

TEST_F(DDImageTest, AFilteredStretchWeakensAPictureOnlyOnce) {
    Open();
    Fill(Color::White);
    auto veil = Picture(2, 2, std::vector<uint32_t>(4, 0x80FFFFFF));
    Screen().StretchBlt(veil.Get(), Rect(0, 0, 8, 8), Rect(0, 0, 2, 2), Rect(0, 0, 64, 48), Color::White, DrawNormal,
                        false);
    EXPECT_GE(At(4, 4), 0xFCFCFCu) << std::hex << At(4, 4);
}

// One scene in every layout looks as it does in memory, except for the rounding of each layer.
TEST_F(DDImageTest, EveryLayoutShowsTheSameScene) {
    std::vector<uint32_t> soft, solid;
    for (int i = 0; i < 400; ++i) {
        const int x = i % 20, y = i / 20;
        soft.push_back(uint32_t(x * 13) << 24 | uint32_t(y * 12) << 16 | uint32_t(255 - x * 12) << 8 | 0x40);
        solid.push_back(0xFF000000 | uint32_t(x * 12) << 16 | uint32_t(y * 12) << 8 | 0xC0);
    }
    const auto draw = [&](Image& target) {
        const Rect all(0, 0, 64, 48), whole(0, 0, 20, 20);
        const Color tints[] = {Color::White, Color(200, 200, 200, 150), Color(255, 120, 30, 220)};
        target.FillRect(all, Color(40, 90, 130), DrawNormal);
        auto softImage = Picture(20, 20, soft), solidImage = Picture(20, 20, solid), few = Picture(20, 20, solid);
        few->FillRect(Rect(0, 0, 20, 20), Color(200, 30, 90), DrawNormal);
        few->Palletize();
        int x = 0;
        for (const Color& tint : tints) {
            for (int mode : {DrawNormal, DrawAdditive}) {
                target.Blt(softImage.Get(), x, 0, whole, tint, mode);
                target.Blt(solidImage.Get(), x + 3, 10, Rect(3, 3, 8, 8), tint, mode);
                target.Blt(few.Get(), x + 5, 17, Rect(3, 3, 8, 3), tint, mode);
                target.BltRotated(softImage.Get(), float(x), 24, whole, all, tint, mode, 0.5, 10, 10);
                target.StretchBlt(solidImage.Get(), Rect(x, 28, 9, 12), whole, all, tint, mode, true);
                x += 7;
            }
        }
        target.FillRect(Rect(5, 5, 50, 4), Color(255, 255, 255, 60), DrawNormal);
        target.DrawLine(1, 1, 60, 40, Color(255, 0, 0, 128), DrawNormal);
    };
    Open();
    auto expected = MakeRef<MemoryImage>(&app);
    expected->Create(64, 48);
    expected->SetImageMode(false, false);
    draw(*expected);

    const struct {
        platform::PixelFormat format;
        int difference;  // of any channel of any pixel
    } cases[] = {{{}, 25}, {cReversed, 25}, {platform::cFormat565, 42}, {platform::cFormat555, 42}, {cFormat4444, 80}};
    for (const auto& one : cases) {
        Open(one.format);
        draw(Screen());
        const uint32_t* pixels = Screen().GetBits();
        const uint32_t* wanted = expected->GetBits();
        int largest = 0;
        for (int i = 0; i < 64 * 48; ++i)
            for (int shift : {0, 8, 16})
                largest = std::max(largest, std::abs(int(pixels[i] >> shift & 255) - int(wanted[i] >> shift & 255)));
        EXPECT_LE(largest, one.difference) << one.format.bits << " bits, green " << one.format.green;
    }
}

TEST_F(DDImageTest, LeavesTheScreenToTheRenderer) {
    auto owned = std::make_unique<NiceMock<Renderer>>();
    Renderer& renderer = *owned;
    ON_CALL(renderer, InitFromDDInterface).WillByDefault(testing::Return(true));
    Display().mD3DInterface = std::move(owned);
    Display().mIs3D = true;
    Open();
    auto picture = Picture(2, 2, std::vector<uint32_t>(4, 0xFF102030));
    const Rect whole(0, 0, 2, 2), all(0, 0, 64, 48);

    EXPECT_TRUE(Screen().Is3DDrawSurface());
    EXPECT_FALSE(picture->Is3DDrawSurface());
    EXPECT_FALSE(Screen().LockSurface());
    EXPECT_CALL(renderer, Blt(picture.Get(), 3, 4, whole, Color::White, DrawNormal, false));
    Screen().Blt(picture.Get(), 3, 4, whole, Color::White, DrawNormal);
    EXPECT_CALL(renderer, Blt(picture.Get(), 3.5f, 4, whole, _, _, true));
    Screen().BltF(picture.Get(), 3.5f, 4, whole, all, Color::White, DrawNormal);
    EXPECT_CALL(renderer, BltClipF);
    Screen().BltF(picture.Get(), 63.5f, 4, whole, all, Color::White, DrawNormal);

    // A picture in a surface is copied, after everything that was drawn before it.
    picture->GenerateDDSurface();
    EXPECT_CALL(renderer, Flush).WillOnce([&] { EXPECT_EQ(At(3, 4), 0u); });
    Screen().Blt(picture.Get(), 3, 4, whole, Color::White, DrawNormal);
    EXPECT_EQ(At(3, 4), 0x102030u);
    EXPECT_CALL(renderer, Blt(picture.Get(), _, _, _, _, DrawAdditive, _));
    Screen().Blt(picture.Get(), 3, 4, whole, Color::White, DrawAdditive);
}

using DDImageThreadTest = DDImageTest;

TEST_F(DDImageThreadTest, PicturesComeAndGoWhileTheDisplayChanges) {
    Open();
    for (int round = 0; round < 20; ++round) {
        std::vector<Ref<DDImage>> pictures;
        for (int i = 0; i < 50; ++i) pictures.push_back(Picture(2, 1, {0xFF102030, 0xFF405060}));
        for (const auto& picture : pictures) picture->GenerateDDSurface();
        std::thread other([this, gone = std::move(pictures)]() mutable {
            for (Ref<DDImage>& picture : gone) picture = MakeRef<DDImage>(&Display());
            gone.clear();
        });
        app.DeleteNativeImageData();
        app.ReInitImages();
        other.join();
    }
}

}

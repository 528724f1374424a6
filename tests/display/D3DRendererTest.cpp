#include "framework/display/accelerated/D3DRenderer.h"

#include <cmath>
#include <thread>

#include "framework/display/accelerated/TexturePixels.h"
#include "framework/raster/SpanRoutine.h"
#include "platform/system/ResultCodes.h"
#include "tests/TempFolder.h"
#include "tests/display/DisplayTest.h"

using namespace Lumo;

namespace {

constexpr Color cHalfRed(255, 0, 0, 128);

class D3DRendererTest : public DisplayTest {
protected:
    D3DRendererTest() {
        Display().mIs3D = true;
        Open();
    }
    ~D3DRendererTest() override { platform::DescribeTriangleDevices({}, {platform::cFormat8888}); }

    D3DInterface& Renderer() { return *Display().mD3DInterface; }
    uint32_t Drawn(int x, int y) {
        Renderer().Flush();
        return At(x, y);
    }
    Ref<DDImage> Plain(int width, int height, uint32_t color) {
        return Picture(width, height, std::vector<uint32_t>(size_t(width * height), color));
    }
    // Every pixel shows its own place.
    Ref<DDImage> Chart(int width, int height) {
        std::vector<uint32_t> pixels;
        for (int i = 0; i < width * height; ++i) pixels.push_back(ChartColor(i % width, i / width));
        return Picture(width, height, pixels);
    }
    static uint32_t ChartColor(int x, int y) { return 0xFF000000 | uint32_t(x) << 12 | uint32_t(y); }

    static constexpr Rect cScreen{0, 0, 64, 48};
    TempFolder folder;  // failures are noted in the settings
};

TEST_F(D3DRendererTest, ATriangleWithoutATexturePlaceIsLeftOut) {
    auto wide = Plain(1025, 2, 0xFFFFFFFF);
    const TriVertex triangle[1][3] = {{{0, 0, NAN, 0, 0}, {9, 0, 1, 0, 0}, {0, 9, 0, 1, 0}}};
    Renderer().DrawTrianglesTex(triangle, 1, cScreen, Color::White, DrawNormal, wide.Get(), 0, 0, false);
    EXPECT_EQ(Drawn(2, 2), 0u);
}

TEST_F(D3DRendererTest, KeepsTheOrderOfDrawings) {
    auto grey = Plain(8, 8, 0xFF404040);
    const Rect whole(0, 0, 8, 8);
    Renderer().Blt(grey.Get(), 0, 0, whole, Color::White, DrawNormal, false);
    Renderer().Blt(grey.Get(), 0, 0, whole, Color::White, DrawAdditive, false);
    Renderer().FillRect(Rect(0, 0, 4, 8), cHalfRed, DrawNormal);
    Renderer().DrawLine(Color(0, 255, 0), DrawNormal, 0, 2, 7, 2);
    EXPECT_EQ(Drawn(6, 0), 0x808080u);
    EXPECT_EQ(Drawn(0, 0), 0xC04040u);
    EXPECT_EQ(Drawn(1, 2), 0x00FF00u);
}

TEST_F(D3DRendererTest, DrawsMoreThanOneBatch) {
    for (int i = 0; i < 2000; ++i) Renderer().FillRect(Rect(i % 64, i / 64, 1, 1), Color(1, 2, 3), DrawAdditive);
    std::vector<Point> polygon;
    for (int i = 0; i < 3000; ++i) polygon.push_back({i < 1500 ? 0 : 10, i < 1500 ? 47 - i % 2 : 47});
    Renderer().FillPoly(polygon.data(), int(polygon.size()), nullptr, Color::White, DrawNormal, 0, 0);
    Renderer().EndScene();
    for (int i = 0; i < 2000; ++i) ASSERT_EQ(At(i % 64, i / 64), 0x010203u) << i;
}

TEST_F(D3DRendererTest, DrawsNothingWhenItMustNot) {
    app.sizeMinimized = true;
    Renderer().FillRect(cScreen, Color::White, DrawNormal);
    app.sizeMinimized = false;
    EXPECT_EQ(Drawn(1, 1), 0u);
    platform::FailDisplayCall("SetRenderTarget", platform::DDERR_SURFACELOST);
    Renderer().FillRect(cScreen, Color::White, DrawNormal);
    platform::FailDisplayCall("SetRenderTarget", 0);
    EXPECT_EQ(Drawn(1, 1), 0u);
    EXPECT_TRUE(gD3DRenderTargetFailed);
    Renderer().FillRect(cScreen, Color(255, 255, 255, 0), DrawNormal);
    EXPECT_EQ(Drawn(1, 1), 0u);
    EXPECT_FALSE(gD3DRenderTargetFailed);

    platform::FailDisplayCall("SetTexture", platform::DDERR_GENERIC);
    auto picture = Plain(2, 2, ~0u);
    Renderer().Blt(picture.Get(), 0, 0, Rect(0, 0, 2, 2), Color::White, DrawNormal, false);
    platform::FailDisplayCall("SetTexture", 0);
    EXPECT_FALSE(Display().Redraw()) << "the next present gives 3D up";
    EXPECT_FALSE(Display().mIs3D);
    gD3DLastError.clear();
}

TEST_F(D3DRendererTest, CutsLargePicturesIntoTiles) {
    auto chart = Chart(1500, 1060);
    const Point places[] = {{1010, 0}, {0, 1000}, {1000, 1010}, {1440, 985}, {5, 6}};
    for (const Point& place : places) {
        Renderer().Blt(chart.Get(), 0, 0, Rect(place.x, place.y, 60, 45), Color::White, DrawNormal, true);
        for (const Point& pixel : {Point{0, 0}, Point{13, 13}, Point{14, 14}, Point{24, 24}, Point{59, 44}})
            EXPECT_EQ(Drawn(pixel.x, pixel.y), ChartColor(place.x + pixel.x, place.y + pixel.y) & 0xFFFFFF)
                << place.x << ", " << pixel.x;
    }
    // The same part as two triangles.
    const float left = -1000, top = -1000, right = 500, bottom = 60;
    const TriVertex triangles[2][3] = {{{left, top, 0, 0, 0}, {right, top, 1, 0, 0}, {left, bottom, 0, 1, 0}},
                                       {{right, top, 1, 0, 0}, {left, bottom, 0, 1, 0}, {right, bottom, 1, 1, 0}}};
    const Rect clip(10, 10, 40, 10);
    Renderer().FillRect(cScreen, Color::Black, DrawNormal);
    Renderer().DrawTrianglesTex(triangles, 2, clip, Color::White, DrawNormal, chart.Get(), 0, 0, false);
    for (int i = 0; i < 64 * 48; ++i) {
        const int x = i % 64, y = i / 64;
        const bool inside = x >= 10 && x < 50 && y >= 10 && y < 20;
        ASSERT_EQ(Drawn(x, y), inside ? ChartColor(1000 + x, 1000 + y) & 0xFFFFFF : 0) << x << ", " << y;
    }
}

TEST_F(D3DRendererTest, FindsTheBestTextureSizes) {
    const TextureLimits usual{1, 1, 1024, 1024, 65536}, narrow{1, 1, 256, 256, 2}, coarse{64, 64, 64, 64, 1};
    const struct {
        const TextureLimits& limits;
        int width, height, bestWidth, bestHeight;
    } cases[] = {{usual, 800, 600, 1024, 1024}, {usual, 1500, 300, 1024, 512}, {usual, 64, 1, 64, 1},
                 {narrow, 100, 10, 128, 64},    {narrow, 3, 300, 128, 256},    {coarse, 5, 900, 64, 64}};
    for (const auto& one : cases) {
        int width = one.width, height = one.height;
        one.limits.GetBestTextureDimensions(width, height);
        EXPECT_EQ(std::pair(width, height), std::pair(one.bestWidth, one.bestHeight))
            << one.width << " x " << one.height;
    }
}

TEST_F(D3DRendererTest, ShowsThePixelsOfTheirTime) {
    InitSpanRoutineTable();
    auto picture = Plain(4, 4, 0xFF0000FF);
    const Rect whole(0, 0, 4, 4);
    Renderer().Blt(picture.Get(), 0, 0, whole, Color::White, DrawNormal, false);
    picture->GetBits()[0] = 0xFFFF0000;
    picture->BitsChanged();
    Renderer().Blt(picture.Get(), 10, 0, whole, Color::White, DrawNormal, false);
    picture->BltMatrix(Plain(4, 4, 0xFF00FFFF).Get(), 2, 2, Matrix3(), whole, Color::White, DrawNormal, whole, false);
    Renderer().Blt(picture.Get(), 30, 0, whole, Color::White, DrawNormal, false);
    picture->Create(2, 2);
    Renderer().Blt(picture.Get(), 10, 0, whole, Color::White, DrawNormal, false);
    // A picture may be deleted while its triangles wait.
    auto passing = Plain(4, 4, 0xFF00FF00);
    Renderer().Blt(passing.Get(), 20, 0, whole, Color::White, DrawNormal, false);
    passing = nullptr;
    EXPECT_EQ(Drawn(0, 0), 0x0000FFu);
    EXPECT_EQ(Drawn(10, 0), 0xFF0000u);
    EXPECT_EQ(Drawn(20, 0), 0x00FF00u);
    EXPECT_EQ(Drawn(30, 0), 0x00FFFFu);
}

TEST_F(D3DRendererTest, KeepsAndReturnsPurgedPixels) {
    const struct {
        std::vector<platform::PixelFormat> formats;
        bool palette;
        uint32_t flags;
        uint32_t lost;  // bits that the format drops
    } cases[] = {{{platform::cFormat8888}, false, 0, 0},
                 {{platform::cFormat8888, platform::cFormatPalette}, true, 0, 0},
                 {{platform::cFormat8888, platform::cFormat4444}, false, 4, 0x0F0F0F},
                 {{platform::cFormat4444}, false, 0, 0x0F0F0F},
                 {{platform::cFormat8888, platform::cFormat565}, false, 0, 0x070307}};
    platform::TriangleDeviceDescription description;
    description.alphaPalettes = true;
    for (const auto& one : cases) {
        platform::DescribeTriangleDevices(description, one.formats);
        Open();
        const bool opaque = one.lost == 0x070307;
        std::vector<uint32_t> pixels;
        for (uint32_t i = 0; i < 30; ++i) pixels.push_back((opaque ? 255 : i % 16 * 17) << 24 | i * 0x050709);
        auto picture = Picture(6, 5, pixels);
        picture->mTextureFlags = one.flags;
        EXPECT_EQ(one.palette && picture->Palletize(), one.palette);
        picture->PurgeBits();
        Renderer().Blt(picture.Get(), 0, 0, Rect(0, 0, 6, 5), Color::White, DrawNormal, false);
        EXPECT_FALSE(picture->mBits || picture->mPalette);
        const uint32_t* kept = picture->GetBits();
        for (size_t i = 0; i < pixels.size(); ++i)
            ASSERT_EQ(kept[i], pixels[i] & ~one.lost) << i << ", " << one.formats.size() << one.flags;
    }
    // A picture that no texture holds keeps its pixels.
    for (const char* operation : {"CreateTexture", "Lock"}) {
        auto picture = Plain(3, 3, 0xFF123456);
        picture->PurgeBits();
        platform::FailDisplayCall(operation, platform::DDERR_OUTOFVIDEOMEMORY);
        Renderer().Blt(picture.Get(), 0, 0, Rect(0, 0, 3, 3), Color::White, DrawNormal, false);
        platform::FailDisplayCall(operation, 0);
        EXPECT_EQ(picture->GetBits()[8], 0xFF123456) << operation;
    }
    gD3DLastError.clear();
}

TEST_F(D3DRendererTest, TakesNothingFromOutsideThePicture) {
    auto picture = Plain(4, 4, 0xFFFFFFFF), empty = MakeRef<DDImage>(&Display());
    const struct {
        Rect source, seen;
    } cases[] = {{{-2, -3, 5, 6}, {22, 23, 3, 3}},
                 {{2, 1, 50, 60}, {20, 20, 2, 3}},
                 {{9, 9, 5, 5}, {}},
                 {{0, 0, 0, 5}, {}},
                 {{0, 0, -5, 5}, {}}};
    for (const auto& one : cases) {
        Renderer().FillRect(cScreen, Color::Black, DrawNormal);
        Renderer().Blt(picture.Get(), 20, 20, one.source, Color::White, DrawNormal, false);
        Renderer().Blt(empty.Get(), 20, 20, one.source, Color::White, DrawNormal, false);
        for (int i = 0; i < 64 * 48; ++i) {
            const int x = i % 64, y = i / 64;
            const bool inside = x >= one.seen.x && x < one.seen.x + one.seen.width && y >= one.seen.y &&
                                y < one.seen.y + one.seen.height;
            ASSERT_EQ(Drawn(x, y), inside ? 0xFFFFFFu : 0u) << x << ", " << y;
        }
    }
}

TEST_F(D3DRendererTest, MovesPicturesIntoPlace) {
    auto chart = Chart(40, 40);
    const Rect part(10, 10, 8, 6);
    const auto expectCorners = [&](const char* what, uint32_t topLeft, uint32_t topRight, uint32_t bottomLeft) {
        EXPECT_EQ(Drawn(20, 20), topLeft & 0xFFFFFF) << what;
        EXPECT_EQ(Drawn(27, 20), topRight & 0xFFFFFF) << what;
        EXPECT_EQ(Drawn(20, 25), bottomLeft & 0xFFFFFF) << what;
        EXPECT_EQ(Drawn(28, 20), 0u) << what;
        EXPECT_EQ(Drawn(20, 26), 0u) << what;
        Renderer().FillRect(cScreen, Color::Black, DrawNormal);
    };
    Renderer().BltMirror(chart.Get(), 20, 20, part, Color::White, DrawNormal);
    expectCorners("mirrored", ChartColor(17, 10), ChartColor(10, 10), ChartColor(17, 15));
    Renderer().StretchBlt(chart.Get(), Rect(20, 20, 8, 6), Rect(10, 10, 16, 12), cScreen, Color::White, DrawNormal,
                          true, false);
    expectCorners("shrunk", ChartColor(11, 11), ChartColor(25, 11), ChartColor(11, 21));
    Renderer().StretchBlt(chart.Get(), Rect(20, 20, 8, 6), part, cScreen, Color::White, DrawNormal, false, true);
    expectCorners("mirrored, same size", ChartColor(17, 10), ChartColor(10, 10), ChartColor(17, 15));
    Renderer().BltRotated(chart.Get(), 20, 20, cScreen, Color::White, DrawNormal, 4, 3, part, 3.14159265358979);
    expectCorners("turned by half", ChartColor(17, 15), ChartColor(10, 15), ChartColor(17, 10));
    Renderer().BltTransformed(chart.Get(), nullptr, Color::White, DrawNormal, part, Matrix3(), false, 24, 23, true);
    expectCorners("centred", ChartColor(10, 10), ChartColor(17, 10), ChartColor(10, 15));
    const Rect clip(0, 0, 28, 26);
    Renderer().BltClipF(chart.Get(), 20, 20, Rect(10, 10, 20, 20), &clip, Color::White, DrawNormal);
    expectCorners("clipped", ChartColor(10, 10), ChartColor(17, 10), ChartColor(10, 15));
}

using D3DRendererThreadTest = D3DRendererTest;

TEST_F(D3DRendererThreadTest, PicturesMayGoOnAnotherThread) {
    const Rect whole(0, 0, 4, 4);
    std::thread other;
    for (int round = 0; round < 20; ++round) {
        std::vector<Ref<DDImage>> pictures;
        for (int i = 0; i < 20; ++i) pictures.push_back(Plain(4, 4, 0xFF000000 | uint32_t(round)));
        for (auto& picture : pictures) Renderer().Blt(picture.Get(), 0, 0, whole, Color::White, DrawNormal, false);
        if (other.joinable()) other.join();
        other = std::thread([gone = std::move(pictures)]() mutable { gone.clear(); });
        EXPECT_EQ(Drawn(0, 0), uint32_t(round));
    }
    other.join();
}

}

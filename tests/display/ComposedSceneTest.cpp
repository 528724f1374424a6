// One picture with everything that the game draws, made once with surfaces and once with triangles, and compared with
// the pictures kept in this folder. KEEP_SCENES=1 replaces those with what is drawn now.
#include <cmath>
#include <cstdlib>

#include "framework/display/Graphics.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/raster/SpanRoutine.h"
#include "tests/display/DisplayTest.h"

using namespace Lumo;

namespace {

constexpr int cWidth = 320, cHeight = 240;
constexpr Rect cPlain(0, 0, 320, 80);  // unscaled pictures in their own colours

class ComposedSceneTest : public DisplayTest {
protected:
    ComposedSceneTest() {
        InitSpanRoutineTable();
        app.width = cWidth;
        app.height = cHeight;
        app.ddInterface = std::make_unique<DDInterface>(&app);
    }

    std::unique_ptr<ImageLib::Image> Draw(bool is3D) {
        Display().mIs3D = is3D;
        Open();
        Graphics graphics(&Screen());
        DrawPlain(graphics);
        DrawTinted(graphics);
        DrawMoved(graphics);
        Display().Redraw();
        auto picture = ImageLib::Image::Create(cWidth, cHeight);
        for (int i = 0; i < cWidth * cHeight; ++i) picture->mBits[size_t(i)] = 0xFF000000 | At(i % cWidth, i / cWidth);
        return picture;
    }

    // A soft ball on clear ground, and an opaque picture of fine squares.
    Ref<DDImage> Ball(int size, uint32_t color) {
        std::vector<uint32_t> pixels;
        for (int i = 0; i < size * size; ++i) {
            const double x = 2.0 * (i % size) / (size - 1) - 1, y = 2.0 * (i / size) / (size - 1) - 1;
            const double nearness = std::clamp(1.2 - std::sqrt(x * x + y * y), 0.0, 1.0);
            pixels.push_back(uint32_t(std::min(nearness * 510, 255.0)) << 24 | color);
        }
        return Picture(size, size, pixels);
    }
    Ref<DDImage> Ground() {
        std::vector<uint32_t> pixels;
        for (int i = 0; i < cWidth * cHeight; ++i) {
            const int x = i % cWidth, y = i / cWidth;
            pixels.push_back(0xFF000000 | uint32_t(x * 255 / cWidth) << 16 | uint32_t(y) << 8 |
                             (((x ^ y) & 8) ? 0x60u : 0x90u));
        }
        return Picture(cWidth, cHeight, pixels);
    }

    void DrawPlain(Graphics& graphics) {
        graphics.DrawImage(Ground().Get(), 0, 0);
        auto ball = Ball(64, 0xFFE080);
        for (int i = 0; i < 6; ++i) graphics.DrawImage(ball.Get(), 4 + 48 * i, 4 + 2 * i);
        graphics.DrawImage(ball.Get(), 290, 10, Rect(0, 0, 32, 64));
    }
    void DrawTinted(Graphics& graphics) {
        auto ball = Ball(48, 0xFFFFFF);
        graphics.SetColorizeImages(true);
        for (int i = 0; i < 6; ++i) {
            graphics.SetDrawMode(i % 2 ? DrawAdditive : DrawNormal);
            graphics.SetColor(Color(255 - 40 * i, 60 * i % 256, 128, 255 - 30 * i));
            graphics.DrawImage(ball.Get(), 4 + 52 * i, 86);
        }
        graphics.SetColorizeImages(false);
        graphics.SetDrawMode(DrawNormal);
        graphics.SetColor(Color(20, 40, 200, 128));
        graphics.FillRect(0, 140, 100, 12);
        graphics.SetColor(Color(255, 255, 0));
        graphics.DrawRect(110, 140, 60, 12);
        graphics.DrawLine(180, 140, 230, 151);
        graphics.DrawLine(300, 151, 240, 140);
    }
    void DrawMoved(Graphics& graphics) {
        auto ball = Ball(40, 0x60FF60), ground = Ground();
        const Rect part(100, 100, 40, 30);
        graphics.DrawImageStretched(ball.Get(), 4, 160, 70, 70);
        graphics.DrawImageRotated(ground.Get(), 80, 170, 0.5, 20, 15, &part);
        graphics.DrawImageMirror(ground.Get(), 130, 165, part);
        graphics.DrawImageF(ball.Get(), 180.5f, 165.25f);
        graphics.SetClipRect(230, 165, 40, 50);
        Transform2D transform;
        transform.RotateRad(0.7f);
        transform.Scale(1.5f, 1);
        graphics.DrawImageTransform(ground.Get(), transform, part, 250, 190);
        graphics.ClearClipRect();
        graphics.DrawTriangleTex(ground.Get(), {280, 165, 0, 0, 0}, {315, 180, 1, 0, 0}, {285, 230, 0, 1, 0});
    }

    static int Distance(uint32_t a, uint32_t b) {
        int most = 0;
        for (int shift : {0, 8, 16}) most = std::max(most, std::abs(int(a >> shift & 255) - int(b >> shift & 255)));
        return most;
    }
    static void ExpectKept(const ImageLib::Image& picture, const std::string& name) {
        const std::string file = std::string(TEST_FOLDER) + "/" + name;
        if (std::getenv("KEEP_SCENES")) ImageLib::WritePngImage(file, picture);
        const auto kept = ImageLib::ReadPngImage(file);
        ASSERT_TRUE(kept && kept->mWidth == cWidth && kept->mHeight == cHeight) << file;
        int changed = 0;
        for (size_t i = 0; i < picture.mBits.size(); ++i) changed += picture.mBits[i] != kept->mBits[i];
        EXPECT_EQ(changed, 0) << name;
    }
};

TEST_F(ComposedSceneTest, LooksAsKeptOnBothRoads) {
    const auto flat = Draw(false), solid = Draw(true);
    EXPECT_TRUE(Display().mIs3D);
    ExpectKept(*flat, "scene-2d.png");
    ExpectKept(*solid, "scene-3d.png");

    int different = 0, far = 0;
    for (int i = 0; i < cWidth * cHeight; ++i) {
        const int distance = Distance(flat->mBits[size_t(i)], solid->mBits[size_t(i)]);
        if (i / cWidth < cPlain.height) different += distance > 0;
        else far += distance > 6;
    }
    EXPECT_EQ(different, 0) << "pixels of unscaled pictures";
    EXPECT_LT(far, cWidth * cHeight / 50);
}

}

#include <gmock/gmock.h>

#include "platform/display/DisplayDevice.h"
#include "platform/display/MemorySurface.h"

using namespace platform;
using testing::ElementsAre;

namespace {

template <class Pixel> struct Sheet : MemorySurface {
    Sheet(int width, int height, const std::vector<Pixel>& pixels = {})
        : MemorySurface(width, height, sizeof(Pixel) == 2 ? cFormat565 : PixelFormat()) {
        std::copy(pixels.begin(), pixels.end(), Pixels());
    }
    Pixel* Pixels() {
        LockedPixels locked;
        Lock(locked);
        return reinterpret_cast<Pixel*>(locked.pixels);
    }
    std::vector<Pixel> All() { return {Pixels(), Pixels() + Width() * Height()}; }
};
using Sheet32 = Sheet<uint32_t>;
using Sheet16 = Sheet<uint16_t>;

TEST(Surface, CopiesInsideOnly) {
    Sheet32 from(2, 2, {1, 2, 3, 4}), to(3, 2);
    EXPECT_EQ(to.Blt({1, 0, 2, 2}, from, {0, 0, 2, 2}, false, false), 0);
    EXPECT_THAT(to.All(), ElementsAre(0, 1, 2, 0, 3, 4));
    const Box outside[] = {{2, 0, 2, 2}, {-1, 0, 2, 2}, {0, 1, 2, 2}, {0, 0, 0, 2}};
    for (const Box& box : outside) EXPECT_TRUE(Failed(to.Blt(box, from, {0, 0, 2, 2}, false, false)));
    EXPECT_TRUE(Failed(to.Blt({0, 0, 2, 2}, from, {1, 0, 2, 2}, false, false)));
    EXPECT_THAT(to.All(), ElementsAre(0, 1, 2, 0, 3, 4));
}

TEST(Surface, CutsWhatLeavesTheScreen) {
    Sheet32 from(2, 2, {1, 2, 3, 4}), screen(2, 2);
    screen.CutOffOutside();
    EXPECT_EQ(screen.Blt({-1, 1, 2, 2}, from, {0, 0, 2, 2}, false, false), 0);
    EXPECT_THAT(screen.All(), ElementsAre(0, 0, 2, 0));
    EXPECT_EQ(screen.Blt({-2, 0, 4, 2}, from, {0, 0, 2, 2}, false, false), 0);
    EXPECT_THAT(screen.All(), ElementsAre(2, 2, 4, 4));
}

TEST(Surface, LeavesOutTheColorKey) {
    Sheet32 from(3, 1, {0xFF112233, 0x00112233, 5}), to(3, 1, {7, 8, 9});
    from.SetColorKey(0x112233);
    to.Blt({0, 0, 3, 1}, from, {0, 0, 3, 1}, true, false);
    EXPECT_THAT(to.All(), ElementsAre(7, 8, 5));

    Sheet16 from16(2, 1, {0xF81F, 1}), to16(4, 1, {2, 3, 4, 5});
    from16.SetColorKey(0xF81F);
    to16.Blt({0, 0, 4, 1}, from16, {0, 0, 2, 1}, true, false);
    EXPECT_THAT(to16.All(), ElementsAre(2, 3, 1, 1));
}

TEST(Surface, MovesWithinItself) {
    Sheet32 sheet(2, 3, {1, 2, 3, 4, 5, 6});
    sheet.Blt({0, 1, 2, 2}, sheet, {0, 0, 2, 2}, false, false);
    EXPECT_THAT(sheet.All(), ElementsAre(1, 2, 1, 2, 3, 4));
    sheet.Blt({0, 0, 1, 2}, sheet, {1, 1, 1, 2}, false, false);
    EXPECT_THAT(sheet.All(), ElementsAre(2, 2, 4, 2, 3, 4));
}

TEST(Surface, StretchesToTheNearestPixelOrSmoothly) {
    Sheet32 from(2, 1, {0x00FF00, 0xFF0000}), to(5, 1), smooth(4, 2);
    to.Blt({0, 0, 5, 1}, from, {0, 0, 2, 1}, false, false);
    EXPECT_THAT(to.All(), ElementsAre(0xFF00, 0xFF00, 0xFF00, 0xFF0000, 0xFF0000));
    smooth.Blt({0, 0, 4, 2}, from, {0, 0, 2, 1}, false, true);
    EXPECT_THAT(smooth.All(), ElementsAre(0xFF00, 0x3FBF00, 0xBF3F00, 0xFF0000, 0xFF00, 0x3FBF00, 0xBF3F00, 0xFF0000));
}

}

#include "platform/display/Presenter.h"

#include <gtest/gtest.h>
#include <png.h>

#include <vector>

#include "tests/TempFolder.h"

using namespace platform;

TEST(PresenterTest, KeepsWhatChangedAndNothingElse) {
    RegisterWindowClass({"Test", 0, nullptr, ""});
    Window* window = CreateWindow("Test", "", 0, {0, 0, 4, 3});
    const std::vector<uint32_t> red(12, 0xFF0000), blue(12, 0x0000FF);
    ChangeFrontPicture(window, red.data(), 4, 4, 3, {0, 0, 4, 3});
    ChangeFrontPicture(window, blue.data(), 4, 4, 3, {2, 1, 90, 1});
    ChangeFrontPicture(window, blue.data(), 4, 4, 3, {-5, -5, 5, 5});
    ShowFrontPicture();
    const TempFolder folder;
    ASSERT_TRUE(SaveFrontPicture("front.png"));

    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    ASSERT_TRUE(png_image_begin_read_from_file(&image, "front.png"));
    ASSERT_EQ(image.width * image.height, 12u);
    image.format = PNG_FORMAT_RGB;
    uint8_t colors[36];
    ASSERT_TRUE(png_image_finish_read(&image, nullptr, colors, 0, nullptr));
    std::string seen;
    for (int i = 0; i < 12; ++i) seen += colors[i * 3] ? 'r' : 'b';
    EXPECT_EQ(seen, "rrrrrrbbrrrr");

    DestroyWindow(window);
    EXPECT_FALSE(SaveFrontPicture("front.png"));
    ChangeFrontPicture(window, red.data(), 4, 4, 3, {0, 0, 4, 3});
}

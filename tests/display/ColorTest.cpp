#include "framework/display/Color.h"

#include <gtest/gtest.h>

TEST(Color, IsMadeFromPackedValues) {
    const struct {
        Color color, expected;
    } cases[] = {
        {Color(), Color(0, 0, 0, 255)},
        {Color(0x00123456u), Color(0x12, 0x34, 0x56, 255)},  // no alpha bits at all
        {Color(0x01123456u), Color(0x12, 0x34, 0x56, 1)},
        {Color(0x12345678u, 300), Color(0x34, 0x56, 0x78, 300)},
        {Color(300, -5, 7, 999).Limited(), Color(255, 0, 7, 255)},
    };
    for (const auto& one : cases) EXPECT_EQ(one.color, one.expected) << std::hex << one.expected.ToInt();
    EXPECT_EQ(Color(1, 2, 3, 4).ToInt(), 0x04010203u);
    EXPECT_EQ(Color(256, 0, 0, 0).ToInt(), 0x01000000u);
}

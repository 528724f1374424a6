#include "framework/display/geometry/Rect.h"

#include <gtest/gtest.h>

TEST(Rect, MeetsAndJoins) {
    const struct {
        Rect a, b, both, around;
    } cases[] = {
        {{0, 0, 10, 10}, {5, -5, 10, 10}, {5, 0, 5, 5}, {0, -5, 15, 15}},
        {{0, 0, 10, 10}, {10, 0, 10, 10}, {10, 0, 0, 10}, {0, 0, 20, 10}},  // side by side
        {{0, 0, 10, 10}, {11, 0, 5, 5}, {0, 0, 0, 0}, {0, 0, 16, 10}},
        {{5, 5, 10, 10}, {0, 0, 0, 0}, {0, 0, 0, 0}, {0, 0, 15, 15}},  // an empty one has a place too
    };
    for (const auto& one : cases) {
        EXPECT_EQ(one.a.Intersection(one.b), one.both);
        EXPECT_EQ(one.b.Union(one.a), one.around);
    }
    EXPECT_EQ(Rect(1.9, -1.9f, 2.5, 2.99), Rect(1, -1, 2, 2));
    EXPECT_EQ(DRect(0, 0, 1.5, 1).Intersection(DRect(1, 0, 5, 5)), DRect(1, 0, 0.5, 1));
}

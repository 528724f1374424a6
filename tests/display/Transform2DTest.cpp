#include "framework/display/geometry/Transform2D.h"

#include <gmock/gmock.h>

#include <functional>
#include <numbers>

namespace {

void ExpectPoint(FloatPoint point, float x, float y) {
    EXPECT_NEAR(point.x, x, 1e-4f);
    EXPECT_NEAR(point.y, y, 1e-4f);
}

TEST(Transform2D, StaysSimpleForOneTurnBetweenOffsets) {
    Transform2D transform;
    transform.Translate(-10, -5);
    transform.RotateDeg(90);
    transform.Translate(100, 50);
    EXPECT_FALSE(transform.IsComplex());
    EXPECT_TRUE(transform.HasRotation());
    // A point right of the pivot ends above it: y points down and angles run counter-clockwise.
    ExpectPoint(transform.GetMatrix().TransformPoint(20, 5), 100, 40);
}

TEST(Transform2D, AScaleAfterATurnNeedsTheMatrix) {
    Transform2D transform;
    transform.RotateRad(std::numbers::pi_v<float>);
    transform.Scale(2, 3);
    EXPECT_TRUE(transform.IsComplex());
    ExpectPoint(transform.GetMatrix().TransformPoint(1, 1), -2, -3);
    transform.Reset();
    ExpectPoint(transform.GetMatrix().TransformPoint(1, 1), 1, 1);
}

TEST(Transform2D, KeepsPlainScalesSimple) {
    const struct {
        std::function<void(Transform2D&)> build;
        bool complex;
        float scaleX, offsetX;
    } cases[] = {
        {[](Transform2D&) {}, false, 1, 0},
        {[](Transform2D& t) { t.Scale(2, 2), t.Translate(10, 0); }, false, 2, 10},
        {[](Transform2D& t) { t.Translate(10, 0), t.Scale(2, 2); }, true, 2, 20},
        {[](Transform2D& t) { t.Scale(-1, 1); }, false, -1, 0},
        {[](Transform2D& t) { t.Scale(-1, 1), t.Scale(-1, 1); }, true, 1, 0},
        {[](Transform2D& t) { t.Scale(1, -1); }, true, 1, 0},
    };
    for (const auto& one : cases) {
        Transform2D transform;
        one.build(transform);
        EXPECT_EQ(transform.IsComplex(), one.complex) << &one - cases;
        EXPECT_EQ(transform.GetMatrix().m00, one.scaleX) << &one - cases;
        EXPECT_EQ(transform.GetMatrix().m02, one.offsetX) << &one - cases;
    }
}

}

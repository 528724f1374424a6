#include "framework/display/Transform2D.h"

#include <gmock/gmock.h>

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

}

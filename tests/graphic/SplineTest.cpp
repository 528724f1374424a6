#include "game/graphic/animation/NaturalCubicSpline.h"

#include <gtest/gtest.h>

#include <cmath>

#include "tests/TempFolder.h"
#include "tests/graphic/Stage.h"

using im::DPoint;
using im::NaturalCubicSpline;

namespace {

NaturalCubicSpline Through(const std::vector<Point>& points, bool closed = false) {
    NaturalCubicSpline spline;
    spline.SetClosed(closed);
    spline.AddPoints(points);
    return spline;
}

}

TEST(NaturalCubicSpline, StraightLineKeepsItsDistances) {
    auto line = Through({{0, 0}, {100, 0}, {200, 0}});
    EXPECT_NEAR(line.GetLength(), 200, 1e-3);
    EXPECT_EQ(line.GetPointAt(50), (Point{50, 0}));
    EXPECT_EQ(line.GetPointAt(-5), (Point{0, 0}));
    EXPECT_EQ(line.GetPointAt(201), (Point{200, 0}));
    EXPECT_NEAR(line.GetTangentAt(120).x, 1, 1e-6);
    EXPECT_EQ(line.GetTangentAt(500).x, 0);
    EXPECT_NEAR(line.GetDistanceAt(130, 5), 130, 1e-2);
    EXPECT_EQ(line.GetDistanceAt(130, 25), 0);
    EXPECT_EQ(NaturalCubicSpline::ProjectOnLine({10, 10}, {10, 30}, {15, 40}), 1.5);
    EXPECT_EQ(NaturalCubicSpline::DistanceToLine({10, 10}, {10, 30}, {15, 40}), 5);
}

// A natural spline has no bend at its ends, and neighbouring cubics meet at the same slope; both show in the samples.
TEST(NaturalCubicSpline, PassesSmoothlyThroughItsPoints) {
    const std::vector<Point> points = {{50, 250}, {150, 50}, {250, 250}, {350, 100}, {300, 30}};
    for (bool closed : {false, true}) {
        auto curve = Through(points, closed);
        ASSERT_EQ(curve.GetSegmentCount(), closed ? 5 : 4);
        for (int i = 0; i < curve.GetSegmentCount(); ++i) {
            double knot = curve.GetLengthOfSegments(i);
            DPoint point = curve.GetPointAtF(knot + 1e-4);
            EXPECT_NEAR(point.x, points[i].x, 0.01) << i;
            EXPECT_NEAR(point.y, points[i].y, 0.01) << i;
            if (i == 0 && !closed) continue;
            DPoint before = curve.GetTangentAt((i ? knot : curve.GetLength()) - 0.01);
            DPoint after = curve.GetTangentAt(knot + 0.01);
            EXPECT_NEAR(before.x, after.x, 0.01) << i;
            EXPECT_NEAR(before.y, after.y, 0.01) << i;
        }
        EXPECT_EQ(curve.GetPointAt(curve.GetLength()), closed ? points.front() : points.back());
    }
}

TEST(NaturalCubicSpline, TooFewPointsAreNoCurve) {
    NaturalCubicSpline spline;
    EXPECT_EQ(spline.GetPointAt(3), Point{});
    spline.AddPoints({{1, 2}, {3, 4}});
    EXPECT_EQ(spline.GetLength(), 0);
    EXPECT_EQ(spline.GetPointAt(0), (Point{3, 4}));
    EXPECT_EQ(spline.GetAngleAt(0), -1);
    EXPECT_EQ(spline.GetLengthOfSegments(9), 0);
}

TEST(NaturalCubicSpline, Edits) {
    auto spline = Through({{0, 0}, {10, 0}, {10, 10}, {0, 10}});
    EXPECT_NEAR(spline.GetAngleAt(1), 90, 1e-4);
    EXPECT_EQ(spline.GetBounds(), Rect(0, 0, 11, 11));
    EXPECT_EQ(spline.FindPointNear(12, 12), 2);
    EXPECT_EQ(spline.FindPointNear(40, 40), -1);
    EXPECT_EQ(spline.FindSegmentNear(0, 10), 2);
    spline.RemovePoint(9);
    spline.InsertPoint({5, 5}, -1);
    spline.SetPoint(4, 0, 0);
    EXPECT_EQ(spline.GetPointCount(), 4);
    spline.SplitSegment(1);
    EXPECT_EQ(spline.GetPointCount(), 5);
    EXPECT_EQ(spline.GetPoint(2).y, 5);
    spline.RemovePoint(2);
    spline.AddPoint({-5, 0}, true, false);
    spline.Move(5, 0);
    EXPECT_EQ(spline.GetPoint(0), (Point{0, 0}));
    spline.Scale(0, 0, 2, 0.55f);
    EXPECT_EQ(spline.GetPoint(3), (Point{30, 5}));
}

TEST(NaturalCubicSpline, FilesGoRoundTrip) {
    TempFolder folder;
    auto saved = Through({{0, 0}, {100, 0}, {100, 100}}, true);
    saved.SetGranularity(7);
    ASSERT_TRUE(saved.SaveFile("path.xml"));
    NaturalCubicSpline loaded;
    loaded.LoadFile("path.xml");
    EXPECT_TRUE(loaded.IsClosed());
    EXPECT_EQ(loaded.GetGranularity(), 7);
    EXPECT_EQ(loaded.GetPoints(), saved.GetPoints());
    EXPECT_EQ(loaded.GetLength(), saved.GetLength());

    // "true" reads as open, a granularity of 0 is ignored, and so is a point without "y".
    folder.Write(
        "old.xml",
        R"(<NaturalCubicSpline granularity="0" isClosed="true"><Point x="1"/><Point x="1" y="2"/></NaturalCubicSpline>)");
    loaded.LoadFile("old.xml");
    EXPECT_FALSE(loaded.IsClosed());
    EXPECT_EQ(loaded.GetGranularity(), 7);
    EXPECT_EQ(loaded.GetPointCount(), 1);
    loaded.LoadFile("missing.xml");
    EXPECT_EQ(loaded.GetPointCount(), 0);
}

TEST(NaturalCubicSpline, DrawsItself) {
    Stage stage(400, 300);
    Through({{50, 250}, {150, 50}, {250, 250}, {350, 100}, {300, 30}}).DebugDraw(stage.graphics);
    EXPECT_NE(stage.At(150, 50), 0u);
    stage.Save("spline");
}

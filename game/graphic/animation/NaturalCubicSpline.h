#pragma once
#include <string>
#include <vector>

#include "framework/display/Graphics.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"

class XmlFile;
class XmlNode;

namespace im {

struct DPoint {
    double x = 0;
    double y = 0;
};

// A smooth path through control points, open or closed. It gives the place and the direction at any distance along it.
// With fewer than three control points there is no curve. Edits without `rebuild` leave the old curve until the next
// Rebuild.
class NaturalCubicSpline {
public:
    // Files. Loading keeps the settings that the file doesn't mention; a path that cannot be read is empty.
    void LoadFile(const std::string& path);
    void Load(const XmlNode& element);
    bool SaveFile(const std::string& path) const;
    void Save(const XmlNode& parent) const;
    void Save(XmlFile& document) const;

    // Editing. Indices outside the list change nothing.
    void AddPoint(const Point& point, bool rebuild = true, bool atEnd = true);
    void AddPoints(const std::vector<Point>& more, bool rebuild = true);
    void InsertPoint(const Point& point, int index, bool rebuild = true);
    void RemovePoint(int index, bool rebuild = true);
    void SetPoint(int index, int x, int y);
    void SplitSegment(int index);  // a new control point in its middle
    void Clear();
    void Move(int x, int y, bool rebuild = true);
    void Scale(float centerX, float centerY, float scaleX, float scaleY, bool rebuild = true);
    void SetClosed(bool isClosed);
    void SetGranularity(int samplesPerSegment);
    void Rebuild();

    // Along the path, at a distance in pixels from its start.
    float GetLength() const { return length; }
    float GetLengthOfSegments(int count) const;
    Point GetPointAt(double distance) const;
    DPoint GetPointAtF(double distance) const;
    DPoint GetTangentAt(double distance) const;  // of length 1; zeros off the path

    // Control points.
    const std::vector<Point>& GetPoints() const { return points; }
    Point GetPoint(int index) const;
    int GetPointCount() const { return int(points.size()); }
    int GetSegmentCount() const { return int(segments.size()); }
    float GetAngleAt(int index) const;  // degrees between the ways to both neighbours; -1 at the ends
    Rect GetBounds() const;
    bool IsClosed() const { return closed; }
    int GetGranularity() const { return granularity; }

    // What lies under the mouse; -1 (distance: 0) when nothing is near.
    int FindPointNear(int x, int y) const;
    int FindSegmentNear(int x, int y) const;
    float GetDistanceAt(int x, int y) const;

    // How far along the line from a to b a point lies, 0 at a and 1 at b, and how far off the line.
    static double ProjectOnLine(const DPoint& a, const DPoint& b, const DPoint& point);
    static double DistanceToLine(const DPoint& a, const DPoint& b, const DPoint& point);

    void DebugDraw(Lumo::Graphics& graphics) const;

private:
    // a + b u + c u^2 + d u^3, for u from 0 to 1 along a segment. With floats, points on a straight line would fall a
    // hair short, and be a whole pixel off once truncated to integers.
    struct Cubic {
        double a, b, c, d;
        double At(double u) const { return a + u * (b + u * (c + u * d)); }
        double SlopeAt(double u) const { return b + u * (2 * c + u * 3 * d); }
    };
    struct Segment {
        Cubic x, y;
        float length;
    };
    struct Place {
        const Segment* segment;  // null: off the curve
        double u;
    };

    std::vector<Cubic> CalcCubics(int Point::*coordinate) const;
    Place FindPlace(double distance) const;
    bool HasPoint(int index) const { return index >= 0 && index < GetPointCount(); }
    void WriteTo(const XmlNode& element) const;

    std::vector<Point> points;
    std::vector<Segment> segments;
    std::vector<DPoint> samples;  // the last one of a segment is the first of the next
    float length = 0;
    int granularity = 24;
    bool closed = false;
};

}

#include "game/graphic/animation/NaturalCubicSpline.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"

namespace im {

namespace {

constexpr double PickRadius = 20;
constexpr int MostSamples = 1000;  // per segment; finer than any screen

double Distance(const DPoint& a, const DPoint& b) { return std::hypot(b.x - a.x, b.y - a.y); }

DPoint ToDPoint(const Point& point) { return {double(point.x), double(point.y)}; }

// Solves D(i-1) + 4 D(i) + D(i+1) = right(i), where the first and the last row have no neighbour outside and a
// diagonal of their own.
std::vector<double> SolveRows(double first, double last, std::vector<double> right) {
    size_t count = right.size();
    std::vector<double> factors(count);
    for (size_t i = 0; i < count; ++i) {
        double diagonal = i == 0 ? first : i + 1 == count ? last : 4;
        factors[i] = 1 / (diagonal - (i ? factors[i - 1] : 0));
        right[i] = (right[i] - (i ? right[i - 1] : 0)) * factors[i];
    }
    for (size_t i = count - 1; i-- > 0;) right[i] -= factors[i] * right[i + 1];
    return right;
}

// The same where the first and the last row are neighbours, too. The two corner entries are taken out of the matrix,
// and a separate solution for them corrects the result.
std::vector<double> SolveRing(const std::vector<double>& right) {
    constexpr double Split = -4;
    constexpr double First = 4 - Split, Last = 4 - 1 / Split;
    std::vector<double> corners(right);
    for (double& corner : corners) corner = 0;
    corners.front() = Split;
    corners.back() = 1;
    std::vector<double> slopes = SolveRows(First, Last, right);
    corners = SolveRows(First, Last, corners);
    double factor = (slopes.front() + slopes.back() / Split) / (1 + corners.front() + corners.back() / Split);
    for (size_t i = 0; i < slopes.size(); ++i) slopes[i] -= factor * corners[i];
    return slopes;
}

}

// Files.

void NaturalCubicSpline::LoadFile(const std::string& path) {
    XmlFile file(path);
    Load(file.GetChild("NaturalCubicSpline"));
}

void NaturalCubicSpline::Load(const XmlNode& element) {
    Clear();
    if (!element.IsValid() || element.GetElement()->ValueStr() != "NaturalCubicSpline") return;
    if (element.HasAttribute("granularity")) SetGranularity(element.GetInt("granularity"));
    if (element.HasAttribute("isClosed")) closed = element.GetBool("isClosed");
    for (XmlNode point = element.GetChild("Point"); point.IsValid(); point.Next())
        if (point.HasAttribute("x") && point.HasAttribute("y")) points.push_back(ReadXmlIntPair(point, "x", "y"));
    Rebuild();
}

bool NaturalCubicSpline::SaveFile(const std::string& path) const {
    XmlFile file;
    Save(file);
    return file.SaveAs(path);
}

void NaturalCubicSpline::Save(const XmlNode& parent) const { WriteTo(parent.AddChild("NaturalCubicSpline")); }

void NaturalCubicSpline::Save(XmlFile& document) const { WriteTo(document.AddChild("NaturalCubicSpline")); }

void NaturalCubicSpline::WriteTo(const XmlNode& element) const {
    element.SetBoolAttribute("isClosed", closed);
    element.SetIntAttribute("granularity", granularity);
    for (const Point& point : points) {
        XmlNode child = element.AddChild("Point");
        child.SetIntAttribute("x", point.x);
        child.SetIntAttribute("y", point.y);
    }
}

// Editing.

void NaturalCubicSpline::AddPoint(const Point& point, bool rebuild, bool atEnd) {
    InsertPoint(point, atEnd ? GetPointCount() : 0, rebuild);
}

void NaturalCubicSpline::AddPoints(const std::vector<Point>& more, bool rebuild) {
    points.insert(points.end(), more.begin(), more.end());
    if (rebuild) Rebuild();
}

void NaturalCubicSpline::InsertPoint(const Point& point, int index, bool rebuild) {
    if (!HasPoint(index) && index != GetPointCount()) return;
    points.insert(points.begin() + index, point);
    if (rebuild) Rebuild();
}

void NaturalCubicSpline::RemovePoint(int index, bool rebuild) {
    if (!HasPoint(index)) return;
    std::vector<Point> others = points;
    others.erase(others.begin() + index);
    Clear();
    AddPoints(others, rebuild);
}

void NaturalCubicSpline::SetPoint(int index, int x, int y) {
    if (!HasPoint(index)) return;
    points[index] = {x, y};
    Rebuild();
}

void NaturalCubicSpline::SplitSegment(int index) {
    if (index < 0 || index >= GetSegmentCount()) return;
    const Segment& segment = segments[index];
    InsertPoint({int(segment.x.At(0.5)), int(segment.y.At(0.5))}, index + 1);
}

void NaturalCubicSpline::Clear() {
    points.clear();
    Rebuild();
}

void NaturalCubicSpline::Move(int x, int y, bool rebuild) {
    for (Point& point : points) point = {point.x + x, point.y + y};
    if (rebuild) Rebuild();
}

void NaturalCubicSpline::Scale(float centerX, float centerY, float scaleX, float scaleY, bool rebuild) {
    for (Point& point : points)
        point = {int(centerX + (float(point.x) - centerX) * scaleX),
                 int(centerY + (float(point.y) - centerY) * scaleY)};
    if (rebuild) Rebuild();
}

void NaturalCubicSpline::SetClosed(bool isClosed) {
    closed = isClosed;
    Rebuild();
}

void NaturalCubicSpline::SetGranularity(int samplesPerSegment) {
    if (samplesPerSegment < 1) return;
    granularity = std::min(samplesPerSegment, MostSamples);
    Rebuild();
}

std::vector<NaturalCubicSpline::Cubic> NaturalCubicSpline::CalcCubics(int Point::*coordinate) const {
    int count = GetPointCount();
    if (count < 3) return {};
    auto value = [&](int index) { return double(points[(index + count) % count].*coordinate); };

    std::vector<double> right(count);
    for (int i = 0; i < count; ++i) right[i] = 3 * (value(i + 1) - value(i - 1));
    if (!closed) {
        right.front() = 3 * (value(1) - value(0));
        right.back() = 3 * (value(count - 1) - value(count - 2));
    }
    std::vector<double> slopes = closed ? SolveRing(right) : SolveRows(2, 2, right);

    std::vector<Cubic> cubics(closed ? count : count - 1);
    for (int i = 0; i < int(cubics.size()); ++i) {
        double start = value(i), end = value(i + 1);
        double slope = slopes[i], nextSlope = slopes[(i + 1) % count];
        cubics[i] = {start, slope, 3 * (end - start) - 2 * slope - nextSlope, 2 * (start - end) + slope + nextSlope};
    }
    return cubics;
}

void NaturalCubicSpline::Rebuild() {
    std::vector<Cubic> xs = CalcCubics(&Point::x), ys = CalcCubics(&Point::y);
    segments.clear();
    samples.clear();
    length = 0;
    if (xs.empty()) return;

    double total = 0;
    samples.push_back({xs[0].At(0), ys[0].At(0)});
    for (size_t i = 0; i < xs.size(); ++i) {
        double way = 0;
        for (int step = 1; step <= granularity; ++step) {
            double u = double(step) / granularity;
            DPoint sample{xs[i].At(u), ys[i].At(u)};
            way += Distance(samples.back(), sample);
            samples.push_back(sample);
        }
        segments.push_back({xs[i], ys[i], float(way)});
        total += way;
    }
    length = float(total);
}

// Along the path.

float NaturalCubicSpline::GetLengthOfSegments(int count) const {
    float sum = 0;
    for (int i = 0; i < std::min(count, GetSegmentCount()); ++i) sum += segments[i].length;
    return sum;
}

NaturalCubicSpline::Place NaturalCubicSpline::FindPlace(double distance) const {
    if (!(distance >= 0 && distance < length)) return {nullptr, 0};
    for (const Segment& segment : segments) {
        if (distance < segment.length) return {&segment, distance / segment.length};
        distance -= segment.length;
    }
    return {nullptr, 0};
}

DPoint NaturalCubicSpline::GetPointAtF(double distance) const {
    if (points.empty()) return {};
    if (Place place = FindPlace(distance); place.segment)
        return {place.segment->x.At(place.u), place.segment->y.At(place.u)};
    bool atStart = !segments.empty() && (distance < 0 || closed);
    return ToDPoint(atStart ? points.front() : points.back());
}

Point NaturalCubicSpline::GetPointAt(double distance) const {
    DPoint point = GetPointAtF(distance);
    return {int(point.x), int(point.y)};
}

DPoint NaturalCubicSpline::GetTangentAt(double distance) const {
    Place place = FindPlace(distance);
    if (!place.segment) return {};
    DPoint slope{place.segment->x.SlopeAt(place.u), place.segment->y.SlopeAt(place.u)};
    double size = Distance({}, slope);
    return size > 0 ? DPoint{slope.x / size, slope.y / size} : slope;
}

// Control points.

Point NaturalCubicSpline::GetPoint(int index) const { return HasPoint(index) ? points[index] : Point{}; }

float NaturalCubicSpline::GetAngleAt(int index) const {
    if (index < 1 || index > GetPointCount() - 2) return -1;
    DPoint here = ToDPoint(points[index]), before = ToDPoint(points[index - 1]), after = ToDPoint(points[index + 1]);
    double product = (before.x - here.x) * (after.x - here.x) + (before.y - here.y) * (after.y - here.y);
    double sizes = Distance(here, before) * Distance(here, after);
    return sizes > 0 ? float(std::acos(std::clamp(product / sizes, -1.0, 1.0)) * 57.29578) : 0;
}

Rect NaturalCubicSpline::GetBounds() const {
    if (points.empty()) return {};
    Rect bounds(points[0].x, points[0].y, 1, 1);
    for (const Point& point : points) bounds = bounds.Union({point.x, point.y, 1, 1});
    return bounds;
}

// Picking.

namespace {

// The index of the nearest candidate from `first` on, or -1 if even that is outside the pick radius.
template <class AnyPoint> int FindNear(const std::vector<AnyPoint>& candidates, int x, int y, int first) {
    double nearest = HUGE_VAL;
    int found = -1;
    for (int i = first; i < int(candidates.size()); ++i) {
        double distance = std::hypot(candidates[i].x - x, candidates[i].y - y);
        if (distance < nearest) {
            nearest = distance;
            found = i;
        }
    }
    return nearest < PickRadius ? found : -1;
}

}

int NaturalCubicSpline::FindPointNear(int x, int y) const { return FindNear(points, x, y, 0); }

int NaturalCubicSpline::FindSegmentNear(int x, int y) const {
    int sample = FindNear(samples, x, y, 0);
    return sample < 0 ? -1 : std::min(sample / granularity, GetSegmentCount() - 1);
}

float NaturalCubicSpline::GetDistanceAt(int x, int y) const {
    int end = FindNear(samples, x, y, 1);
    if (end < 0) return 0;
    int segment = (end - 1) / granularity;
    double distance = GetLengthOfSegments(segment);
    for (int i = segment * granularity; i < end - 1; ++i) distance += Distance(samples[i], samples[i + 1]);
    double part = ProjectOnLine(samples[end - 1], samples[end], {double(x), double(y)});
    return float(distance + part * Distance(samples[end - 1], samples[end]));
}

double NaturalCubicSpline::ProjectOnLine(const DPoint& a, const DPoint& b, const DPoint& point) {
    double x = b.x - a.x, y = b.y - a.y;
    double square = x * x + y * y;
    return square > 0 ? ((point.x - a.x) * x + (point.y - a.y) * y) / square : 0;
}

double NaturalCubicSpline::DistanceToLine(const DPoint& a, const DPoint& b, const DPoint& point) {
    double along = ProjectOnLine(a, b, point);
    return Distance(point, {a.x + (b.x - a.x) * along, a.y + (b.y - a.y) * along});
}

void NaturalCubicSpline::DebugDraw(Lumo::Graphics& graphics) const {
    graphics.SetColor({170, 255, 170});
    for (const Point& point : points) graphics.FillRect(point.x - 2, point.y - 2, 4, 4);

    graphics.SetColor({170, 170, 255});
    std::vector<DPoint> line = samples;
    if (line.size() < 3) std::transform(points.begin(), points.end(), std::back_inserter(line = {}), ToDPoint);
    for (size_t i = 1; i < line.size(); ++i)
        graphics.DrawLineAA(int(line[i - 1].x), int(line[i - 1].y), int(line[i].x), int(line[i].y));
}

}

#include "game/shell/transition/WavedGrid.h"

#include <algorithm>
#include <cmath>

#include "framework/app/basics/TextUtils.h"
#include "framework/display/geometry/Transform2D.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

WavedGrid::Wave::Wave(const XmlNode& element)
    : position(ParseFloatPair(element.GetString("pos"))),
      direction(ParseFloatPair(element.GetString("dir"))),
      phase(element.GetFloat("phase")),
      length(std::max(element.GetFloat("length"), 1.0f)),
      speed(element.GetFloat("speed")),
      start(element.GetFloat("start")),
      end(element.GetFloat("end")) {
    direction = std::hypot(direction.x, direction.y) > 0.001f ? NormalizeVector(direction) : FloatPoint{};
    timeWeight.Load(element.GetChild("TimeWeight"));
    rangeWeight.Load(element.GetChild("RangeWeight"));
}

FloatPoint WavedGrid::Wave::Displace(const FloatPoint& point) const {
    constexpr float turn = 6.2831855f;
    FloatPoint along{point.x - position.x, point.y - position.y};
    float distance = std::hypot(along.x, along.y);
    if (direction != FloatPoint{}) {
        distance = direction.x * along.x + direction.y * along.y;
        along = {direction.x * distance, direction.y * distance};
    }
    if (std::abs(distance) <= 0.0000001f) return {};
    const float swing =
        std::sin(turn * (phase + distance) / length + time * speed) * timeWeight.At(time) * rangeWeight.At(distance);
    return {swing * along.x / distance, swing * along.y / distance};
}

WavedGrid::WavedGrid(int width, int height, const XmlNode& element) : width(width), height(height) { Load(element); }

WavedGrid::WavedGrid(const XmlNode& element) : image(LoadAppImageDefault(element.GetString("image"))) {
    width = image ? image->GetWidth() : 0;
    height = image ? image->GetHeight() : 0;
    Load(element);
}

void WavedGrid::Load(const XmlNode& element) {
    constexpr int most = 256;
    columns = std::clamp(element.GetInt("width"), 0, most);
    rows = std::clamp(element.GetInt("height"), 0, most);
    border = std::clamp(element.GetInt("border"), 0, most);
    ReadPlacement(element);
    if (element.HasChild("Effects")) {
        effects = new graphic::CompositeEffector;
        effects->LoadEffect(element.GetChild("Effects"));
    }
    BuildVertices();
    for (XmlNode wave = element.GetChild("Wave"); wave.IsValid(); wave.Next()) waves.emplace_back(wave);
    CopyTo(atStart);
    Restart();
}

void WavedGrid::ReadPlacement(const XmlNode& element) {
    constexpr std::pair<const char*, void (Graphic::*)(float, float)> points[] = {
        {"anchor", &Graphic::SetPivotFromCenter}, {"pos", &Graphic::SetTopLeft}, {"center", &Graphic::SetCenter}};
    constexpr std::pair<const char*, void (Graphic::*)(float)> numbers[] = {
        {"scale", &Graphic::SetScale}, {"scale_x", &Graphic::SetScaleX}, {"scale_y", &Graphic::SetScaleY}};
    for (const auto& [name, set] : points) {
        if (!element.HasAttribute(name)) continue;
        const FloatPoint point = ParseFloatPair(element.GetString(name));
        (this->*set)(point.x, point.y);
    }
    for (const auto& [name, set] : numbers)
        if (element.HasAttribute(name)) (this->*set)(element.GetFloat(name));
    if (element.HasAttribute("alpha")) SetAlpha(element.GetInt("alpha"));
    if (element.HasAttribute("color")) SetColor(ReadColorAttribute(element, "color"));
}

void WavedGrid::BuildVertices() {
    if (columns < 2 || rows < 2) columns = rows = 0;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const float u = float(column) / float(columns - 1), v = float(row) / float(rows - 1);
            rest.push_back({u * float(width), v * float(height)});
            vertices.push_back({rest.back().x, rest.back().y, u, v, 0xFFFFFFFF});
        }
    }
}

void WavedGrid::Restart() {
    atStart.CopyTo(*this);
    if (effects) SetEffector(effects->Clone());
    for (Wave& wave : waves) wave.time = 0;
    UpdateWaves(0);  // it may be drawn before its first step
}

void WavedGrid::UpdateWaves(float seconds) {
    UpdateEffectors(seconds);
    for (size_t i = 0; i < rest.size(); ++i) {
        vertices[i].x = rest[i].x;
        vertices[i].y = rest[i].y;
    }
    for (Wave& wave : waves) {
        wave.time += seconds;
        if (wave.IsActive()) Push(wave);
    }
    const Matrix3 matrix = GetTransform().GetMatrix();
    const uint32_t tint = color.Limited().ToInt();
    for (TriVertex& vertex : vertices) {
        const FloatPoint place = matrix.TransformPoint(vertex.x - float(width / 2), vertex.y - float(height / 2));
        vertex.x = place.x - 0.5f;  // where a pixel begins, so that it meets one texel
        vertex.y = place.y - 0.5f;
        vertex.color = tint;
    }
}

void WavedGrid::Push(const Wave& wave) {
    for (int row = border; row < rows - border; ++row) {
        for (int column = border; column < columns - border; ++column) {
            const FloatPoint shift = wave.Displace(rest[size_t(row * columns + column)]);
            At(row, column).x += shift.x;
            At(row, column).y += shift.y;
        }
    }
}

void WavedGrid::DrawGrid(Lumo::Graphics& graphics) const {
    if (!image || color.alpha <= 0) return;  // without any colour, a vertex would show the picture as it is
    graphics.SetColorizeImages(false);       // the vertices carry the colour
    for (int row = 0; row + 1 < rows; ++row) {
        for (int column = 0; column + 1 < columns; ++column) {
            const TriVertex &a = At(row, column), &b = At(row, column + 1);
            const TriVertex &c = At(row + 1, column), &d = At(row + 1, column + 1);
            const TriVertex cell[2][3] = {{a, b, c}, {b, c, d}};
            graphics.DrawTrianglesTex(image.Get(), cell, 2);
        }
    }
}

bool WavedGrid::IsFinished() const {
    return EffectorsFinished() &&
           std::none_of(waves.begin(), waves.end(), [](const Wave& wave) { return wave.IsActive(); });
}

bool WavedGrid::CanFinish() const {
    constexpr float longest = 10;
    const auto ends = [](const Wave& wave) { return wave.HasWindow() && wave.end <= longest; };
    return effects && effects->GetLongestTime() <= longest && std::all_of(waves.begin(), waves.end(), ends);
}

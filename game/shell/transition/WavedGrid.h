#pragma once
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/geometry/Matrix3.h"
#include "framework/display/geometry/TriVertex.h"
#include "game/graphic/effectors/CompositeEffector.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/shell/transition/WeightCurve.h"

// A picture on a grid of triangles, which waves push about while an effect moves or fades the whole.
class WavedGrid : public graphic::Graphic {
public:
    WavedGrid(int width, int height, const XmlNode& element);
    explicit WavedGrid(const XmlNode& element);  // with the picture that it names

    void SetImage(const Lumo::Ref<Lumo::Image>& newImage) { image = newImage; }
    void Restart();
    void UpdateWaves(float seconds);
    void DrawGrid(Lumo::Graphics& graphics) const;
    bool IsFinished() const;
    // False without an effect, and when it or a wave would last longer than a player waits.
    bool CanFinish() const;

    int GetWidth() const override { return width; }
    int GetHeight() const override { return height; }

private:
    struct Wave {
        explicit Wave(const XmlNode& element);
        bool HasWindow() const { return end - start > 0; }
        bool IsActive() const { return !HasWindow() || (start <= time && time <= end); }
        FloatPoint Displace(const FloatPoint& rest) const;

        FloatPoint position;
        FloatPoint direction;  // 0, 0: in rings around its position
        float phase, length, speed;
        float start, end;
        float time = 0;
        WeightCurve timeWeight, rangeWeight;
    };

    void Load(const XmlNode& element);
    void ReadPlacement(const XmlNode& element);
    void BuildVertices();
    void Push(const Wave& wave);
    TriVertex& At(int row, int column) { return vertices[size_t(row * columns + column)]; }
    const TriVertex& At(int row, int column) const { return vertices[size_t(row * columns + column)]; }

    int columns = 0, rows = 0;
    int border = 0;  // rows and columns along the edges that never move
    int width, height;
    Lumo::Ref<Lumo::Image> image;
    std::vector<FloatPoint> rest;
    std::vector<TriVertex> vertices;
    graphic::Graphic atStart;                       // its place and colour, which the effects change
    Lumo::Ref<graphic::CompositeEffector> effects;  // to clone from
    std::vector<Wave> waves;
};

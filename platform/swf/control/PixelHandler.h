#pragma once
#include "platform/display/TriangleShape.h"
#include "platform/swf/RenderHandler.h"

namespace swf {

// Draws a film over plain pixels. Its background is not painted, so they stay clear where the film shows nothing.
class PixelHandler : public RenderHandler {
public:
    void SetTarget(uint32_t* pixels, const platform::Box& part);  // `pixels` cover the whole next frame
    bool smoothing = true;

    std::unique_ptr<BitmapInfo> CreateBitmap(const Picture& picture) override;
    void BeginFrame(const Rgba& background, int width, int height, const Bounds& stage) override;
    void SetMatrix(const Matrix& shapeToStage) override { toPixels = stageToPixels * shapeToStage; }
    void SetColorTransform(const ColorTransform& transform) override { colors = transform; }
    void SetColorFill(const Rgba& color) override { fill = {color}; }
    void SetBitmapFill(const BitmapInfo& bitmap, const Matrix& shapeToBitmap, bool smooth) override;
    void DrawTriangleStrip(std::span<const Point> points) override { DrawTriangles(points, 1); }
    void DrawTriangleList(std::span<const Point> points) override { DrawTriangles(points, 3); }

private:
    void DrawTriangles(std::span<const Point> points, size_t step);
    void DrawRow(const platform::TriangleShape& triangle, const platform::Box& row);

    uint32_t* target = nullptr;
    int pitch = 0;
    Bounds clip;
    Matrix stageToPixels, toPixels;
    ColorTransform colors;
    struct {
        Rgba color{};
        const Picture* picture = nullptr;
        Matrix toPicture{};
        bool smooth = false;
    } fill;
};

}

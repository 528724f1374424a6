#pragma once
#include <memory>
#include <span>
#include <vector>

#include "platform/swf/Colors.h"
#include "platform/swf/Geometry.h"

namespace swf {

struct Picture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // 0xAARRGGBB, row by row, not multiplied by their alpha
};

// A picture in the form that a handler draws from.
class BitmapInfo {
public:
    virtual ~BitmapInfo() = default;
};

// What a player draws with. All that a film shows arrives as triangles of one colour or of one bitmap.
class RenderHandler {
public:
    virtual ~RenderHandler() = default;

    virtual std::unique_ptr<BitmapInfo> CreateBitmap(const Picture& picture) = 0;

    // The stage, never empty, is to fill `width` by `height` pixels.
    virtual void BeginFrame(const Rgba& background, int width, int height, const Bounds& stage) = 0;

    virtual void SetMatrix(const Matrix& shapeToStage) = 0;
    virtual void SetColorTransform(const ColorTransform& transform) = 0;
    virtual void SetColorFill(const Rgba& color) = 0;
    // No point that follows lies outside the bitmap.
    virtual void SetBitmapFill(const BitmapInfo& bitmap, const Matrix& shapeToBitmap, bool smooth) = 0;

    virtual void DrawTriangleStrip(std::span<const Point> points) = 0;
    virtual void DrawTriangleList(std::span<const Point> points) = 0;
};

}

#pragma once
#include "framework/display/Graphics.h"
#include "game/menus/movies/BitmapInfoHollin.h"

// Draws a film with the framework's textured triangles.
class RenderHandlerHollin : public swf::RenderHandler {
public:
    Lumo::Graphics* graphics = nullptr;  // without it nothing is drawn; drawing changes its colour and modes

    std::unique_ptr<swf::BitmapInfo> CreateBitmap(const swf::Picture& picture) override;
    void BeginFrame(const swf::Rgba& background, int width, int height, const swf::Bounds& stage) override;
    void SetMatrix(const swf::Matrix& shapeToStage) override { toScreen = stageToScreen * shapeToStage; }
    void SetColorTransform(const swf::ColorTransform& transform) override { colors = transform; }
    void SetColorFill(const swf::Rgba& color) override;
    void SetBitmapFill(const swf::BitmapInfo& bitmap, const swf::Matrix& shapeToBitmap, bool smooth) override;
    void DrawTriangleStrip(std::span<const swf::Point> points) override;
    void DrawTriangleList(std::span<const swf::Point> points) override;

private:
    void DrawTriangles(std::span<const swf::Point> points, size_t step, const swf::Rgba& tint, int mode);

    const BitmapInfoHollin whitePixel{{1, 1, {0xFFFFFFFF}}};
    bool is3D = false;
    swf::Matrix stageToScreen, toScreen;
    swf::ColorTransform colors;

    struct Fill {
        swf::Rgba color;
        Lumo::MemoryImage* texture;
        swf::Matrix toTexture{0, 0, 0, 0, 0, 0};
        bool smooth = false;
    } fill{{0, 0, 0, 255}, whitePixel.image.Get()};
};

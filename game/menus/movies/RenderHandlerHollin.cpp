#include "game/menus/movies/RenderHandlerHollin.h"

#include "framework/display/images/DDImage.h"

static Color ToColor(const swf::Rgba& color) {
    const uint32_t packed = swf::Packed(color);
    return {packed, int(packed >> 24)};
}

std::unique_ptr<swf::BitmapInfo> RenderHandlerHollin::CreateBitmap(const swf::Picture& picture) {
    return std::make_unique<BitmapInfoHollin>(picture);
}

void RenderHandlerHollin::BeginFrame(const swf::Rgba& background, int width, int height, const swf::Bounds& stage) {
    stageToScreen = swf::StageToPixels(stage, width, height);
    if (!graphics) return;
    is3D = Lumo::DDImage::Is3DDrawSurface(graphics->mDest);
    graphics->SetColor(ToColor(background));
    graphics->FillRect(0, 0, width, height);
}

void RenderHandlerHollin::SetColorFill(const swf::Rgba& color) { fill = {color, whitePixel.image.Get()}; }

void RenderHandlerHollin::SetBitmapFill(const swf::BitmapInfo& bitmap, const swf::Matrix& shapeToBitmap, bool smooth) {
    Lumo::MemoryImage& image = *static_cast<const BitmapInfoHollin&>(bitmap).image;
    const swf::Matrix perPixel{1 / float(image.GetWidth()), 0, 0, 0, 1 / float(image.GetHeight()), 0};
    fill = {swf::cWhite, &image, perPixel * shapeToBitmap, smooth};
}

// A tint can only darken. What goes beyond white is added in a second pass, which only the 3D renderer can do.
void RenderHandlerHollin::DrawTriangleStrip(std::span<const swf::Point> points) {
    swf::Rgba tint = colors.Apply(fill.color);
    DrawTriangles(points, 1, tint, Lumo::DrawNormal);
    if (!is3D || std::ranges::max(colors.add) <= 1) return;
    for (swf::Channel channel : {swf::Red, swf::Green, swf::Blue}) tint[channel] -= 255;
    DrawTriangles(points, 1, tint, Lumo::DrawAdditive);
}

void RenderHandlerHollin::DrawTriangleList(std::span<const swf::Point> points) {
    DrawTriangles(points, 3, colors.Apply(fill.color), Lumo::DrawNormal);
}

void RenderHandlerHollin::DrawTriangles(std::span<const swf::Point> points, size_t step, const swf::Rgba& tint,
                                        int mode) {
    if (!graphics) return;
    graphics->SetColorizeImages(true);
    graphics->SetColor(ToColor(tint));
    graphics->SetDrawMode(mode);
    graphics->SetLinearBlend(fill.smooth && is3D);  // the plain renderer is slow at it, and frays a picture's border
    const auto corner = [&](size_t i) {
        const swf::Point place = toScreen.Apply(points[i]), texel = fill.toTexture.Apply(points[i]);
        return TriVertex{place.x, place.y, texel.x, texel.y};
    };
    // In this order the two halves of a rectangle are drawn as one.
    for (size_t i = 0; i + 2 < points.size(); i += step) {
        const TriVertex a = corner(i), b = corner(i + 1), c = corner(i + 2);
        if (i % 2 == 0) graphics->DrawTriangleTex(fill.texture, b, a, c);
        else graphics->DrawTriangleTex(fill.texture, a, b, c);
    }
}

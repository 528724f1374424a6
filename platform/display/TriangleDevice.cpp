#include "platform/display/TriangleDevice.h"

#include <algorithm>
#include <cstring>

#include "platform/display/DisplayDevice.h"
#include "platform/display/MemorySurface.h"
#include "platform/display/TrianglePainter.h"
#include "platform/system/ResultCodes.h"

namespace platform {
namespace {

TriangleDeviceDescription deviceDescription;
std::vector<PixelFormat> deviceFormats{cFormat8888};

// A surface that stays locked as long as its pixels are in use.
class Locked {
public:
    explicit Locked(Surface* surface) : surface(surface) {
        if (surface) result = surface->Lock(pixels);
    }
    ~Locked() {
        if (surface && !Failed(result)) surface->Unlock();
    }
    Locked(const Locked&) = delete;

    LockedPixels pixels;
    Result result = 0;

private:
    Surface* surface;
};

class SoftwareTriangles final : public TriangleDevice {
public:
    Result GetDescription(TriangleDeviceDescription& description) override {
        description = deviceDescription;
        return ChosenFailure("GetDescription");
    }
    Result GetTextureFormats(std::vector<PixelFormat>& formats) override {
        formats = deviceFormats;
        return ChosenFailure("GetTextureFormats");
    }

    Result SetRenderTarget(const SurfacePointer& newTarget) override {
        if (Result failure = ChosenFailure("SetRenderTarget")) return failure;
        if (!newTarget || newTarget->Format().bits < 16) return DDERR_INVALIDPARAMS;
        target = newTarget;
        return SetViewport({0, 0, target->Width(), target->Height()});
    }
    Result SetViewport(const Box& box) override {
        if (box.x < 0 || box.y < 0 || box.width > target->Width() - box.x || box.height > target->Height() - box.y)
            return DDERR_INVALIDPARAMS;
        painter.clip = box;
        return 0;
    }

    Result BeginScene() override { return ChosenFailure("BeginScene"); }
    Result EndScene() override { return ChosenFailure("EndScene"); }
    Result Clear(uint32_t color) override {
        if (Result failure = ChosenFailure("Clear")) return failure;
        const Locked locked(target.get());
        if (Failed(locked.result)) return locked.result;
        const Box& box = painter.clip;
        const uint32_t pixel = FromArgb(color, locked.pixels.format);
        for (int y = box.y; y < box.y + box.height; ++y) {
            uint8_t* row = locked.pixels.pixels + ptrdiff_t(y) * locked.pixels.pitch;
            if (locked.pixels.format.bits == 32)
                std::fill_n(reinterpret_cast<uint32_t*>(row) + box.x, box.width, pixel);
            else std::fill_n(reinterpret_cast<uint16_t*>(row) + box.x, box.width, uint16_t(pixel));
        }
        return 0;
    }

    Result SetSourceBlend(BlendFactor factor) override {
        return Set("SetSourceBlend", painter.sourceByAlpha, factor == BlendFactor::SourceAlpha);
    }
    Result SetDestinationBlend(BlendFactor factor) override {
        return Set("SetDestinationBlend", painter.destinationByAlpha, factor == BlendFactor::InverseSourceAlpha);
    }
    Result SetFilter(Filter filter) override { return Set("SetFilter", painter.filtered, filter == Filter::Linear); }
    Result SetFill(Fill newFill) override { return Set("SetFill", fill, newFill); }
    Result SetTexture(const SurfacePointer& newTexture) override { return Set("SetTexture", texture, newTexture); }
    Result DrawPrimitive(Primitive primitive, const TLVertex* vertices, int count) override;

private:
    template <class State> static Result Set(const char* call, State& state, const State& value) {
        const Result failure = ChosenFailure(call);
        if (!failure) state = value;
        return failure;
    }
    Result ReadTexture(const Locked& locked);
    TriangleShape MakeShape(const std::array<const TLVertex*, 4>& corners, int count) const {
        return {corners, count, painter.texture.width, painter.texture.height};
    }
    void DrawTriangles(const std::vector<const TLVertex*>& corners) const;
    bool IsParallelogram(const TLVertex& a, const TLVertex& b, const TLVertex& c, const TLVertex& d) const;

    SurfacePointer target;
    SurfacePointer texture;
    Fill fill = Fill::Solid;
    TrianglePainter painter;
    std::vector<uint32_t> converted;  // texels that came in another layout than the usual one
};

Result SoftwareTriangles::ReadTexture(const Locked& locked) {
    painter.texture = {};
    if (!texture) return 0;
    if (Failed(locked.result)) return locked.result;
    const auto* texels = reinterpret_cast<const uint32_t*>(locked.pixels.pixels);
    const PixelFormat& format = locked.pixels.format;
    if (format != cFormat8888) {
        const size_t count = size_t(texture->Width()) * size_t(texture->Height());
        const uint32_t* palette = static_cast<MemorySurface&>(*texture).Palette();
        if (format.palette && !palette) return DDERR_NOPALETTEATTACHED;
        converted.resize(count);
        for (size_t i = 0; i < count; ++i) {
            if (format.palette) converted[i] = palette[locked.pixels.pixels[i]];
            else if (format.bits == 16) converted[i] = ToArgb(reinterpret_cast<const uint16_t*>(texels)[i], format);
            else converted[i] = ToArgb(texels[i], format);
        }
        texels = converted.data();
    }
    painter.texture = Texels{texels, texture->Width(), texture->Height()};
    return 0;
}

Result SoftwareTriangles::DrawPrimitive(Primitive primitive, const TLVertex* vertices, int count) {
    if (Result failure = ChosenFailure("DrawPrimitive")) return failure;
    const Locked lockedTarget(target.get()), lockedTexture(texture.get());
    if (Failed(lockedTarget.result)) return lockedTarget.result;
    if (Result failure = ReadTexture(lockedTexture)) return failure;
    painter.target = lockedTarget.pixels;

    if (primitive == Primitive::LineStrip) {
        for (int i = 0; i + 1 < count; ++i) {
            const TLVertex &start = vertices[i], &end = vertices[i + 1];
            painter.DrawLine(MakeShape({&start, &end, &end}, 3), start, end);
        }
        return 0;
    }
    std::vector<const TLVertex*> corners;
    const bool isList = primitive == Primitive::TriangleList;
    for (int i = 0; i + 2 < count; i += isList ? 3 : 1) {
        const int first = primitive == Primitive::TriangleFan ? 0 : i;
        corners.insert(corners.end(), {vertices + first, vertices + i + 1, vertices + i + 2});
    }
    DrawTriangles(corners);
    return 0;
}

// Most triangles come in pairs that make an upright or turned rectangle: abc, acd. Each pair is drawn as one shape.
void SoftwareTriangles::DrawTriangles(const std::vector<const TLVertex*>& corners) const {
    const auto same = [](const TLVertex* a, const TLVertex* b) { return a == b || std::memcmp(a, b, sizeof *a) == 0; };
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
        const TLVertex *a = corners[i], *b = corners[i + 1], *c = corners[i + 2];
        std::array<const TLVertex*, 4> shape{a, b, c};
        if (fill == Fill::Wireframe) {
            for (int side = 0; side < 3; ++side)
                painter.DrawLine(MakeShape(shape, 3), *shape[side], *shape[(side + 1) % 3]);
            continue;
        }
        const bool isPair = i + 5 < corners.size() && same(corners[i + 3], a) && same(corners[i + 4], c) &&
                            IsParallelogram(*a, *b, *c, *corners[i + 5]);
        if (isPair) {
            i += 3;
            shape[3] = corners[i + 2];
        }
        painter.Fill(MakeShape(shape, isPair ? 4 : 3));
    }
}

bool SoftwareTriangles::IsParallelogram(const TLVertex& a, const TLVertex& b, const TLVertex& c,
                                        const TLVertex& d) const {
    constexpr float cNear = 1 / 64.f;  // of a pixel or texel
    const auto closes = [&](float TLVertex::*value, float scale) {
        return std::abs((a.*value - b.*value) + (c.*value - d.*value)) * scale < cNear;
    };
    return a.diffuse == b.diffuse && a.diffuse == c.diffuse && a.diffuse == d.diffuse && closes(&TLVertex::x, 1) &&
           closes(&TLVertex::y, 1) && closes(&TLVertex::tu, float(painter.texture.width)) &&
           closes(&TLVertex::tv, float(painter.texture.height));
}

}

Result CreateTriangleDevice(const SurfacePointer& target, std::unique_ptr<TriangleDevice>& device) {
    if (Result failure = ChosenFailure("CreateTriangleDevice")) return failure;
    device = std::make_unique<SoftwareTriangles>();
    return device->SetRenderTarget(target);
}

void DescribeTriangleDevices(const TriangleDeviceDescription& description,
                             const std::vector<PixelFormat>& textureFormats) {
    deviceDescription = description;
    deviceFormats = textureFormats;
}

}

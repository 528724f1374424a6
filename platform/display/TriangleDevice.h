#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "platform/display/Surface.h"

// Draws textured triangles into a surface, in software. Pixel centres lie at whole coordinates; left and top edges are
// inside, right and bottom ones outside. A pixel gets texel times vertex colour, or just the latter without a texture.
namespace platform {

struct TLVertex {
    float x = 0, y = 0, z = 0, rhw = 1;
    uint32_t diffuse = 0xFFFFFFFF;  // 0xAARRGGBB
    uint32_t specular = 0;
    float tu = 0, tv = 0;  // 0 to 1 spans the texture; beyond it the edge texels are repeated
};

enum class Primitive { LineStrip = 3, TriangleList = 4, TriangleStrip = 5, TriangleFan = 6 };
enum class BlendFactor { One = 2, SourceAlpha = 5, InverseSourceAlpha = 6 };
enum class Filter { Point = 1, Linear = 2 };
enum class Fill { Wireframe = 2, Solid = 3 };

struct TriangleDeviceDescription {
    int minTextureWidth = 1, minTextureHeight = 1, maxTextureWidth = 1024, maxTextureHeight = 1024;
    int maxTextureAspect = 0;  // 0: any
    bool alphaPalettes = false;
};

class TriangleDevice {
public:
    virtual ~TriangleDevice() = default;

    virtual Result GetDescription(TriangleDeviceDescription& description) = 0;
    virtual Result GetTextureFormats(std::vector<PixelFormat>& formats) = 0;

    virtual Result SetRenderTarget(const SurfacePointer& target) = 0;
    virtual Result SetViewport(const Box& viewport) = 0;
    virtual Result BeginScene() = 0;
    virtual Result EndScene() = 0;
    virtual Result Clear(uint32_t color) = 0;

    virtual Result SetSourceBlend(BlendFactor factor) = 0;       // One or SourceAlpha
    virtual Result SetDestinationBlend(BlendFactor factor) = 0;  // One or InverseSourceAlpha
    virtual Result SetFilter(Filter filter) = 0;
    virtual Result SetFill(Fill fill) = 0;
    virtual Result SetTexture(const SurfacePointer& texture) = 0;  // held until the next one; null for none
    virtual Result DrawPrimitive(Primitive primitive, const TLVertex* vertices, int count) = 0;
};

Result CreateTriangleDevice(const SurfacePointer& target, std::unique_ptr<TriangleDevice>& device);

// For tests: what devices say about themselves. Their calls can be made to fail like those of the display.
void DescribeTriangleDevices(const TriangleDeviceDescription& description,
                             const std::vector<PixelFormat>& textureFormats);
inline constexpr PixelFormat cFormat8888{32, 0xFF0000, 0xFF00, 0xFF, 0xFF000000},
    cFormat4444{16, 0xF00, 0xF0, 0xF, 0xF000}, cFormatPalette{8, 0, 0, 0, 0, true};

}

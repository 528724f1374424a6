#include <array>

#include "benchmarks/Measure.h"
#include "benchmarks/Pictures.h"
#include "platform/display/MemorySurface.h"
#include "platform/display/TriangleDevice.h"

using namespace benchmark;

namespace {
constexpr int cLayers = 4, cSize = 640;  // of a picture that is stretched over the screen

// The device that the game draws with, with one picture as its texture.
class Device {
public:
    explicit Device(const Pixels& picture)
        : target(std::make_shared<platform::MemorySurface>(cWidth, cHeight, platform::PixelFormat())),
          texture(std::make_shared<platform::MemorySurface>(cSize, cSize, platform::cFormat8888)) {
        platform::LockedPixels locked;
        texture->Lock(locked);
        std::copy(picture.begin(), picture.end(), reinterpret_cast<uint32_t*>(locked.pixels));
        texture->Unlock();
        CreateTriangleDevice(target, device);
        device->SetTexture(texture);
        device->SetFilter(platform::Filter::Linear);
    }
    void DrawWhole() {
        const float left = -0.5, top = -0.5, right = cWidth - 0.5f, bottom = cHeight - 0.5f;
        const std::array<platform::TLVertex, 4> corners{{{left, top, 0, 1, ~0u, 0, 0, 0},
                                                         {left, bottom, 0, 1, ~0u, 0, 0, 1},
                                                         {right, bottom, 0, 1, ~0u, 0, 1, 1},
                                                         {right, top, 0, 1, ~0u, 0, 1, 0}}};
        device->DrawPrimitive(platform::Primitive::TriangleFan, corners.data(), 4);
    }

private:
    platform::SurfacePointer target, texture;
    std::unique_ptr<platform::TriangleDevice> device;
};

void MeasureWholeFrame() {
    Pixels picture = SoftPicture(cSize, cSize), otherTarget(size_t(cWidth) * cHeight, cGround);
    Device device(picture);
    SoftwareRenderer renderer(otherTarget, picture, cSize, cSize);
    Pixels premultiplied = Premultiplied(picture);
    const auto source = PixmanImageOf(premultiplied, cSize, cSize, PIXMAN_a8r8g8b8);
    const auto destination = PixmanImageOf(otherTarget, cWidth, cHeight, PIXMAN_x8r8g8b8);
    pixman_transform_t scale;
    pixman_transform_init_scale(&scale, pixman_double_to_fixed(double(cSize) / cWidth),
                                pixman_double_to_fixed(double(cSize) / cHeight));
    pixman_image_set_transform(source.get(), &scale);
    pixman_image_set_filter(source.get(), PIXMAN_FILTER_BILINEAR, nullptr, 0);
    const auto fourTimes = [](auto draw) {
        return [=] {
            for (int i = 0; i < cLayers; ++i) draw();
        };
    };
    Measure("frame-of-4-filtered-layers")
        .Ours(fourTimes([&] { device.DrawWhole(); }))
        .Peer(fourTimes([&] { renderer.DrawTurned(0); }))
        .Peer(fourTimes([&] {
            pixman_image_composite32(PIXMAN_OP_OVER, source.get(), nullptr, destination.get(), 0, 0, 0, 0, 0, 0, cWidth,
                                     cHeight);
        }))
        .Print();
}

const Benchmark cWholeFrame("frame", MeasureWholeFrame);
}

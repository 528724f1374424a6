#pragma once
#include "framework/display/geometry/PolygonClipper.h"

namespace Lumo {

// Collects triangles that share texture, blending and filter, and hands them to the device in one piece. They are drawn
// before any of these changes, and before anything that isn't a triangle.
class TriangleBatch {
public:
    void Open(std::unique_ptr<platform::TriangleDevice> device);
    void Close();
    platform::TriangleDevice* Device() const { return mDevice.get(); }

    void StartScene();  // with normal drawing, point sampling
    void BindTexture(const platform::SurfacePointer& texture);
    void SetupDrawMode(int mode);
    void SetLinearFilter(bool linear);

    void DrawPrimitiveBatched(platform::Primitive primitive, const platform::TLVertex* vertices, int count);
    void DrawPolyClipped(const Rect* clip, const platform::TLVertex* corners, int count);  // a convex polygon
    void Flush();

private:
    std::unique_ptr<platform::TriangleDevice> mDevice;
    VertexList mVertices;
    platform::SurfacePointer mTexture;
    platform::BlendFactor mDestinationBlend = platform::BlendFactor::InverseSourceAlpha;
    bool mLinearFilter = false;
};

}

#pragma once
#include <array>
#include <memory>
#include <string>

#include "framework/display/accelerated/D3DTestImage.h"
#include "platform/display/DisplayDevice.h"
#include "platform/display/TriangleDevice.h"

namespace Lumo {

// Finds out whether pictures may be drawn as triangles: looks at the adapter, draws five small scenes and reads them
// back. The result is kept in the settings as long as the adapter stays the same.
class D3DTester {
public:
    void SetVidMemory(int minimum, int recommended);  // MB
    void Run(platform::DisplayDevice& display, platform::Window* window);

    std::string mFailureReason;  // empty, or why 3D must not be used
    std::string mWarning;        // empty, or the last doubt
    bool mResultUnconfirmed = false;

private:
    struct BlendScene;

    // Every step may throw a TestException.
    bool Setup(platform::DisplayDevice& display, platform::Window* window);  // whether the scenes are still to be drawn
    bool CheckVideoMemory(platform::DisplayDevice& display);
    bool CheckCardLists() const;
    void CreateRenderer(platform::DisplayDevice& display, platform::Window* window);
    bool CreateTexture(platform::DisplayDevice& display);

    bool RunTests();
    bool TestBlend(const BlendScene& scene);
    bool TestClipping();
    void StartScene(platform::BlendFactor source, platform::BlendFactor destination);
    void DrawTestImage(const D3DTestImage& image, int x, int y, uint32_t color);
    void CopyPrimary();

    bool LoadResult();
    void SaveResult() const;
    void Cleanup();
    bool SetFailure(const std::string& text);  // always false, for the caller to return

    platform::SurfacePointer mRenderSurface;
    platform::SurfacePointer mTexture;
    std::unique_ptr<platform::TriangleDevice> mDevice;
    platform::AdapterIdentity mIdentity;
    D3DTestImage mTestImage;  // read back from the render surface
    int mMinVidMemory = 0;
    int mRecVidMemory = 0;
    bool mSaveResult = false;
};

}

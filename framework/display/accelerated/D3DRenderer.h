#pragma once
#include <map>
#include <memory>
#include <mutex>

#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/accelerated/TextureData.h"

namespace Lumo {

// Draws with the platform's triangle device. Every operation becomes triangles in screen coordinates.
class D3DRenderer final : public D3DInterface {
public:
    D3DRenderer();
    ~D3DRenderer() override;

    bool InitFromDDInterface(DDInterface& display) override;
    void Cleanup() override;
    void Flush() override;
    void EndScene() override;

    bool CreateImageTexture(MemoryImage* image) override;
    bool RecoverBits(MemoryImage* image) override;
    void RemoveImage(MemoryImage* image) override;

    void Blt(MemoryImage* image, float x, float y, const Rect& source, const Color& color, int mode,
             bool linear) override;
    void BltClipF(MemoryImage* image, float x, float y, const Rect& source, const Rect* clip, const Color& color,
                  int mode) override;
    void BltMirror(MemoryImage* image, float x, float y, const Rect& source, const Color& color, int mode) override;
    void StretchBlt(MemoryImage* image, const Rect& destination, const Rect& source, const Rect& clip,
                    const Color& color, int mode, bool fastStretch, bool mirror) override;
    void BltRotated(MemoryImage* image, float x, float y, const Rect& clip, const Color& color, int mode, float centerX,
                    float centerY, const Rect& source, double angle) override;
    void BltTransformed(MemoryImage* image, const Rect* clip, const Color& color, int mode, const Rect& source,
                        const Matrix3& matrix, bool linear, float x, float y, bool centered) override;
    void DrawTrianglesTex(const TriVertex triangles[][3], int count, const Rect& clip, const Color& color, int mode,
                          MemoryImage* image, float offsetX, float offsetY, bool linear) override;

    void FillRect(const Rect& rect, const Color& color, int mode) override;
    void DrawLine(const Color& color, int mode, double startX, double startY, double endX, double endY) override;
    void FillPoly(const Point* vertices, int count, const Rect* clip, const Color& color, int mode, int offsetX,
                  int offsetY) override;

private:
    bool InitD3D();
    bool PreDraw();  // opens the scene; false when nothing may be drawn now
    const TextureData* PrepareTexture(MemoryImage* image, int mode, bool linear);
    bool PrepareColor(const Color& color, int mode);

    DDInterface* mDisplay = nullptr;
    platform::SurfacePointer mDrawSurface;
    TriangleBatch mBatch;
    bool mSceneOpen = false;
    TextureLimits mLimits;
    std::map<MemoryImage*, std::unique_ptr<TextureData>> mTextures;
    std::mutex mTexturesLock;  // pictures are deleted on other threads, too
};

}

#pragma once
#include <atomic>
#include <string>

#include "framework/display/Color.h"
#include "framework/display/geometry/Matrix3.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "framework/display/geometry/TriVertex.h"
#include "platform/display/Surface.h"

namespace Lumo {

class DDInterface;
class MemoryImage;

// What the display needs from a renderer that draws onto its draw surface with textured triangles. Triangles wait in a
// batch, so any other code that touches the surface must call Flush or EndScene first.
class D3DInterface {
public:
    virtual ~D3DInterface() = default;

    // Set-up and frame.
    virtual bool InitFromDDInterface(DDInterface& display) = 0;
    virtual void Cleanup() = 0;
    virtual void Flush() = 0;
    virtual void EndScene() = 0;

    // Textures of pictures.
    virtual bool CreateImageTexture(MemoryImage* image) = 0;
    virtual bool RecoverBits(MemoryImage* image) = 0;  // reads the pixels back from the texture
    virtual void RemoveImage(MemoryImage* image) = 0;

    // Pictures.
    virtual void Blt(MemoryImage* image, float x, float y, const Rect& source, const Color& color, int mode,
                     bool linear) = 0;
    virtual void BltClipF(MemoryImage* image, float x, float y, const Rect& source, const Rect* clip,
                          const Color& color, int mode) = 0;
    virtual void BltMirror(MemoryImage* image, float x, float y, const Rect& source, const Color& color, int mode) = 0;
    virtual void StretchBlt(MemoryImage* image, const Rect& destination, const Rect& source, const Rect& clip,
                            const Color& color, int mode, bool fastStretch, bool mirror) = 0;
    virtual void BltRotated(MemoryImage* image, float x, float y, const Rect& clip, const Color& color, int mode,
                            float centerX, float centerY, const Rect& source, double angle) = 0;
    virtual void BltTransformed(MemoryImage* image, const Rect* clip, const Color& color, int mode, const Rect& source,
                                const Matrix3& matrix, bool linear, float x, float y, bool centered) = 0;
    virtual void DrawTrianglesTex(const TriVertex triangles[][3], int count, const Rect& clip, const Color& color,
                                  int mode, MemoryImage* image, float offsetX, float offsetY, bool linear) = 0;

    // Plain colour.
    virtual void FillRect(const Rect& rect, const Color& color, int mode) = 0;
    virtual void DrawLine(const Color& color, int mode, double startX, double startY, double endX, double endY) = 0;
    virtual void FillPoly(const Point* vertices, int count, const Rect* clip, const Color& color, int mode, int offsetX,
                          int offsetY) = 0;

    // Records a failed call in gD3DLastError and in the settings; false if the call succeeded.
    static bool CheckError(platform::Result result, const std::string& what);
};

extern std::atomic<bool> gD3DRenderTargetFailed;
extern std::string gD3DLastError;  // from the last failed call; unless empty, the next frame turns 3D off

// For tracking down drawing faults.
struct RenderOptions {
    bool batching = true;
    bool wireframe = false;
};
inline RenderOptions D3DRenderOptions;

}

#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "framework/app/basics/RefCounted.h"
#include "framework/display/Color.h"
#include "framework/display/geometry/Matrix3.h"
#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "framework/display/geometry/Span.h"
#include "framework/display/geometry/TriVertex.h"
#include "framework/display/images/AnimInfo.h"

namespace Lumo {

class DDImage;
class MemoryImage;

// How a drawing mixes with the pixels under it.
enum DrawMode { DrawNormal = 0, DrawAdditive = 1 };

// A picture, and everything that can be drawn into it. Coordinates are the destination's own; Graphics clips for the
// operations without a clip rectangle. Where a source rectangle leaves its picture, nothing is drawn.
class Image : public RefCounted {
public:
    Image() = default;
    Image(const Image& other);  // size, cels and animation; not the path
    ~Image() override = default;

    // Null for any other kind of picture. Every drawing calls these, and a cast would take longer.
    virtual MemoryImage* AsMemoryImage() { return nullptr; }
    virtual DDImage* AsDDImage() { return nullptr; }

    int GetWidth() const { return mWidth; }
    int GetHeight() const { return mHeight; }
    void CopyAttributes(const Image& source);  // cels and animation

    virtual bool PolyFill3D(const Point* vertices, int count, const Rect* clip, const Color& color, int mode,
                            int offsetX, int offsetY, bool convex);
    virtual void FillRect(const Rect& rect, const Color& color, int mode);
    virtual void DrawRect(const Rect& rect, const Color& color, int mode);
    virtual void ClearRect(const Rect& rect);
    virtual void DrawLine(double startX, double startY, double endX, double endY, const Color& color, int mode);
    virtual void DrawLineAA(double startX, double startY, double endX, double endY, const Color& color, int mode);
    virtual void FillScanLines(const Span* spans, int count, const Color& color, int mode);
    virtual void FillScanLinesWithCoverage(const Span* spans, int count, const Color& color, int mode,
                                           const uint8_t* coverage, int coverageX, int coverageY, int coverageWidth,
                                           int coverageHeight);

    virtual void Blt(Image* image, int x, int y, const Rect& source, const Color& color, int mode);
    virtual void BltF(Image* image, float x, float y, const Rect& source, const Rect& clip, const Color& color,
                      int mode);
    virtual void BltRotated(Image* image, float x, float y, const Rect& source, const Rect& clip, const Color& color,
                            int mode, double angle, float centerX, float centerY);
    virtual void StretchBlt(Image* image, const Rect& destination, const Rect& source, const Rect& clip,
                            const Color& color, int mode, bool fastStretch);
    virtual void BltMatrix(Image* image, float x, float y, const Matrix3& matrix, const Rect& clip, const Color& color,
                           int mode, const Rect& source, bool linearBlend);
    virtual void BltTrianglesTex(Image* texture, const TriVertex triangles[][3], int count, const Rect& clip,
                                 const Color& color, int mode, float offsetX, float offsetY, bool linearBlend);
    virtual void BltMirror(Image* image, int x, int y, const Rect& source, const Color& color, int mode);
    virtual void StretchBltMirror(Image* image, const Rect& destination, const Rect& source, const Rect& clip,
                                  const Color& color, int mode, bool fastStretch);

    std::string mFilePath;
    int mWidth = 0;
    int mHeight = 0;
    int mCelRows = 1;
    int mCelCols = 1;
    std::optional<AnimInfo> mAnimInfo;
};

}

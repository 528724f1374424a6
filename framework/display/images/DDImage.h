#pragma once
#include <optional>

#include "framework/display/images/MemoryImage.h"
#include "platform/display/Surface.h"

namespace Lumo {

class DDInterface;

// A picture that can also live in a surface of the display; the screen is one. It decides for every drawing whether the
// 3D renderer, the surface or the memory picture does the work.
class DDImage : public MemoryImage {
public:
    explicit DDImage(DDInterface* display);
    DDImage(const DDImage&) = delete;
    ~DDImage() override;
    DDImage* AsDDImage() final { return this; }

    bool Is3DDrawSurface() const;
    static bool Is3DDrawSurface(Image* image);

    // The surface.
    virtual bool LockSurface();  // locks nest
    virtual bool UnlockSurface();
    virtual platform::Result SetSurface(const platform::SurfacePointer& surface);  // adopts a surface made elsewhere
    virtual void SetVideoMemory(bool on);
    virtual bool GenerateDDSurface();
    const platform::SurfacePointer& GetSurface();  // made on demand; null when it cannot be
    bool GenerateSurface();
    void DeleteDDSurface();
    void DeleteNonSurfaceData();

    // Pixels in memory, kept in step with the surface.
    void Create(int width, int height) override;
    uint32_t* GetBits() override;
    void BitsChanged() override;
    void CommitBits() override;
    bool Palletize() override;
    void PurgeBits() override;
    void ReInit() override;
    void DeleteNativeData() override;
    void DeleteExtraBuffers() override;

    // Drawing into it.
    bool PolyFill3D(const Point* vertices, int count, const Rect* clip, const Color& color, int mode, int offsetX,
                    int offsetY, bool convex) override;
    void FillRect(const Rect& rect, const Color& color, int mode) override;
    void DrawLine(double startX, double startY, double endX, double endY, const Color& color, int mode) override;
    void DrawLineAA(double startX, double startY, double endX, double endY, const Color& color, int mode) override;
    void FillScanLinesWithCoverage(const Span* spans, int count, const Color& color, int mode, const uint8_t* coverage,
                                   int coverageX, int coverageY, int coverageWidth, int coverageHeight) override;
    void Blt(Image* image, int x, int y, const Rect& source, const Color& color, int mode) override;
    void BltF(Image* image, float x, float y, const Rect& source, const Rect& clip, const Color& color,
              int mode) override;
    void BltRotated(Image* image, float x, float y, const Rect& source, const Rect& clip, const Color& color, int mode,
                    double angle, float centerX, float centerY) override;
    void StretchBlt(Image* image, const Rect& destination, const Rect& source, const Rect& clip, const Color& color,
                    int mode, bool fastStretch) override;
    void BltMatrix(Image* image, float x, float y, const Matrix3& matrix, const Rect& clip, const Color& color,
                   int mode, const Rect& source, bool linearBlend) override;
    void BltTrianglesTex(Image* texture, const TriVertex triangles[][3], int count, const Rect& clip,
                         const Color& color, int mode, float offsetX, float offsetY, bool linearBlend) override;
    void BltMirror(Image* image, int x, int y, const Rect& source, const Color& color, int mode) override;
    void StretchBltMirror(Image* image, const Rect& destination, const Rect& source, const Rect& clip,
                          const Color& color, int mode, bool fastStretch) override;

    // The same drawings on the locked surface.
    virtual void NormalFillRect(const Rect& rect, const Color& color);
    virtual void AdditiveFillRect(const Rect& rect, const Color& color);
    virtual void NormalBlt(Image* image, int x, int y, const Rect& source, const Color& color);
    virtual void AdditiveBlt(Image* image, int x, int y, const Rect& source, const Color& color);
    virtual void NormalDrawLine(double startX, double startY, double endX, double endY, const Color& color);
    virtual void AdditiveDrawLine(double startX, double startY, double endX, double endY, const Color& color);
    virtual void NormalDrawLineAA(double startX, double startY, double endX, double endY, const Color& color);
    virtual void AdditiveDrawLineAA(double, double, double, double, const Color&) {}  // draws nothing
    virtual void NormalBltMirror(Image* image, int x, int y, const Rect& source, const Color& color);
    virtual void AdditiveBltMirror(Image* image, int x, int y, const Rect& source, const Color& color);

    DDInterface* mDisplay;
    platform::SurfacePointer mSurface;
    bool mAdoptedSurface = false;
    bool mHardwareOnly = false;
    bool mInVideoMemory = false;
    bool mKeepSurface = false;
    int mLockDepth = 0;
    platform::LockedPixels mLockInfo;

private:
    bool DrawsOnSurface() const;
    void SurfaceDrawn();  // the surface is now the only copy of the picture
    bool CopySurface(DDImage& source, const Rect& destination, const Rect& from);
    void StretchOnSurface(MemoryImage& picture, Rect area, const DRect& part, const Color& color, int mode,
                          bool mirror);
    template <class Draw> void RasterizeOnSurface(Draw draw);

    std::optional<uint32_t> mColorKey;  // the surface's colour for transparent pixels
};

}

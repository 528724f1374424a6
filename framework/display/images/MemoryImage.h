#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/Image.h"
#include "framework/display/pixels/PixelArray.h"
#include "framework/display/pixels/PixelWalks.h"
#include "framework/display/screen/NativeDisplay.h"

namespace Lumo {

class LumoAppBase;
class TextureData;

// A picture in ordinary memory, 0xAARRGGBB, not premultiplied. Other forms that draw faster are made on demand and
// dropped when the pixels change; code that writes through GetBits must call BitsChanged.
//
// The picture is held by the first of these that exists: mBits, a DDImage's surface, the palette, mNativeAlpha, the
// texture; with none of them it is transparent. The later ones are copies. Palletize and PurgeBits drop mBits; GetBits
// makes it again from the first form left, so it is called before the last one is dropped. Writing to mBits drops the
// copies (a texture notices by mChangeCount); drawing on a surface drops all forms in memory.
class MemoryImage : public Image {
public:
    MemoryImage();  // belongs to gLumoAppBase
    explicit MemoryImage(LumoAppBase* app);
    MemoryImage(const MemoryImage& other);
    ~MemoryImage() override;
    MemoryImage* AsMemoryImage() final { return this; }

    // Pixels.
    virtual void Create(int width, int height);
    virtual void SetBits(const uint32_t* bits, int width, int height, bool commit = true);
    virtual uint32_t* GetBits();   // width * height pixels, row by row; null only when they cannot be had
    ImageLib::Image CopyPixels();  // empty when they cannot be read
    virtual void Clear();
    virtual void BitsChanged();
    virtual void CommitBits();  // finds out whether anything is transparent
    virtual void SetImageMode(bool hasTrans, bool hasAlpha);
    virtual void SetVolatile(bool isVolatile);

    // Other forms.
    virtual uint32_t* GetNativeAlphaData(NativeDisplay* display);
    virtual uint8_t* GetRLAlphaData();
    virtual uint8_t* GetRLAdditiveData(NativeDisplay* display);
    virtual bool Palletize();
    virtual void PurgeBits();
    virtual void ReInit();
    virtual void DeleteNativeData();
    virtual void DeleteSWBuffers();
    virtual void Delete3DBuffers();
    virtual void DeleteExtraBuffers();

    // Calls use(texels) with the present form of the pixels, if any, beginning at (x, y); rows are mWidth apart.
    template <class Use> void UseTexels(int x, int y, Use use) {
        const ptrdiff_t start = ptrdiff_t(y) * mWidth + x;
        if (mPalette) use(PaletteTexels{mPaletteIndices.get(), mPalette.get()} + start);
        else if (const uint32_t* const bits = GetBits()) use(WordTexels{bits} + start);
    }

    // Drawing into it.
    void FillRect(const Rect& rect, const Color& color, int mode) override;
    void ClearRect(const Rect& rect) override;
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
    void BltMirror(Image* image, int x, int y, const Rect& source, const Color& color, int mode) override;
    void StretchBltMirror(Image* image, const Rect& destination, const Rect& source, const Rect& clip,
                          const Color& color, int mode, bool fastStretch) override;
    void BltMatrix(Image* image, float x, float y, const Matrix3& matrix, const Rect& clip, const Color& color,
                   int mode, const Rect& source, bool linearBlend) override;
    void BltTrianglesTex(Image* texture, const TriVertex triangles[][3], int count, const Rect& clip,
                         const Color& color, int mode, float offsetX, float offsetY, bool linearBlend) override;

    PixelArray mBits;
    int mChangeCount = 0;
    TextureData* mTexture = nullptr;  // made and freed by the 3D renderer
    uint32_t mTextureFlags = 0;
    std::unique_ptr<uint32_t[]> mPalette;  // 256 colours
    std::unique_ptr<uint8_t[]> mPaletteIndices;
    bool mForced = false;
    bool mHasTrans = false;  // some pixel is fully transparent
    bool mHasAlpha = false;  // some pixel is partly transparent
    bool mVolatile = false;
    bool mPurgeWanted = false;
    bool mPaletteWanted = false;
    std::unique_ptr<uint32_t[]> mNativeAlpha;  // times alpha, in the screen's layout; 256 words with a palette
    NativeDisplay mNativeLayout;               // the layout that mNativeAlpha was made for
    std::unique_ptr<uint8_t[]> mRLAlpha;
    std::unique_ptr<uint8_t[]> mRLAdditive;
    bool mCommitPending = false;
    LumoAppBase* mApp = nullptr;

protected:
    Rect Visible(const Rect& rect) const;
    // When the display changes, the application works on all its pictures, while other threads make and delete some.
    // So a derived class joins once it is complete, and leaves before any part of it is destroyed.
    void JoinApplication();
    void LeaveApplication();

private:
    LumoAppBase* App() const;  // null when this picture has outlived it
    size_t PixelCount() const;
    void ExpandPalette();
    void ExpandNativeData();
    void DropPalette();
    void KeepSomePixels();  // called before the other forms are dropped

    Canvas<uint32_t> GetCanvas();
    bool DrawStraightLine(double startX, double startY, double endX, double endY, const Color& color, int mode);
    void FastStretchBlt(MemoryImage& source, Rect area, const DRect& part, const Color& color, int mode,
                        bool mirror = false);
    int RasterFormatOfBits() const;
};

}

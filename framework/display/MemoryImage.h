#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "framework/display/Image.h"

namespace Lumo {

class LumoAppBase;
class NativeDisplay;
struct TextureData;

// A picture in ordinary memory, 0xAARRGGBB, not premultiplied. Other forms that draw faster are made on demand and
// dropped when the pixels change; whoever writes through GetBits calls BitsChanged.
class MemoryImage : public Image {
public:
    MemoryImage();                            // known to the application object
    explicit MemoryImage(LumoAppBase* app);
    MemoryImage(const MemoryImage& other);
    ~MemoryImage() override;

    // Pixels.
    virtual void Create(int width, int height);
    virtual void SetBits(const uint32_t* bits, int width, int height, bool commit = true);
    virtual uint32_t* GetBits();  // width * height pixels, row by row; null only when they cannot be had
    virtual void Clear();
    virtual void BitsChanged();
    virtual void CommitBits();    // finds out whether anything is transparent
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

    // Drawing into it.
    void FillRect(const Rect& rect, const Color& color, int mode) override;
    void ClearRect(const Rect& rect) override;
    void DrawLine(double startX, double startY, double endX, double endY, const Color& color, int mode) override;
    void DrawLineAA(double startX, double startY, double endX, double endY, const Color& color, int mode) override;
    void FillScanLinesWithCoverage(const Span* spans, int count, const Color& color, int mode, const uint8_t* coverage,
                                   int coverageX, int coverageY, int coverageWidth, int coverageHeight) override;
    void Blt(Image* image, int x, int y, const Rect& source, const Color& color, int mode) override;
    void BltF(Image* image, float x, float y, const Rect& source, const Rect& clip, const Color& color, int mode) override;
    void BltRotated(Image* image, float x, float y, const Rect& source, const Rect& clip, const Color& color, int mode,
                    double angle, float centerX, float centerY) override;
    void StretchBlt(Image* image, const Rect& destination, const Rect& source, const Rect& clip, const Color& color,
                    int mode, bool fastStretch) override;
    void BltMatrix(Image* image, float x, float y, const Matrix3& matrix, const Rect& clip, const Color& color, int mode,
                   const Rect& source, bool linearBlend) override;
    void BltTrianglesTex(Image* texture, const TriVertex triangles[][3], int count, const Rect& clip, const Color& color,
                         int mode, float offsetX, float offsetY, bool linearBlend) override;

    std::unique_ptr<uint32_t[]> mBits;
    int mChangeCount = 0;
    TextureData* mTexture = nullptr;  // made and freed by the 3D renderer
    uint32_t mTextureFlags = 0;
    std::unique_ptr<uint32_t[]> mPalette;         // 256 colours
    std::unique_ptr<uint8_t[]> mPaletteIndices;
    bool mForced = false;
    bool mHasTrans = false;           // some pixel is fully transparent
    bool mHasAlpha = false;           // some pixel is partly transparent
    bool mVolatile = false;
    bool mPurgeWanted = false;
    bool mPaletteWanted = false;
    std::unique_ptr<uint32_t[]> mNativeAlpha;
    std::unique_ptr<uint8_t[]> mRLAlpha;
    std::unique_ptr<uint8_t[]> mRLAdditive;
    bool mCommitPending = false;
    LumoAppBase* mApp = nullptr;
};

}

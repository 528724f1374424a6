#include "framework/display/images/DDImage.h"

#include <algorithm>
#include <cstring>
#include <vector>

#include "framework/app/LumoAppBase.h"
#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/pixels/SurfaceBox.h"
#include "framework/display/pixels/SurfaceDrawing.h"

namespace Lumo {
namespace {

// A colour that no visible pixel has: that of the first transparent one, if possible.
template <class Layout> uint32_t FreeColor(const Layout& layout, const uint32_t* pixels, const uint32_t* end) {
    const uint32_t* clear = std::find_if(pixels, end, [](uint32_t pixel) { return pixel >> 24 < 255; });
    uint32_t key = clear == end ? 0 : layout.FromArgb(*clear);
    if (std::none_of(pixels, end,
                     [&](uint32_t pixel) { return pixel >> 24 == 255 && layout.FromArgb(pixel) == key; })) {
        return key;
    }
    std::vector<bool> used(Layout::is32 ? 1 << 24 : 1 << 16);
    for (const uint32_t* pixel = pixels; pixel != end; ++pixel) {
        if (*pixel >> 24) used[layout.FromArgb(*pixel) & cNativeColor] = true;
    }
    auto free = std::find(used.begin(), used.end(), false);
    return free == used.end() ? key : uint32_t(free - used.begin());
}

}

DDImage::DDImage(DDInterface* display) : MemoryImage(nullptr), mDisplay(display) {
    mApp = display->mApp;
    JoinApplication();
}

DDImage::~DDImage() { LeaveApplication(); }

bool DDImage::Is3DDrawSurface() const {
    return mDisplay->mIs3D && mDisplay->mD3DInterface && mSurface && mSurface == mDisplay->mDrawSurface;
}

bool DDImage::Is3DDrawSurface(Image* image) {
    const DDImage* const surfaceImage = image->AsDDImage();
    return surfaceImage && surfaceImage->Is3DDrawSurface();
}

bool DDImage::LockSurface() {
    if (Is3DDrawSurface()) return false;
    if (mLockDepth == 0) {
        mLockInfo = {};
        if (!GetSurface() || platform::Failed(mSurface->Lock(mLockInfo))) return false;
    }
    ++mLockDepth;
    return true;
}

bool DDImage::UnlockSurface() {
    if (Is3DDrawSurface()) return false;
    if (mLockDepth > 0 && --mLockDepth == 0 && mSurface) mSurface->Unlock();
    return true;
}

platform::Result DDImage::SetSurface(const platform::SurfacePointer& surface) {
    mAdoptedSurface = true;
    mHardwareOnly = false;
    mSurface = surface;
    mWidth = surface->Width();
    mHeight = surface->Height();
    return 0;
}

void DDImage::SetVideoMemory(bool on) {
    if (on == mInVideoMemory) return;
    mInVideoMemory = on;
    GetBits();
    DeleteDDSurface();
}

bool DDImage::GenerateDDSurface() { return GenerateSurface(); }

const platform::SurfacePointer& DDImage::GetSurface() {
    GenerateSurface();
    return mSurface;
}

bool DDImage::GenerateSurface() {
    if (mSurface) return true;
    CommitBits();
    if (mHasAlpha) return false;
    mKeepSurface = true;
    if (mPalette || mNativeAlpha || mTexture) GetBits();

    std::lock_guard guard(mDisplay->mCritSect);
    unsigned use = mInVideoMemory ? platform::VideoMemory : platform::SystemMemory;
    if (platform::Failed(mDisplay->CreateSurface(use, mWidth, mHeight, nullptr, mSurface))) return false;
    mColorKey.reset();
    bool drawn = DrawOnSurface(*this, [this](const auto& layout, auto canvas) {
        if (!mBits) return;
        const uint32_t* pixels = mBits.get();
        const uint32_t* end = pixels + size_t(mWidth) * mHeight;
        if (mHasTrans) mColorKey = FreeColor(layout, pixels, end);
        const bool keyed = mHasTrans;
        const uint32_t key = mColorKey.value_or(0);
        RunFor(layout, [=, stride = mWidth, area = Rect(0, 0, mWidth, mHeight)] {
            MixRect(canvas, area, WordTexels{pixels}, stride, [=](uint32_t, uint32_t texel) {
                return Choose(keyed && texel >> 24 < 255, key, layout.FromArgb(texel));
            });
        });
    });
    if (!drawn) mSurface = nullptr;
    else if (mColorKey) mSurface->SetColorKey(*mColorKey);
    return drawn;
}

void DDImage::DeleteDDSurface() {
    if (!mSurface) return;
    if (!mBits && !mPalette && !mTexture) GetBits();
    mSurface = nullptr;
}

void DDImage::DeleteNonSurfaceData() {
    mBits = nullptr;
    mNativeAlpha = nullptr;
    mRLAdditive = nullptr;
    mRLAlpha = nullptr;
    mPalette = nullptr;
    mPaletteIndices = nullptr;
}

void DDImage::Create(int width, int height) {
    mBits = nullptr;
    mPalette = nullptr;
    mPaletteIndices = nullptr;
    mWidth = width;
    mHeight = height;
    BitsChanged();
}

uint32_t* DDImage::GetBits() {
    if (mBits || !mSurface) return MemoryImage::GetBits();
    if (mHardwareOnly) return nullptr;
    PixelArray bits = NewPixels(size_t(mWidth) * mHeight);
    DrawOnSurface(*this, [&, this](const auto& layout, auto canvas) {
        const uint32_t key = mColorKey.value_or(~0u);  // ~0 matches no colour
        for (int y = 0; y < mHeight; ++y) {
            const auto* row = canvas.At(0, y);
            uint32_t* out = &bits[size_t(y) * mWidth];
            for (int x = 0; x < mWidth; ++x) out[x] = (row[x] & cNativeColor) == key ? 0 : layout.ToArgb(row[x]);
        }
        mBits = std::move(bits);
    });
    return mBits.get();
}

void DDImage::BitsChanged() {
    MemoryImage::BitsChanged();
    mSurface = nullptr;
}

void DDImage::CommitBits() {
    if (!mSurface) MemoryImage::CommitBits();
}

bool DDImage::Palletize() {
    if (!MemoryImage::Palletize()) return false;
    DeleteDDSurface();
    return true;
}

void DDImage::PurgeBits() {
    if (mAdoptedSurface) return;
    mPurgeWanted = true;
    CommitBits();
    if (mDisplay->mIs3D) {
        if (mSurface) {
            GetBits();
            DeleteDDSurface();
        }
    } else if (mKeepSurface && GenerateSurface()) {
        mBits = nullptr;
        mPaletteIndices = nullptr;
        mPalette = nullptr;
        return;
    }
    MemoryImage::PurgeBits();
}

void DDImage::ReInit() {
    MemoryImage::ReInit();
    if (mKeepSurface) GenerateSurface();
}

void DDImage::DeleteNativeData() {
    if (mAdoptedSurface) return;
    MemoryImage::DeleteNativeData();
    DeleteDDSurface();
}

void DDImage::DeleteExtraBuffers() {
    if (mAdoptedSurface) return;
    MemoryImage::DeleteExtraBuffers();
    DeleteDDSurface();
}

// Which engine draws.

bool DDImage::DrawsOnSurface() const { return !mHasAlpha && !mHasTrans && !mDisplay->mIs3D; }

void DDImage::SurfaceDrawn() {
    if (!mSurface) return;
    DeleteNonSurfaceData();
    ++mChangeCount;  // a texture still shows the old picture
}

bool DDImage::PolyFill3D(const Point* vertices, int count, const Rect* clip, const Color& color, int mode, int offsetX,
                         int offsetY, bool) {
    if (!Is3DDrawSurface()) return false;
    mDisplay->mD3DInterface->FillPoly(vertices, count, clip, color, mode, offsetX, offsetY);
    return true;
}

void DDImage::FillRect(const Rect& rect, const Color& color, int mode) {
    if (Is3DDrawSurface()) return mDisplay->mD3DInterface->FillRect(rect, color, mode);
    CommitBits();
    if (!DrawsOnSurface()) return MemoryImage::FillRect(rect, color, mode);
    if (mode == DrawNormal) NormalFillRect(rect, color);
    if (mode == DrawAdditive) AdditiveFillRect(rect, color);
    SurfaceDrawn();
}

// Horizontal and vertical lines are filled as rectangles.
static std::optional<Rect> StraightLine(double startX, double startY, double endX, double endY) {
    if (startX != endX && startY != endY) return std::nullopt;
    int left = int(std::min(startX, endX)), right = int(std::max(startX, endX));
    int top = int(std::min(startY, endY)), bottom = int(std::max(startY, endY));
    return Rect(left, top, startY == endY ? right - left + 1 : 1, startY == endY ? 1 : bottom - top + 1);
}

void DDImage::DrawLine(double startX, double startY, double endX, double endY, const Color& color, int mode) {
    if (Is3DDrawSurface()) return mDisplay->mD3DInterface->DrawLine(color, mode, startX, startY, endX, endY);
    if (!DrawsOnSurface()) return MemoryImage::DrawLine(startX, startY, endX, endY, color, mode);
    if (auto line = StraightLine(startX, startY, endX, endY)) return FillRect(*line, color, mode);
    CommitBits();
    if (mode == DrawNormal) NormalDrawLine(startX, startY, endX, endY, color);
    if (mode == DrawAdditive) AdditiveDrawLine(startX, startY, endX, endY, color);
    SurfaceDrawn();
}

void DDImage::DrawLineAA(double startX, double startY, double endX, double endY, const Color& color, int mode) {
    if (Is3DDrawSurface()) return mDisplay->mD3DInterface->DrawLine(color, mode, startX, startY, endX, endY);
    if (!DrawsOnSurface()) return MemoryImage::DrawLineAA(startX, startY, endX, endY, color, mode);
    if (auto line = StraightLine(startX, startY, endX, endY)) return FillRect(*line, color, mode);
    CommitBits();
    if (mode == DrawNormal) NormalDrawLineAA(startX, startY, endX, endY, color);
    if (mode == DrawAdditive) AdditiveDrawLineAA(startX, startY, endX, endY, color);
    SurfaceDrawn();
}

// Such a picture is copied faster than it is painted as a texture.
static bool IsBackground(DDImage& picture) {
    picture.CommitBits();
    return picture.mWidth >= 512 && picture.mHeight >= 512 && !picture.mHasTrans && !picture.mVolatile;
}

void DDImage::Blt(Image* image, int x, int y, const Rect& source, const Color& color, int mode) {
    MemoryImage* const picture = image->AsMemoryImage();
    CommitBits();
    if (Is3DDrawSurface()) {
        D3DInterface& renderer = *mDisplay->mD3DInterface;
        DDImage* const other = image->AsDDImage();
        const bool isPlain = other && mode == DrawNormal && color == Color::White;
        if (isPlain && IsBackground(*other)) other->GenerateSurface();
        if (isPlain && other->mSurface && !other->mHasAlpha) {
            renderer.Flush();  // what was drawn before must lie below
            if (CopySurface(*other, Rect(x, y, source.width, source.height), source)) return;
        }
        if (picture) renderer.Blt(picture, float(x), float(y), source, color, mode, false);
        return;
    }
    bool isCursorArea = this == mDisplay->mOldCursorAreaImage.Get() || this == mDisplay->mNewCursorAreaImage.Get();
    if (mHasAlpha || mHasTrans || (mDisplay->mIs3D && !isCursorArea)) {
        return MemoryImage::Blt(image, x, y, source, color, mode);
    }
    if (mode == DrawNormal) NormalBlt(image, x, y, source, color);
    if (mode == DrawAdditive) AdditiveBlt(image, x, y, source, color);
    SurfaceDrawn();
}

// False when a rectangle reaches beyond its surface; the caller's slower drawing can clip it.
bool DDImage::CopySurface(DDImage& source, const Rect& destination, const Rect& from) {
    const platform::SurfacePointer target = GetSurface(), origin = source.GetSurface();
    if (!target || !origin) return false;
    return !platform::Failed(target->Blt(ToBox(destination), *origin, ToBox(from), source.mHasTrans));
}

void DDImage::BltF(Image* image, float x, float y, const Rect& source, const Rect& clip, const Color& color, int mode) {
    if (!Is3DDrawSurface()) return MemoryImage::BltF(image, x, y, source, clip, color, mode);
    MemoryImage* const picture = image->AsMemoryImage();
    if (!picture) return;
    DRect whole(x, y, source.width, source.height);
    DRect seen = whole.Intersection(DRect(clip.x, clip.y, clip.width, clip.height));
    if (seen.width == whole.width && seen.height == whole.height) {
        mDisplay->mD3DInterface->Blt(picture, x, y, source, color, mode, true);
    } else if (seen.width != 0 && seen.height != 0) {
        mDisplay->mD3DInterface->BltClipF(picture, x, y, source, &clip, color, mode);
    }
}

void DDImage::BltMirror(Image* image, int x, int y, const Rect& source, const Color& color, int mode) {
    CommitBits();
    if (Is3DDrawSurface()) {
        MemoryImage* picture = image->AsMemoryImage();
        if (picture) mDisplay->mD3DInterface->BltMirror(picture, float(x), float(y), source, color, mode);
        return;
    }
    if (mode == DrawNormal) NormalBltMirror(image, x, y, source, color);
    if (mode == DrawAdditive) AdditiveBltMirror(image, x, y, source, color);
    SurfaceDrawn();
}

}

#include "framework/display/images/MemoryImage.h"

#include <vector>

#include "framework/app/LumoAppBase.h"
#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/pixels/PixelWalks.h"

namespace Lumo {

namespace {
PixelArray CopyOf(const PixelArray& from, size_t count) {
    if (!from) return nullptr;
    PixelArray copy = NewPixels(count);
    std::copy_n(from.get(), count, copy.get());
    return copy;
}

template <class T> std::unique_ptr<T[]> CopyOf(const std::unique_ptr<T[]>& from, size_t count) {
    if (!from) return nullptr;
    auto copy = std::make_unique_for_overwrite<T[]>(count);
    std::copy_n(from.get(), count, copy.get());
    return copy;
}

// For each pixel, how many of its kind follow in the row, itself included; at most 255.
template <class Texels, class KindOf>
std::unique_ptr<uint8_t[]> CountRuns(Texels texels, int width, int height, KindOf kindOf) {
    auto runs = std::make_unique_for_overwrite<uint8_t[]>(size_t(width) * size_t(height));
    uint8_t* row = runs.get();
    for (int y = 0; y < height; ++y, row += width, texels = texels + width) {
        int length = 0, next = -1;
        for (int x = width - 1; x >= 0; --x) {
            const int kind = kindOf(texels[x]);
            length = kind == next ? std::min(length + 1, 255) : 1;
            next = kind;
            row[x] = uint8_t(length);
        }
    }
    return runs;
}

int KindOfAlpha(uint32_t pixel) { return pixel >> 24 == 0 ? 0 : pixel >> 24 == 255 ? 1 : 2; }
int KindOfColor(uint32_t pixel) { return (pixel & 0xFFFFFF) != 0; }

// The colours in the order of their first appearance; false when there are more than 256.
bool MakePaletteIndices(const uint32_t* pixels, size_t count, uint8_t* indices, uint32_t* palette) {
    std::vector<std::pair<uint32_t, uint8_t>> known;  // sorted by colour
    known.reserve(256);
    for (size_t i = 0; i < count; ++i) {
        const uint32_t color = pixels[i];
        if (i > 0 && color == pixels[i - 1]) {
            indices[i] = indices[i - 1];
            continue;
        }
        auto place = std::lower_bound(known.begin(), known.end(), std::pair<uint32_t, uint8_t>(color, 0));
        if (place == known.end() || place->first != color) {
            if (known.size() == 256) return false;
            palette[known.size()] = color;
            place = known.insert(place, {color, uint8_t(known.size())});
        }
        indices[i] = place->second;
    }
    // CommitBits looks at the whole palette, so unused entries repeat a colour of the picture.
    std::fill(palette + known.size(), palette + 256, known.empty() ? 0 : palette[0]);
    return true;
}
}

MemoryImage::MemoryImage() : MemoryImage(gLumoAppBase) {}

MemoryImage::MemoryImage(LumoAppBase* app) : mApp(app) { JoinApplication(); }

MemoryImage::MemoryImage(const MemoryImage& other)
    : Image(other),
      mChangeCount(other.mChangeCount),
      mTextureFlags(other.mTextureFlags),
      mForced(other.mForced),
      mHasTrans(other.mHasTrans),
      mHasAlpha(other.mHasAlpha),
      mVolatile(other.mVolatile),
      mPurgeWanted(other.mPurgeWanted),
      mPaletteWanted(other.mPaletteWanted),
      mNativeLayout(other.mNativeLayout),
      mCommitPending(other.mCommitPending),
      mApp(other.mApp) {
    const size_t count = PixelCount();
    if (other.mBits || other.mPalette) {
        mBits = CopyOf(other.mBits, count);
    } else {
        // The source goes back to the form it had.
        auto& source = const_cast<MemoryImage&>(other);
        source.GetBits();
        mBits = CopyOf(source.mBits, count);
        source.mBits = nullptr;
    }
    mPalette = CopyOf(other.mPalette, 256);
    mPaletteIndices = CopyOf(other.mPaletteIndices, count);
    mNativeAlpha = CopyOf(other.mNativeAlpha, other.mPalette ? 256 : count);
    mRLAlpha = CopyOf(other.mRLAlpha, count);
    mRLAdditive = CopyOf(other.mRLAdditive, count);
    JoinApplication();
}

MemoryImage::~MemoryImage() { LeaveApplication(); }

void MemoryImage::JoinApplication() {
    if (LumoAppBase* const app = App()) app->AddMemoryImage(this);
}

void MemoryImage::LeaveApplication() {
    if (LumoAppBase* const app = App()) app->RemoveMemoryImage(this);
}

LumoAppBase* MemoryImage::App() const { return gLumoAppBase ? mApp : nullptr; }

size_t MemoryImage::PixelCount() const { return size_t(std::max(mWidth, 0)) * size_t(std::max(mHeight, 0)); }

void MemoryImage::Create(int width, int height) {
    mBits = nullptr;
    DropPalette();
    mHasTrans = mHasAlpha = true;
    mWidth = width;
    mHeight = height;
    BitsChanged();
}

void MemoryImage::SetBits(const uint32_t* bits, int width, int height, bool commit) {
    if (bits == mBits.get()) return;
    const size_t oldCount = PixelCount();
    DropPalette();
    mWidth = width;
    mHeight = height;
    if (!mBits || PixelCount() != oldCount) mBits = NewPixels(PixelCount());
    std::copy_n(bits, PixelCount(), mBits.get());
    BitsChanged();
    if (commit) CommitBits();
}

ImageLib::Image MemoryImage::CopyPixels() {
    const uint32_t* const bits = GetBits();
    if (!bits) return {};
    return {mWidth, mHeight, {bits, bits + PixelCount()}};
}

uint32_t* MemoryImage::GetBits() {
    if (mBits) return mBits.get();
    mBits = NewPixels(PixelCount());
    if (mPalette) {
        ExpandPalette();
    } else if (mNativeAlpha) {
        ExpandNativeData();
    } else {
        std::fill_n(mBits.get(), PixelCount(), 0);
        LumoAppBase* const app = App();
        if (mTexture && app && app->ddInterface && app->ddInterface->mD3DInterface)
            app->ddInterface->mD3DInterface->RecoverBits(this);
    }
    return mBits.get();
}

void MemoryImage::ExpandPalette() {
    const PaletteTexels texels{mPaletteIndices.get(), mPalette.get()};
    for (size_t i = 0, count = PixelCount(); i < count; ++i) mBits[i] = texels[i];
    DropPalette();
}

void MemoryImage::ExpandNativeData() {
    const NativeDisplay& layout = mNativeLayout;
    const auto channel = [](uint32_t word, uint32_t mask, int top) {
        return (((word & mask) << 8) / ((word >> 24) + 1) & mask) << 8 >> top;
    };
    for (size_t i = 0, count = PixelCount(); i < count; ++i) {
        const uint32_t word = mNativeAlpha[i];
        mBits[i] = (word & 0xFF000000) | channel(word, layout.mRedMask, layout.mRedShift + layout.mRedBits) << 16 |
                   channel(word, layout.mGreenMask, layout.mGreenShift + layout.mGreenBits) << 8 |
                   channel(word, layout.mBlueMask, layout.mBlueShift + layout.mBlueBits);
    }
}

void MemoryImage::DropPalette() {
    if (!mPalette) return;
    mPalette = nullptr;
    mPaletteIndices = nullptr;
    mNativeAlpha = nullptr;  // it was made from the palette
}

void MemoryImage::Clear() {
    std::fill_n(GetBits(), PixelCount(), 0);
    if (!mForced) mHasTrans = true;
    BitsChanged();
}

void MemoryImage::BitsChanged() {
    ++mChangeCount;
    mCommitPending = true;
    mNativeAlpha = nullptr;
    mRLAlpha = nullptr;
    mRLAdditive = nullptr;
}

void MemoryImage::CommitBits() {
    if (!mCommitPending || mForced) return;
    mCommitPending = false;
    const uint32_t* const words = mBits ? mBits.get() : mPalette.get();
    if (!words) {
        mHasTrans = true;
        mHasAlpha = false;
        return;
    }
    const size_t count = mBits ? PixelCount() : 256;
    uint32_t clear = 0, soft = 0;
    RunWide([&, words, count] {
        uint32_t anyClear = 0, anySoft = 0;
        for (size_t i = 0; i < count; ++i) {
            const uint32_t alpha = words[i] >> 24;
            anyClear |= alpha == 0;
            anySoft |= alpha - 1 < 254;
        }
        clear = anyClear;
        soft = anySoft;
    });
    mHasTrans = clear;
    mHasAlpha = soft;
}

void MemoryImage::SetImageMode(bool hasTrans, bool hasAlpha) {
    mForced = true;
    mHasTrans = hasTrans;
    mHasAlpha = hasAlpha;
}

void MemoryImage::SetVolatile(bool isVolatile) { mVolatile = isVolatile; }

uint32_t* MemoryImage::GetNativeAlphaData(NativeDisplay* display) {
    if (mNativeAlpha) return mNativeAlpha.get();
    CommitBits();
    const uint32_t* const words = mPalette ? mPalette.get() : GetBits();
    const size_t count = mPalette ? 256 : PixelCount();
    mNativeAlpha = std::make_unique_for_overwrite<uint32_t[]>(count);
    mNativeLayout = *display;
    RunWide([words, count, out = mNativeAlpha.get(), layout = mNativeLayout] {
        const uint32_t red = layout.mRedMask, green = layout.mGreenMask, blue = layout.mBlueMask;
        const int redDown = 24 - layout.mRedBits, greenDown = 16 - layout.mGreenBits, blueDown = 8 - layout.mBlueBits;
        const int redUp = layout.mRedShift, greenUp = layout.mGreenShift, blueUp = layout.mBlueShift;
        NO_OVERLAP
        for (size_t i = 0; i < count; ++i) {
            const uint32_t word = words[i], factor = (word >> 24) + 1;
            out[i] = (word & 0xFF000000) | (((word & 0xFF0000) * factor >> 8 >> redDown << redUp) & red) |
                     (((word & 0xFF00) * factor >> 8 >> greenDown << greenUp) & green) |
                     (((word & 0xFF) * factor >> 8 >> blueDown << blueUp) & blue);
        }
    });
    return mNativeAlpha.get();
}

uint8_t* MemoryImage::GetRLAlphaData() {
    if (mRLAlpha) return mRLAlpha.get();
    CommitBits();
    if (mPalette)
        mRLAlpha = CountRuns(PaletteTexels{mPaletteIndices.get(), mPalette.get()}, mWidth, mHeight, KindOfAlpha);
    else mRLAlpha = CountRuns(WordTexels{mNativeAlpha ? mNativeAlpha.get() : GetBits()}, mWidth, mHeight, KindOfAlpha);
    return mRLAlpha.get();
}

uint8_t* MemoryImage::GetRLAdditiveData(NativeDisplay* display) {
    if (mRLAdditive) return mRLAdditive.get();
    const uint32_t* const native = GetNativeAlphaData(display);
    if (mPalette) mRLAdditive = CountRuns(PaletteTexels{mPaletteIndices.get(), native}, mWidth, mHeight, KindOfColor);
    else mRLAdditive = CountRuns(WordTexels{native}, mWidth, mHeight, KindOfColor);
    return mRLAdditive.get();
}

bool MemoryImage::Palletize() {
    CommitBits();
    if (mPalette) return true;
    const uint32_t* const bits = GetBits();
    if (!bits) return false;

    auto indices = std::make_unique_for_overwrite<uint8_t[]>(PixelCount());
    auto palette = std::make_unique_for_overwrite<uint32_t[]>(256);
    mPaletteWanted = MakePaletteIndices(bits, PixelCount(), indices.get(), palette.get());
    if (!mPaletteWanted) return false;
    mPaletteIndices = std::move(indices);
    mPalette = std::move(palette);
    mBits = nullptr;
    mNativeAlpha = nullptr;
    return true;
}

void MemoryImage::PurgeBits() {
    mPurgeWanted = true;
    LumoAppBase* const app = App();
    if (!app || !app->ddInterface) return;
    if (app->Is3DAccelerated()) {
        // The pixels may be dropped only when an up-to-date texture holds them.
        if (!mTexture || !app->ddInterface->mD3DInterface->CreateImageTexture(this)) return;
        DropPalette();
    } else {
        if (!mBits && !mPalette) return;
        GetNativeAlphaData(app->ddInterface.get());
    }
    mBits = nullptr;
}

void MemoryImage::ReInit() {
    if (mPaletteWanted) Palletize();
    if (mPurgeWanted) PurgeBits();
}

// A picture that has no pixels yet is left alone: another thread may be about to fill it.
void MemoryImage::KeepSomePixels() {
    if (!mBits && !mPalette && (mNativeAlpha || mTexture)) GetBits();
}

void MemoryImage::DeleteNativeData() {
    KeepSomePixels();
    mNativeAlpha = nullptr;
    mRLAdditive = nullptr;
}

void MemoryImage::DeleteSWBuffers() {
    DeleteNativeData();
    mRLAlpha = nullptr;
}

void MemoryImage::Delete3DBuffers() {
    if (LumoAppBase* const app = App()) app->Remove3DData(this);
}

void MemoryImage::DeleteExtraBuffers() {
    DeleteSWBuffers();
    Delete3DBuffers();
}

}

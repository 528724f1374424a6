#include "framework/display/accelerated/D3DRenderer.h"

#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/display/accelerated/TexturePixels.h"
#include "framework/display/images/MemoryImage.h"

namespace Lumo {

using platform::Primitive;
using platform::TLVertex;

namespace {

constexpr uint32_t cOpaqueBlack = 0xFF000000;

TLVertex PlainCorner(double x, double y, const Color& color) {
    return {float(x), float(y), 0, 1, color.Limited().ToInt(), 0, 0, 0};
}

}

D3DRenderer::D3DRenderer() = default;
D3DRenderer::~D3DRenderer() { Cleanup(); }

// Set-up and frame.

bool D3DRenderer::InitFromDDInterface(DDInterface& display) {
    Cleanup();
    gD3DLastError.clear();
    mDisplay = &display;
    mDrawSurface = display.mDrawSurface;
    return InitD3D();
}

bool D3DRenderer::InitD3D() {
    std::unique_ptr<platform::TriangleDevice> device;
    platform::TriangleDeviceDescription description;
    std::vector<platform::PixelFormat> formats;
    if (CheckError(CreateTriangleDevice(mDrawSurface, device), "CreateDevice IID_IDirect3DHALDevice") ||
        CheckError(device->GetDescription(description), "") ||
        CheckError(device->GetTextureFormats(formats), "EnumTextureFormats")) {
        return false;
    }
    constexpr int cMostTexels = 1024, cAnyAspect = 65536;
    mLimits = {};
    if (description.maxTextureWidth) {
        mLimits.minWidth = std::max(description.minTextureWidth, 1);
        mLimits.minHeight = std::max(description.minTextureHeight, 1);
        mLimits.maxWidth = std::min(description.maxTextureWidth, cMostTexels);
        mLimits.maxHeight = std::min(description.maxTextureHeight, cMostTexels);
        mLimits.maxAspect = description.maxTextureAspect ? description.maxTextureAspect : cAnyAspect;
    }
    for (const platform::PixelFormat& format : formats) mLimits.formats |= GetPixelFormatCode(format);
    if (!description.alphaPalettes) mLimits.formats &= ~Palette8;
    device->Clear(cOpaqueBlack);
    mBatch.Open(std::move(device));
    return true;
}

void D3DRenderer::Cleanup() {
    EndScene();
    mBatch.Close();
    mDrawSurface = nullptr;
    std::lock_guard guard(mTexturesLock);
    for (auto& [image, texture] : mTextures) image->mTexture = nullptr;
    mTextures.clear();
}

bool D3DRenderer::PreDraw() {
    if (!mBatch.Device() || mDisplay->mApp->sizeMinimized) return false;
    if (mSceneOpen) return true;
    platform::TriangleDevice& device = *mBatch.Device();
    gD3DRenderTargetFailed = platform::Failed(device.SetRenderTarget(mDrawSurface));
    if (gD3DRenderTargetFailed) return false;
    if (D3DRenderOptions.wireframe) device.Clear(cOpaqueBlack);
    device.SetFill(D3DRenderOptions.wireframe ? platform::Fill::Wireframe : platform::Fill::Solid);
    if (device.BeginScene() != 0) return false;
    mBatch.StartScene();
    return mSceneOpen = true;
}

void D3DRenderer::Flush() { mBatch.Flush(); }

void D3DRenderer::EndScene() {
    if (!mSceneOpen) return;
    mBatch.Flush();
    mBatch.Device()->EndScene();
    mSceneOpen = false;
    gD3DLastError.clear();
}

// Textures of pictures.

bool D3DRenderer::CreateImageTexture(MemoryImage* image) {
    if (!mBatch.Device()) return false;
    const bool isNew = !image->mTexture;
    if (isNew) {
        std::lock_guard guard(mTexturesLock);
        auto& texture = mTextures[image] = std::make_unique<TextureData>();
        image->mTexture = texture.get();
    }
    if (!image->mTexture->CheckCreateTextures(*image, mBatch, *mDisplay->mDD, mLimits)) return false;
    if (isNew && image->mPurgeWanted) image->PurgeBits();
    return true;
}

bool D3DRenderer::RecoverBits(MemoryImage* image) {
    const TextureData* texture = image->mTexture;
    return texture && texture->ChangeCount() == image->mChangeCount && texture->ReadPixels(image->mBits.get());
}

void D3DRenderer::RemoveImage(MemoryImage* image) {
    std::lock_guard guard(mTexturesLock);
    if (mTextures.erase(image)) image->mTexture = nullptr;
}

// Pictures.

const TextureData* D3DRenderer::PrepareTexture(MemoryImage* image, int mode, bool linear) {
    if (!PreDraw() || !CreateImageTexture(image)) return nullptr;
    mBatch.SetupDrawMode(mode);
    mBatch.SetLinearFilter(linear);
    return image->mTexture;
}

void D3DRenderer::Blt(MemoryImage* image, float x, float y, const Rect& source, const Color& color, int mode,
                      bool linear) {
    BltTransformed(image, nullptr, color, mode, source, Matrix3(), linear, x, y, false);
}

void D3DRenderer::BltClipF(MemoryImage* image, float x, float y, const Rect& source, const Rect* clip,
                           const Color& color, int mode) {
    BltTransformed(image, clip, color, mode, source, Matrix3(), true, x, y, false);
}

void D3DRenderer::BltMirror(MemoryImage* image, float x, float y, const Rect& source, const Color& color, int mode) {
    Matrix3 matrix;
    matrix.Translate(-float(source.width), 0);
    matrix.Scale(-1, 1);
    BltTransformed(image, nullptr, color, mode, source, matrix, false, x, y, false);
}

void D3DRenderer::StretchBlt(MemoryImage* image, const Rect& destination, const Rect& source, const Rect& clip,
                             const Color& color, int mode, bool fastStretch, bool mirror) {
    if (source.IsEmpty()) return;
    const float scaleX = float(destination.width) / float(source.width),
                scaleY = float(destination.height) / float(source.height);
    Matrix3 matrix;
    if (mirror) matrix.Translate(-float(source.width), 0);
    matrix.Scale(mirror ? -scaleX : scaleX, scaleY);
    BltTransformed(image, &clip, color, mode, source, matrix, !fastStretch, float(destination.x), float(destination.y),
                   false);
}

void D3DRenderer::BltRotated(MemoryImage* image, float x, float y, const Rect& clip, const Color& color, int mode,
                             float centerX, float centerY, const Rect& source, double angle) {
    Matrix3 matrix;
    matrix.Translate(-centerX, -centerY);
    matrix.Rotate(float(angle));
    matrix.Translate(x + centerX, y + centerY);
    BltTransformed(image, &clip, color, mode, source, matrix, true, 0, 0, false);
}

void D3DRenderer::BltTransformed(MemoryImage* image, const Rect* clip, const Color& color, int mode, const Rect& source,
                                 const Matrix3& matrix, bool linear, float x, float y, bool centered) {
    if (const TextureData* texture = PrepareTexture(image, mode, linear))
        texture->BltTransformed(mBatch, source, color, matrix, clip, x, y, centered);
}

void D3DRenderer::DrawTrianglesTex(const TriVertex triangles[][3], int count, const Rect& clip, const Color& color,
                                   int mode, MemoryImage* image, float offsetX, float offsetY, bool linear) {
    if (const TextureData* texture = PrepareTexture(image, mode, linear))
        texture->DrawTrianglesTex(mBatch, triangles, count, color, clip, offsetX, offsetY);
}

// Plain colour.

bool D3DRenderer::PrepareColor(const Color& color, int mode) {
    if (!PreDraw() || color.alpha <= 0) return false;
    mBatch.SetupDrawMode(mode);
    mBatch.BindTexture(nullptr);
    return true;
}

void D3DRenderer::FillRect(const Rect& rect, const Color& color, int mode) {
    if (!PrepareColor(color, mode)) return;
    const double left = rect.x - 0.5, top = rect.y - 0.5, right = left + rect.width, bottom = top + rect.height;
    const TLVertex corners[] = {PlainCorner(left, top, color), PlainCorner(left, bottom, color),
                                PlainCorner(right, bottom, color), PlainCorner(right, top, color)};
    mBatch.DrawPolyClipped(nullptr, corners, 4);
}

void D3DRenderer::DrawLine(const Color& color, int mode, double startX, double startY, double endX, double endY) {
    if (!PrepareColor(color, mode)) return;
    // The device leaves out a line's last pixel.
    const TLVertex corners[] = {PlainCorner(startX, startY, color), PlainCorner(endX, endY, color),
                                PlainCorner(endX + 0.5, endY + 0.5, color)};
    mBatch.DrawPrimitiveBatched(Primitive::LineStrip, corners, 3);
}

void D3DRenderer::FillPoly(const Point* vertices, int count, const Rect* clip, const Color& color, int mode,
                           int offsetX, int offsetY) {
    if (count < 3 || !PrepareColor(color, mode)) return;
    VertexList corners;
    for (int i = 0; i < count; ++i)
        corners.push_back(PlainCorner(vertices[i].x + offsetX, vertices[i].y + offsetY, color));
    mBatch.DrawPolyClipped(clip, corners.data(), count);
}

}

#include "framework/display/accelerated/TextureData.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "framework/display/accelerated/TexturePixels.h"

namespace Lumo {
namespace {

int ChooseFormat(const MemoryImage& image, int formats) {
    if (image.mPaletteIndices && formats & Palette8) return Palette8;
    const bool opaque = !image.mHasAlpha && !image.mHasTrans;
    if (opaque && formats & R5G6B5 && !(image.mTextureFlags & RefusesR5G6B5)) return R5G6B5;
    return !(formats & A8R8G8B8) || (image.mTextureFlags & Wants4BitAlpha && formats & A4R4G4B4) ? A4R4G4B4 : A8R8G8B8;
}

}

void TextureLimits::GetBestTextureDimensions(int& width, int& height) const {
    const auto best = [](int size, int least, int most) {
        return std::max(size >= most ? most : int(std::bit_ceil(unsigned(std::max(size, 1)))), least);
    };
    width = best(width, minWidth, maxWidth);
    height = best(height, minHeight, maxHeight);
    while (int64_t(width) > int64_t(maxAspect) * height) height *= 2;
    while (int64_t(height) > int64_t(maxAspect) * width) width *= 2;
}

bool TextureData::CheckCreateTextures(MemoryImage& image, TriangleBatch& batch, platform::DisplayDevice& display,
                                      const TextureLimits& limits) {
    if (image.mWidth <= 0 || image.mHeight <= 0) return false;
    const bool isSameLayout =
        mFormat && mWidth == image.mWidth && mHeight == image.mHeight && mTextureFlags == image.mTextureFlags;
    if (isSameLayout && mChangeCount == image.mChangeCount) return true;

    batch.Flush();  // the waiting triangles show the old pixels
    image.DeleteSWBuffers();
    image.CommitBits();
    const int format = ChooseFormat(image, limits.formats);
    const bool needsTiles = !isSameLayout || format != mFormat;
    mFormat = format;
    mTextureFlags = image.mTextureFlags;
    mWidth = image.mWidth;
    mHeight = image.mHeight;
    if (needsTiles) CreateTextureDimensions(limits);
    if ((!needsTiles || CreateTextures(display)) && CopyPixels(image)) {
        mChangeCount = image.mChangeCount;
        return true;
    }
    mTiles.clear();
    mFormat = 0;
    return false;
}

// Tiles are as large as the device allows, except in the last column and row, which need less.
void TextureData::CreateTextureDimensions(const TextureLimits& limits) {
    mTileWidth = mWidth;
    mTileHeight = mHeight;
    limits.GetBestTextureDimensions(mTileWidth, mTileHeight);
    mColumns = (mWidth + mTileWidth - 1) / mTileWidth;
    mRows = (mHeight + mTileHeight - 1) / mTileHeight;

    Tile right{nullptr, mWidth % mTileWidth, mTileHeight}, bottom{nullptr, mTileWidth, mHeight % mTileHeight};
    if (right.width) limits.GetBestTextureDimensions(right.width, right.height);
    else right.width = mTileWidth;
    if (bottom.height) limits.GetBestTextureDimensions(bottom.width, bottom.height);
    else bottom.height = mTileHeight;
    Tile corner{nullptr, right.width, bottom.height};
    limits.GetBestTextureDimensions(corner.width, corner.height);

    mTiles.assign(size_t(mColumns) * size_t(mRows), {nullptr, mTileWidth, mTileHeight});
    for (size_t i = size_t(mColumns) - 1; i < mTiles.size(); i += size_t(mColumns)) mTiles[i] = right;
    std::fill(mTiles.end() - mColumns, mTiles.end(), bottom);
    mTiles.back() = corner;
}

bool TextureData::CreateTextures(platform::DisplayDevice& display) {
    return std::none_of(mTiles.begin(), mTiles.end(), [&](Tile& tile) {
        return platform::Failed(
            display.CreateSurface(platform::Texture, tile.width, tile.height, &MakePixelFormat(mFormat), tile.surface));
    });
}

bool TextureData::CopyPixels(MemoryImage& image) {
    mPalette.clear();
    if (mFormat == Palette8) mPalette.assign(image.mPalette.get(), image.mPalette.get() + 256);
    for (int i = 0; const Tile& tile : mTiles) {
        if (mFormat == Palette8) tile.surface->SetPalette(mPalette.data());
        const int x = i % mColumns * mTileWidth, y = i / mColumns * mTileHeight;
        if (!CopyImageToTexture(*tile.surface, mFormat, image, x, y)) return false;
        ++i;
    }
    return true;
}

int64_t TextureData::MemorySize() const {
    int64_t bytes = 0;
    for (const Tile& tile : mTiles)
        if (tile.surface) bytes += int64_t(tile.width) * tile.height * tile.surface->Format().bits / 8;
    return bytes;
}

bool TextureData::ReadPixels(uint32_t* pixels) const {
    for (int i = 0; const Tile& tile : mTiles) {
        const int x = i % mColumns * mTileWidth, y = i / mColumns * mTileHeight;
        if (!CopyTextureToPixels(*tile.surface, mFormat, mPalette.data(), pixels + ptrdiff_t(y) * mWidth + x,
                                 std::min(tile.width, mWidth - x), std::min(tile.height, mHeight - y), mWidth))
            return false;
        ++i;
    }
    return !mTiles.empty();
}

TextureData::Piece TextureData::GetTexture(int x, int y, int width, int height) const {
    const Tile& tile = mTiles[size_t(y / mTileHeight * mColumns + x / mTileWidth)];
    const int left = x % mTileWidth, top = y % mTileHeight;
    const int right = std::min(left + width, tile.width), bottom = std::min(top + height, tile.height);
    const auto share = [](int place, int size) { return float(place) / float(size); };
    Piece piece{tile, right - left, bottom - top};
    piece.left = share(left, tile.width);
    piece.top = share(top, tile.height);
    piece.right = share(right, tile.width);
    piece.bottom = share(bottom, tile.height);
    return piece;
}

void TextureData::BltTransformed(TriangleBatch& batch, const Rect& source, const Color& color, const Matrix3& matrix,
                                 const Rect* clip, float x, float y, bool centered) const {
    const uint32_t diffuse = color.Limited().ToInt();
    const Rect seen = source.Intersection(Rect(0, 0, mWidth, mHeight));
    if (seen.IsEmpty() || diffuse >> 24 == 0) return;
    // Pixel centres lie at whole coordinates, texel centres between them.
    const float originX = centered ? -float(source.width) / 2 : 0, originY = centered ? -float(source.height) / 2 : 0;
    const float correction = centered ? 0 : 0.5f;

    const int right = seen.x + seen.width, bottom = seen.y + seen.height;
    for (int row = seen.y, height = 0; row < bottom; row += height) {
        for (int column = seen.x, width = 0; column < right; column += width) {
            const Piece piece = GetTexture(column, row, right - column, bottom - row);
            width = piece.width;
            height = piece.height;
            const float localX = originX + float(column - source.x), localY = originY + float(row - source.y);
            const auto corner = [&](int toRight, int down, float u, float v) {
                const FloatPoint place = matrix.TransformPoint(localX + float(toRight), localY + float(down));
                return platform::TLVertex{
                    place.x + (x - correction), place.y + (y - correction), 0, 1, diffuse, 0, u, v};
            };
            const platform::TLVertex corners[] = {
                corner(0, 0, piece.left, piece.top), corner(0, height, piece.left, piece.bottom),
                corner(width, height, piece.right, piece.bottom), corner(width, 0, piece.right, piece.top)};
            batch.BindTexture(piece.tile.surface);
            batch.DrawPolyClipped(clip, corners, 4);
        }
    }
}

void TextureData::DrawTrianglesTex(TriangleBatch& batch, const TriVertex triangles[][3], int count, const Color& color,
                                   const Rect& clip, float offsetX, float offsetY) const {
    const uint32_t diffuse = color.Limited().ToInt();
    const float maxU = float(mWidth) / float(mTileWidth), maxV = float(mHeight) / float(mTileHeight);
    VertexList corners(3);
    for (int i = 0; i < count; ++i) {
        std::transform(triangles[i], triangles[i] + 3, corners.begin(), [=](const TriVertex& corner) {
            return platform::TLVertex{
                offsetX + corner.x, offsetY + corner.y, 0, 1, corner.color ? corner.color : diffuse, 0,
                corner.u * maxU,    corner.v * maxV};
        });
        if (mTiles.size() == 1) {
            batch.BindTexture(mTiles[0].surface);
            batch.DrawPolyClipped(&clip, corners.data(), 3);
        } else {
            DrawOnTiles(batch, corners, clip);
        }
    }
}

// Texture coordinates are measured in tiles here.
void TextureData::DrawOnTiles(TriangleBatch& batch, const VertexList& triangle, const Rect& clip) const {
    for (const platform::TLVertex& corner : triangle)
        if (!std::isfinite(corner.tu) || !std::isfinite(corner.tv)) return;
    const auto range = [&](VertexComponent component, int tiles) {
        const auto [least, most] =
            std::minmax({triangle[0].*component, triangle[1].*component, triangle[2].*component});
        return std::pair(int(std::clamp(std::floor(least), 0.f, float(tiles))),
                         int(std::clamp(std::ceil(most), 0.f, float(tiles))));
    };
    const auto columns = range(&platform::TLVertex::tu, mColumns), rows = range(&platform::TLVertex::tv, mRows);
    for (int row = rows.first; row < rows.second; ++row) {
        for (int column = columns.first; column < columns.second; ++column) {
            const Tile& tile = mTiles[size_t(row * mColumns + column)];
            VertexList corners = triangle;
            for (platform::TLVertex& corner : corners) {
                corner.tu = (corner.tu - float(column)) * float(mTileWidth) / float(tile.width);
                corner.tv = (corner.tv - float(row)) * float(mTileHeight) / float(tile.height);
            }
            corners = ClipToUnitTexCoords(corners);
            if (corners.size() < 3) continue;
            batch.BindTexture(tile.surface);
            batch.DrawPolyClipped(&clip, corners.data(), int(corners.size()));
        }
    }
}

}

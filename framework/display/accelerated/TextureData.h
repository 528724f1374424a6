#pragma once
#include <cstdint>
#include <vector>

#include "framework/display/Color.h"
#include "framework/display/accelerated/TriangleBatch.h"
#include "framework/display/geometry/Matrix3.h"
#include "framework/display/geometry/Rect.h"
#include "framework/display/geometry/TriVertex.h"
#include "platform/display/DisplayDevice.h"

namespace Lumo {

class MemoryImage;

// Which textures the device supports.
struct TextureLimits {
    int minWidth = 64, minHeight = 64, maxWidth = 64, maxHeight = 64;
    int maxAspect = 1;
    int formats = 0;  // bits of TextureFormat

    void GetBestTextureDimensions(int& width, int& height) const;  // powers of two that hold the size, if possible
};

// A picture as textures: a grid of tiles, since their size is limited.
class TextureData {
public:
    // Brings the tiles up to date. False when there are none; the next call tries again.
    bool CheckCreateTextures(MemoryImage& image, TriangleBatch& batch, platform::DisplayDevice& display,
                             const TextureLimits& limits);
    bool ReadPixels(uint32_t* pixels) const;
    int ChangeCount() const { return mChangeCount; }  // the picture's, when it was last read
    int Format() const { return mFormat; }
    int64_t MemorySize() const;

    // Pixels outside the picture count as transparent.
    void BltTransformed(TriangleBatch& batch, const Rect& source, const Color& color, const Matrix3& matrix,
                        const Rect* clip, float x, float y, bool centered) const;
    void DrawTrianglesTex(TriangleBatch& batch, const TriVertex triangles[][3], int count, const Color& color,
                          const Rect& clip, float offsetX, float offsetY) const;

private:
    struct Tile {
        platform::SurfacePointer surface;
        int width = 0, height = 0;
    };
    // A part of the picture that lies in one tile, and its edges there from 0 to 1.
    struct Piece {
        const Tile& tile;
        int width, height;
        float left = 0, top = 0, right = 0, bottom = 0;
    };

    void CreateTextureDimensions(const TextureLimits& limits);
    bool CreateTextures(platform::DisplayDevice& display);
    bool CopyPixels(MemoryImage& image);
    Piece GetTexture(int x, int y, int width, int height) const;
    void DrawOnTiles(TriangleBatch& batch, const VertexList& triangle, const Rect& clip) const;

    std::vector<Tile> mTiles;  // row by row
    std::vector<uint32_t> mPalette;
    int mWidth = 0, mHeight = 0;
    int mColumns = 0, mRows = 0;
    int mTileWidth = 64, mTileHeight = 64;
    int mChangeCount = 0;
    int mFormat = 0;  // 0 while there are no textures
    uint32_t mTextureFlags = 0;
};

}

#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "framework/display/geometry/Rect.h"

// What particles need of the game around them: pictures, and ways to draw them.
class ParticleSystemAPI {
public:
    class Image {
    public:
        virtual ~Image() = default;
        virtual int GetWidth() const = 0;
        virtual int GetHeight() const = 0;
        virtual std::vector<uint32_t> GetBits() const = 0;  // 0xAARRGGBB, row by row; empty when they cannot be had
        virtual std::string GetFileName() const = 0;
    };

    virtual ~ParticleSystemAPI() = default;
    virtual std::unique_ptr<Image> LoadImage(const std::string& path) = 0;  // may return null

    virtual void SetBlendMode(int mode) = 0;                                     // 1 adds light, others cover
    virtual void SetColor(float red, float green, float blue, float alpha) = 0;  // 0 to 1
    virtual void FillRect(int x, int y, int width, int height) = 0;
    virtual void DrawImageRect(const Image* image, const Rect& destination, const Rect& source) = 0;
    virtual void DrawImageRotatedPart(const Image* image, int x, int y, float angle, float scale,
                                      const Rect& source) = 0;

    // The same with the whole picture.
    void DrawImageStretched(const Image* image, int x, int y, int width, int height) {
        if (image) DrawImageRect(image, {x, y, width, height}, Whole(*image));
    }
    void DrawImageRotated(const Image* image, int x, int y, float angle, float scale) {
        if (image) DrawImageRotatedPart(image, x, y, angle, scale, Whole(*image));
    }

private:
    static Rect Whole(const Image& image) { return {0, 0, image.GetWidth(), image.GetHeight()}; }
};

#include "framework/display/Graphics.h"

#include <cmath>

#include "framework/display/images/DDImage.h"

namespace Lumo {

namespace {
Image* EmptyImage() {
    static Image image;
    return &image;
}

Rect Whole(const Image* image) { return {0, 0, image->mWidth, image->mHeight}; }

bool Contains(const Rect& outer, const Rect& inner) {
    return inner.x >= outer.x && inner.y >= outer.y && inner.x + inner.width <= outer.x + outer.width &&
           inner.y + inner.height <= outer.y + outer.height;
}

// Moves an end outside low .. low + size - 1 along the line to the nearer bound; false when the whole line is on one
// side of them.
bool ClipAxis(double& startA, double& startB, double& endA, double& endB, int low, int size) {
    if (startA > endA) {
        std::swap(startA, endA);
        std::swap(startB, endB);
    }
    const double slope = startA == endA ? 0 : (endB - startB) / (endA - startA);
    const double last = low + size - 1;
    if (endA < low || startA >= low + size) return false;
    if (startA < low) {
        startB += (low - startA) * slope;
        startA = low;
    }
    if (endA >= low + size) {
        endB += (last - endA) * slope;
        endA = last;
    }
    return true;
}

// Afterwards the line runs from top to bottom.
bool ClipLine(double& startX, double& startY, double& endX, double& endY, const Rect& clip) {
    return !clip.IsEmpty() && ClipAxis(startX, startY, endX, endY, clip.x, clip.width) &&
           ClipAxis(startY, startX, endY, endX, clip.y, clip.height);
}
}

Graphics::Graphics(Image* destination) {
    mDest = destination ? destination : EmptyImage();
    ClearClipRect();
}

Graphics::Graphics(const Graphics& other) : GraphicsState(other) {}

void Graphics::PushState() { mSavedStates.push_back(*this); }

void Graphics::PopState() {
    if (mSavedStates.empty()) return;
    GraphicsState::operator=(mSavedStates.back());
    mSavedStates.pop_back();
}

void Graphics::Translate(int x, int y) {
    mOffsetX += x;
    mOffsetY += y;
}

Rect Graphics::Translated(const Rect& rect) const {
    return {rect.x + mOffsetX, rect.y + mOffsetY, rect.width, rect.height};
}

void Graphics::SetClipRect(const Rect& rect) { mClip = Translated(rect).Intersection(Whole(mDest)); }
void Graphics::ClipRect(const Rect& rect) { mClip = Translated(rect).Intersection(mClip); }
void Graphics::ClearClipRect() { mClip = Whole(mDest); }

void Graphics::FillRect(const Rect& rect) {
    if (mColor.alpha == 0) return;
    const Rect area = Translated(rect).Intersection(mClip);
    if (!area.IsEmpty()) mDest->FillRect(area, mColor, mDrawMode);
}

void Graphics::DrawRect(const Rect& rect) {
    if (mColor.alpha == 0 || rect.width < 0 || rect.height < 0) return;
    const Rect area = Translated(rect);
    if (Contains(mClip, Rect(area.x, area.y, area.width + 1, area.height + 1))) {
        mDest->DrawRect(area, mColor, mDrawMode);
        return;
    }
    FillRect(rect.x, rect.y, rect.width + 1, 1);
    FillRect(rect.x, rect.y + rect.height, rect.width + 1, 1);
    FillRect(rect.x, rect.y + 1, 1, rect.height - 1);
    FillRect(rect.x + rect.width, rect.y + 1, 1, rect.height - 1);
}

void Graphics::DrawLine(int startX, int startY, int endX, int endY) {
    double fromX = startX + mOffsetX, fromY = startY + mOffsetY, toX = endX + mOffsetX, toY = endY + mOffsetY;
    if (ClipLine(fromX, fromY, toX, toY, mClip)) mDest->DrawLine(fromX, fromY, toX, toY, mColor, mDrawMode);
}

void Graphics::DrawLineAA(int startX, int startY, int endX, int endY) {
    double fromX = startX + mOffsetX, fromY = startY + mOffsetY, toX = endX + mOffsetX, toY = endY + mOffsetY;
    if (ClipLine(fromX, fromY, toX, toY, mClip)) mDest->DrawLineAA(fromX, fromY, toX, toY, mColor, mDrawMode);
}

void Graphics::DrawImage(Image* image, int x, int y) { DrawImage(image, x, y, Whole(image)); }

void Graphics::DrawImage(Image* image, int x, int y, const Rect& source) {
    if (source.x + source.width > image->mWidth || source.y + source.height > image->mHeight) return;
    Rect whole = Translated(Rect(x, y, source.width, source.height));
    if (mScaleX != 1 || mScaleY != 1) {
        whole = Rect(std::floor((whole.x - mScaleOriginX) * mScaleX) + mScaleOriginX,
                     std::floor((whole.y - mScaleOriginY) * mScaleY) + mScaleOriginY, std::ceil(source.width * mScaleX),
                     std::ceil(source.height * mScaleY));
        mDest->StretchBlt(image, whole, source, mClip, ImageColor(), mDrawMode, mFastStretch);
        return;
    }
    const Rect area = whole.Intersection(mClip);
    if (area.IsEmpty()) return;
    mDest->Blt(image, area.x, area.y,
               Rect(source.x + area.x - whole.x, source.y + area.y - whole.y, area.width, area.height), ImageColor(),
               mDrawMode);
}

void Graphics::DrawImageMirror(Image* image, int x, int y) { DrawImageMirror(image, x, y, Whole(image)); }

void Graphics::DrawImageMirror(Image* image, int x, int y, const Rect& source) {
    if (!Contains(Whole(image), source)) return;
    const Rect whole = Translated(Rect(x, y, source.width, source.height));
    const Rect area = whole.Intersection(mClip);
    if (area.IsEmpty()) return;
    const int cutOnTheRight = whole.x + whole.width - area.x - area.width;
    mDest->BltMirror(image, area.x, area.y,
                     Rect(source.x + cutOnTheRight, source.y + area.y - whole.y, area.width, area.height), ImageColor(),
                     mDrawMode);
}

void Graphics::DrawImageMirror(Image* image, const Rect& destination, const Rect& source, bool mirror) {
    if (!mirror) {
        DrawImageRect(image, destination, source);
        return;
    }
    mDest->StretchBltMirror(image, Translated(destination), source, mClip, ImageColor(), mDrawMode, mFastStretch);
}

void Graphics::DrawImageStretched(Image* image, int x, int y, int width, int height) {
    DrawImageRect(image, Rect(x, y, width, height), Whole(image));
}

void Graphics::DrawImageRect(Image* image, const Rect& destination, const Rect& source) {
    mDest->StretchBlt(image, Translated(destination), source, mClip, ImageColor(), mDrawMode, mFastStretch);
}

void Graphics::DrawImageF(Image* image, float x, float y) { DrawImageF(image, x, y, Whole(image)); }

void Graphics::DrawImageF(Image* image, float x, float y, const Rect& source) {
    mDest->BltF(image, x + mOffsetX, y + mOffsetY, source, mClip, ImageColor(), mDrawMode);
}

void Graphics::DrawImageRotated(Image* image, int x, int y, double angle) {
    DrawImageRotatedF(image, x, y, angle, image->mWidth / 2, image->mHeight / 2);
}

void Graphics::DrawImageRotated(Image* image, int x, int y, double angle, int centerX, int centerY,
                                const Rect* source) {
    DrawImageRotatedF(image, x, y, angle, centerX, centerY, source);
}

void Graphics::DrawImageRotatedF(Image* image, float x, float y, double angle) {
    DrawImageRotatedF(image, x, y, angle, image->mWidth * 0.5f, image->mHeight * 0.5f);
}

void Graphics::DrawImageRotatedF(Image* image, float x, float y, double angle, float centerX, float centerY,
                                 const Rect* source) {
    mDest->BltRotated(image, x + mOffsetX, y + mOffsetY, source ? *source : Whole(image), mClip, ImageColor(),
                      mDrawMode, angle, centerX, centerY);
}

void Graphics::DrawImageMatrix(Image* image, const Matrix3& matrix, const Rect& source, float x, float y) {
    mDest->BltMatrix(image, x + mOffsetX, y + mOffsetY, matrix, mClip, ImageColor(), mDrawMode, source, mLinearBlend);
}

void Graphics::DrawImageTransform(Image* image, Transform2D& transform, int x, int y) {
    DrawTransformed(image, transform, Whole(image), x, y, false);
}
void Graphics::DrawImageTransform(Image* image, Transform2D& transform, const Rect& source, int x, int y) {
    DrawTransformed(image, transform, source, x, y, false);
}
void Graphics::DrawImageTransformF(Image* image, Transform2D& transform, float x, float y) {
    DrawTransformed(image, transform, Whole(image), x, y, true);
}
void Graphics::DrawImageTransformF(Image* image, Transform2D& transform, const Rect& source, float x, float y) {
    DrawTransformed(image, transform, source, x, y, true);
}

// Uses the simplest drawing call that does the job. The transform's origin is the middle of the source.
void Graphics::DrawTransformed(Image* image, Transform2D& transform, const Rect& source, float x, float y, bool exact) {
    if (transform.IsComplex() || (exact && DDImage::Is3DDrawSurface(mDest))) {
        DrawImageMatrix(image, transform.GetMatrix(), source, x, y);
        return;
    }
    const float halfWidth = source.width * 0.5f, halfHeight = source.height * 0.5f;
    const FloatPoint first = transform.FirstTranslation(), second = transform.SecondTranslation();
    const auto place = [exact](float position) { return exact ? position : std::trunc(position); };

    if (transform.HasRotation()) {
        const float centerX = halfWidth - first.x, centerY = halfHeight - first.y;
        DrawImageRotatedF(image, place(0.5f + x + second.x - centerX), place(0.5f + y + second.y - centerY),
                          transform.Angle(), centerX, centerY, &source);
        return;
    }
    const float left = 0.5f + x + first.x + second.x - halfWidth, top = 0.5f + y + first.y + second.y - halfHeight;
    if (transform.HasScale()) {
        const FloatPoint scale = transform.ScaleFactors();
        const float aside = halfWidth * std::abs(scale.x), above = halfHeight * scale.y;
        const Rect scaled(x + second.x - aside, y + second.y - above, 2 * aside, 2 * above);
        if (scale.x == -1 && scale.y == 1) DrawImageMirror(image, int(left), int(top), source);
        else DrawImageMirror(image, scaled, source, scale.x == -1);
    } else if (exact) {
        DrawImageF(image, left, top, source);
    } else {
        DrawImage(image, int(left), int(top), source);
    }
}

void Graphics::DrawTriangleTex(Image* texture, const TriVertex& a, const TriVertex& b, const TriVertex& c) {
    const TriVertex triangle[1][3] = {{a, b, c}};
    DrawTrianglesTex(texture, triangle, 1);
}

void Graphics::DrawTrianglesTex(Image* texture, const TriVertex triangles[][3], int count) {
    mDest->BltTrianglesTex(texture, triangles, count, mClip, ImageColor(), mDrawMode, mOffsetX, mOffsetY, mLinearBlend);
}

void Graphics::DrawImageBox(const Rect& destination, Image* image) { DrawImageBox(destination, image, Whole(image)); }

void Graphics::DrawImageBox(const Rect& box, Image* image, const Rect& source) {
    if (source.IsEmpty()) return;
    const int cornerWidth = source.width / 3, cornerHeight = source.height / 3;
    const int middleWidth = source.width - 2 * cornerWidth, middleHeight = source.height - 2 * cornerHeight;
    const int innerWidth = box.width - 2 * cornerWidth, innerHeight = box.height - 2 * cornerHeight;

    // A third of the box along one axis: where it begins and how long it is, first in the box, then in the source.
    struct Third {
        int place, length, from, size;
    };
    const Third columns[3] = {
        {box.x, cornerWidth, source.x, cornerWidth},
        {box.x + cornerWidth, innerWidth, source.x + cornerWidth, middleWidth},
        {box.x + box.width - cornerWidth, cornerWidth, source.x + cornerWidth + middleWidth, cornerWidth}};
    const Third rows[3] = {
        {box.y, cornerHeight, source.y, cornerHeight},
        {box.y + cornerHeight, innerHeight, source.y + cornerHeight, middleHeight},
        {box.y + box.height - cornerHeight, cornerHeight, source.y + cornerHeight + middleHeight, cornerHeight}};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Third &across = columns[column], &down = rows[row];
            Graphics clipped(*this);
            if (column == 1) clipped.ClipRect(across.place, box.y, across.length, box.height);
            if (row == 1) clipped.ClipRect(box.x, down.place, box.width, down.length);
            for (int y = 0; y < down.length; y += down.size)
                for (int x = 0; x < across.length; x += across.size)
                    clipped.DrawImage(image, across.place + x, down.place + y,
                                      Rect(across.from, down.from, across.size, down.size));
        }
}

bool Graphics::CelRect(const Image* image, int column, int row, Rect& cel) {
    if (column < 0 || row < 0 || column >= image->mCelCols || row >= image->mCelRows) return false;
    const int width = image->mWidth / image->mCelCols, height = image->mHeight / image->mCelRows;
    cel = Rect(column * width, row * height, width, height);
    return true;
}

void Graphics::DrawImageCel(Image* image, int x, int y, int cel) {
    if (image->mCelCols > 0) DrawImageCel(image, x, y, cel % image->mCelCols, cel / image->mCelCols);
}
void Graphics::DrawImageCel(Image* image, const Rect& destination, int cel) {
    if (image->mCelCols > 0) DrawImageCel(image, destination, cel % image->mCelCols, cel / image->mCelCols);
}
void Graphics::DrawImageCel(Image* image, int x, int y, int column, int row) {
    Rect cel;
    if (CelRect(image, column, row, cel)) DrawImage(image, x, y, cel);
}
void Graphics::DrawImageCel(Image* image, const Rect& destination, int column, int row) {
    Rect cel;
    if (CelRect(image, column, row, cel)) DrawImageRect(image, destination, cel);
}

}

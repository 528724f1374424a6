#pragma once
#include <string>
#include <vector>

#include "framework/display/GraphicsState.h"
#include "framework/display/geometry/Transform2D.h"
#include "framework/display/geometry/TriVertex.h"

namespace Lumo {

// The drawing context: everything seen is drawn through one of these. It adds its translation, clips, picks the
// colour and hands the rest to the destination image.
//
// A drawing goes to the 3D screen, to the 2D screen or into a picture in memory. Only the 3D screen supports
// everything. On the other two:
// - matrices, complex transforms and triangles ignore the draw mode;
// - a turned picture, or one at a fractional position, loses its outermost pixels;
// - a transform that only scales is drawn at whole positions.
// In memory, also:
// - drawing a mirrored picture into a DDImage with partly transparent pixels does nothing;
// - a stretch without SetFastStretch ignores tint and draw mode;
// - rectangles, and horizontal and vertical lines, ignore the draw mode.
class Graphics : public GraphicsState {
public:
    explicit Graphics(Image* destination = nullptr);  // null: measures only, draws nothing
    Graphics(const Graphics& other);                  // the current state, not the saved ones
    Graphics& operator=(const Graphics&) = delete;

    // State.
    void PushState();
    void PopState();
    void SetFont(Font* font) { mFont = font; }
    Font* GetFont() const { return mFont; }
    void SetDrawMode(int mode) { mDrawMode = mode; }
    int GetDrawMode() const { return mDrawMode; }
    void SetColorizeImages(bool on) { mColorizeImages = on; }
    bool GetColorizeImages() const { return mColorizeImages; }
    void SetFastStretch(bool on) { mFastStretch = on; }
    void SetLinearBlend(bool on) { mLinearBlend = on; }
    void Translate(int x, int y);
    void SetClipRect(const Rect& rect);
    void SetClipRect(int x, int y, int width, int height) { SetClipRect(Rect(x, y, width, height)); }
    void ClipRect(const Rect& rect);  // narrows the present clip
    void ClipRect(int x, int y, int width, int height) { ClipRect(Rect(x, y, width, height)); }
    void ClearClipRect();

    // Rectangles and lines.
    void FillRect(const Rect& rect);
    void FillRect(int x, int y, int width, int height) { FillRect(Rect(x, y, width, height)); }
    void DrawRect(const Rect& rect);
    void DrawRect(int x, int y, int width, int height) { DrawRect(Rect(x, y, width, height)); }
    void DrawLine(int startX, int startY, int endX, int endY);
    void DrawLineAA(int startX, int startY, int endX, int endY);

    // Pictures.
    void DrawImage(Image* image, int x, int y);
    void DrawImage(Image* image, int x, int y, const Rect& source);
    void DrawImageMirror(Image* image, int x, int y);
    void DrawImageMirror(Image* image, int x, int y, const Rect& source);
    void DrawImageMirror(Image* image, const Rect& destination, const Rect& source, bool mirror = true);
    void DrawImageStretched(Image* image, int x, int y, int width, int height);
    void DrawImageRect(Image* image, const Rect& destination, const Rect& source);
    void DrawImageF(Image* image, float x, float y);
    void DrawImageF(Image* image, float x, float y, const Rect& source);
    void DrawImageRotated(Image* image, int x, int y, double angle);
    void DrawImageRotated(Image* image, int x, int y, double angle, int centerX, int centerY,
                          const Rect* source = nullptr);
    void DrawImageRotatedF(Image* image, float x, float y, double angle);
    void DrawImageRotatedF(Image* image, float x, float y, double angle, float centerX, float centerY,
                           const Rect* source = nullptr);
    void DrawImageMatrix(Image* image, const Matrix3& matrix, const Rect& source, float x = 0, float y = 0);
    void DrawImageTransform(Image* image, Transform2D& transform, int x = 0, int y = 0);
    void DrawImageTransform(Image* image, Transform2D& transform, const Rect& source, int x = 0, int y = 0);
    void DrawImageTransformF(Image* image, Transform2D& transform, float x = 0, float y = 0);
    void DrawImageTransformF(Image* image, Transform2D& transform, const Rect& source, float x = 0, float y = 0);
    void DrawTriangleTex(Image* texture, const TriVertex& a, const TriVertex& b, const TriVertex& c);
    void DrawTrianglesTex(Image* texture, const TriVertex triangles[][3], int count);
    void DrawImageBox(const Rect& destination, Image* image);  // corners kept, edges and middle repeated
    void DrawImageBox(const Rect& destination, Image* image, const Rect& source);
    void DrawImageCel(Image* image, int x, int y, int cel);
    void DrawImageCel(Image* image, int x, int y, int column, int row);
    void DrawImageCel(Image* image, const Rect& destination, int cel);
    void DrawImageCel(Image* image, const Rect& destination, int column, int row);

    // Text. "^RRGGBB^" changes the colour, "^oldclr^" restores it, "^^" is a caret.
    void DrawString(const std::wstring& text, int x, int y);
    void DrawString(const std::string& text, int x, int y);
    int StringWidth(const std::wstring& text);
    int StringWidth(const std::string& text);
    // Justification: -1 left, 0 centred, 1 right. Gives the width written.
    int WriteString(const std::wstring& text, int x, int y, int width = -1, int justification = -1, bool draw = true,
                    int start = 0, int length = -1, int restoreColor = -1);
    int WriteString(const std::string& text, int x, int y, int width = -1, int justification = -1, bool draw = true,
                    int start = 0, int length = -1, int restoreColor = -1);
    // Gives the height used.
    int WriteWordWrapped(const Rect& rect, const std::wstring& text, int lineSpacing = -1, int justification = -1,
                         int* maxWidth = nullptr, int length = -1, int* lastWidth = nullptr);
    int WriteWordWrapped(const Rect& rect, const std::string& text, int lineSpacing = -1, int justification = -1,
                         int* maxWidth = nullptr, int length = -1, int* lastWidth = nullptr);
    int GetWordWrappedHeight(int width, const std::wstring& text, int lineSpacing = -1, int* maxWidth = nullptr);
    int GetWordWrappedHeight(int width, const std::string& text, int lineSpacing = -1, int* maxWidth = nullptr);

private:
    struct Line;

    Rect Translated(const Rect& rect) const;
    const Color& ImageColor() const { return mColorizeImages ? mColor : Color::White; }
    void DrawTransformed(Image* image, Transform2D& transform, const Rect& source, float x, float y, bool exact);
    static bool CelRect(const Image* image, int column, int row, Rect& cel);  // false if there is no such cel
    int WriteRuns(const std::wstring& text, int x, int y, size_t from, size_t to, const Color& restored, bool draw);
    Line FindLine(const std::wstring& text, size_t from, size_t to, int indent, int maxWidth) const;

    std::vector<GraphicsState> mSavedStates;
};

}

#pragma once
#include "framework/display/Color.h"
#include "framework/display/geometry/Rect.h"
#include "framework/display/images/Image.h"

namespace Lumo {

class Font;

// What Graphics draws with; it can be saved and restored.
class GraphicsState {
public:
    virtual ~GraphicsState() = default;
    GraphicsState() = default;
    GraphicsState(const GraphicsState&) = default;
    GraphicsState& operator=(const GraphicsState&) = default;

    // Virtual, so that a subclass can tint everything.
    virtual void SetColor(const Color& color) { mColor = color; }
    virtual const Color& GetColor() const { return mColor; }

    Image* mDest = nullptr;
    float mOffsetX = 0, mOffsetY = 0;
    float mScaleX = 1, mScaleY = 1;  // used by DrawImage at whole positions only
    float mScaleOriginX = 0, mScaleOriginY = 0;
    Rect mClip;  // in pixels of the destination
    Color mColor;
    Font* mFont = nullptr;
    int mDrawMode = DrawNormal;
    bool mColorizeImages = false;
    bool mFastStretch = true;
    bool mColorTags = true;
    bool mLinearBlend = false;
};

}

#pragma once
#include <string>

#include "framework/app/basics/RefCounted.h"
#include "framework/display/Color.h"
#include "framework/display/geometry/Rect.h"

namespace Lumo {

class Graphics;

// Measures and draws text; a concrete font needs only the wide forms of StringWidth and DrawString, and Duplicate.
class Font : public RefCounted {
public:
    virtual int GetAscent() const { return mAscent; }
    virtual int GetAscentPadding() const { return mAscentPadding; }
    virtual int GetDescent() const { return mHeight - mAscent; }
    virtual int GetHeight() const { return mHeight; }
    virtual int GetLineSpacingOffset() const { return mLineSpacingOffset; }
    virtual int GetLineSpacing() const { return mHeight + mLineSpacingOffset; }

    virtual int StringWidth(const std::string& text);
    virtual int StringWidth(const std::wstring& text);
    virtual int CharWidth(wchar_t character);
    virtual int CharWidthKern(wchar_t character, wchar_t previous);  // previous 0 at a line's start

    virtual void DrawString(Graphics& graphics, int x, int y, const std::wstring& text, const Color& color,
                            const Rect& clip);
    virtual void DrawString(Graphics& graphics, int x, int y, const std::string& text, const Color& color,
                            const Rect& clip);

    virtual Font* Duplicate() const = 0;

    int mAscent = 0;
    int mAscentPadding = 0;
    int mHeight = 0;
    int mLineSpacingOffset = 0;
};

}

#pragma once
#include <memory>

#include "framework/display/Font.h"

namespace platform {
class SystemFont;
}

namespace Lumo {

// A font of the machine's own typefaces, for controls and overlays that the game gives no image font.
class SysFont : public Font {
public:
    SysFont(const std::string& face, int pointSize, bool bold = false, bool italic = false, bool underline = false);
    SysFont(const SysFont& other);  // shadow and simulated bold are not copied

    using Font::DrawString;
    using Font::StringWidth;
    int StringWidth(const std::wstring& text) override;
    void DrawString(Graphics& graphics, int x, int y, const std::wstring& text, const Color& color,
                    const Rect& clip) override;
    Font* Duplicate() const override { return new SysFont(*this); }

    bool mDrawShadow = false;    // a black copy one pixel right and down
    bool mSimulateBold = false;  // everything a second time one pixel to the right

private:
    std::shared_ptr<const platform::SystemFont> mFont;
};

}

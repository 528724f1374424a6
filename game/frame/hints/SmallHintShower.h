#pragma once
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "framework/ui/fonts/ImageFont.h"

class BaseApp;

namespace ispy {

// A line of text that slides in at the top of the screen, stays a while and goes.
class SmallHintShower {
public:
    SmallHintShower(BaseApp& app, const XmlNode& node);

    void Show(const std::string& newText, const void* newOwner = nullptr);  // nothing for an empty one
    void HideFor(const void* someOwner);                                    // when the text is that one's
    void Clear() { text.clear(); }
    const std::string& GetText() const { return text; }

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    float GetShownShare() const;

    BaseApp& app;
    Lumo::Ref<Lumo::ImageFont> font;
    Color color, background;
    int left, width, topMargin, bottomMargin;
    std::string sound;
    float hideTime, showTime;

    std::string text;
    const void* owner = nullptr;
    float age = 0;
};

}

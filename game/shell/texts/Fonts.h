#pragma once
#include <array>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/Color.h"
#include "framework/ui/fonts/ImageFont.h"

class BaseApp;

// The fonts that the game's own screens use, each with its colour, from "interface/fonts.xml".
class Fonts {
public:
    enum Slot {
        Numbers,
        IspyNames,
        Tutorial,
        TutorialSmall,
        Dialog,
        MainButton,
        MenuClick,
        MenuWelcome,
        Button,
        SlotCount
    };
    struct Entry {
        Lumo::Ref<Lumo::ImageFont> font;
        Color color = Color::Black;
    };

    explicit Fonts(BaseApp& app);
    virtual ~Fonts() = default;

    bool Has(Slot slot) const { return entries[slot].font.Get() != nullptr; }
    const Entry& Get(Slot slot) const { return Has(slot) ? entries[slot] : fallback; }
    static Entry ReadFont(BaseApp& app, const XmlNode& element);

private:
    std::array<Entry, SlotCount> entries;
    Entry fallback;
};

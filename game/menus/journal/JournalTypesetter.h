#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlFile.h"
#include "game/menus/journal/JournalSpread.h"

class BaseApp;

// Sets the blocks of the journal's text file onto the pages that its scene's "Layout" describes.
class JournalTypesetter {
public:
    static std::vector<JournalSpread> Set(BaseApp& app, const XmlNode& layout, XmlFile& text);  // none without a text

private:
    JournalTypesetter(BaseApp& app, const XmlNode& layout, const XmlNode& defaults);

    void NewPage();
    void LoadBlock(const XmlNode& block);
    Lumo::Ref<graphic::Graphic> CreateNode(const XmlNode& block) const;
    float Flow(const XmlNode& block, float height);
    void CreatePageNumbers(const XmlNode& numbers, const std::string& font);

    BaseApp& app;
    const XmlNode defaults;
    const Point leftPage, rightPage;
    const int pageWidth, pageHeight;

    std::vector<JournalSpread> spreads;
    bool onLeft = false;
    int cursor = 0;  // how much of the page is filled
};

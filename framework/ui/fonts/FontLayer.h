#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "framework/display/Color.h"
#include "framework/display/images/SharedImageRef.h"
#include "framework/ui/fonts/CharDataTable.h"

namespace Lumo {

// One picture of all characters, and how a text is put together from it. A font draws several layers over each other.
struct FontLayer {
    int Kerning(wchar_t first, wchar_t second) const {
        if (kerning.empty()) return 0;
        auto found = kerning.find({first, second});
        return found == kerning.end() ? 0 : found->second;
    }
    int Height() const { return height ? height : defaultHeight; }

    std::vector<std::string> requiredTags;
    std::vector<std::string> excludedTags;
    CharDataTable characters;
    std::map<std::pair<wchar_t, wchar_t>, int> kerning;
    Color colorMult{255, 255, 255, 255};
    Color colorAdd{0, 0, 0, 0};
    SharedImageRef image;
    int drawMode = -1;  // -1 keeps that of the drawing context
    Point offset;
    int spacing = 0;
    int minPointSize = -1;
    int maxPointSize = -1;  // -1 for any
    int pointSize = 0;      // the size of the picture; 0 when it serves every size
    int ascent = 0;
    int ascentPadding = 0;
    int height = 0;
    int defaultHeight = 0;
    int lineSpacingOffset = 0;
    int baseOrder = 0;
};

}

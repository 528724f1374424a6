#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"

namespace Lumo {

// One character of one font layer.
struct CharData {
    Rect image;  // where it lies in the layer's picture
    Point offset;
    int advance = 0;
    int order = 0;  // lower ones are drawn beneath higher ones
};

// The characters of a layer, few among 65,536 possible ones. Record 0 stands for every character without data.
class CharDataTable {
public:
    static constexpr bool Holds(wchar_t character) { return character >= 0 && character <= 0xFFFF; }

    int Find(wchar_t character) const { return Holds(character) ? pages[pageOf[character >> 8]][character & 255] : 0; }
    const CharData& Read(wchar_t character) const { return records[Find(character)]; }
    CharData& Write(wchar_t character) {
        uint16_t& page = pageOf[character >> 8];
        if (page == 0) {
            page = uint16_t(pages.size());
            pages.push_back({});
        }
        uint16_t& record = pages[page][character & 255];
        if (record == 0) {
            record = uint16_t(records.size());
            records.push_back({});
        }
        return records[record];
    }
    const std::vector<CharData>& Records() const { return records; }

private:
    using Page = std::array<uint16_t, 256>;

    std::vector<CharData> records{1};
    std::vector<Page> pages{1};
    Page pageOf{};
};

}

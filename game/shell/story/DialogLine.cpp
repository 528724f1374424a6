#include "game/shell/story/DialogLine.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

#include "framework/app/basics/TextUtils.h"

namespace story {
namespace {

using Tags = std::vector<std::string>;

// Sets `end` to where the speaker's name ends.
Tags TakeTags(const std::wstring& line, size_t& end) {
    Tags tags;
    const size_t colon = std::min(line.find(L':'), line.size());
    end = std::min(line.find(L'['), colon);
    for (size_t open = end; open < colon; open = line.find(L'[', open)) {
        const size_t close = line.find(L']', open);
        if (close >= colon) break;
        tags.push_back(WideToUtf8(line.substr(open + 1, close - open - 1)));
        open = close;
    }
    return tags;
}

template <class Condition> const std::string* FindTag(const Tags& tags, Condition condition) {
    const auto found = std::find_if(tags.begin(), tags.end(), condition);
    return found == tags.end() ? nullptr : &*found;
}

bool HasTag(const Tags& tags, const std::string& name) {
    return std::find(tags.begin(), tags.end(), name) != tags.end();
}

// The item at a given place in a tag's list; "" when the list is shorter.
std::string Item(const std::string& tag, size_t place) {
    std::vector<std::string> items;
    Tokenize(items, tag, ",;");
    return place < items.size() ? items[place] : "";
}

std::string Unquote(const std::string& text) { return text.size() < 2 ? "" : text.substr(1, text.size() - 2); }

DialogSwap ReadSwap(const std::string& tag) {
    DialogSwap swap;
    swap.active = true;
    swap.firstName = Unquote(Item(tag, 1));
    const std::string number = Item(tag, 2);
    char* end = nullptr;
    std::strtod(number.c_str(), &end);
    if (end != number.c_str()) swap.number = float(ParseReal(number.c_str()));
    swap.secondName = Unquote(Item(tag, 3));
    return swap;
}

std::string ReadVoice(const std::string& tag) {
    std::string file = Item(tag, 1);
    if (file.size() >= 4) {
        if (file.front() == '"') file.erase(0, 1);
        if (file.back() == '"') file.pop_back();
    }
    return file.empty() ? "" : "sounds\\dialogs\\" + file;
}

}

DialogLine DialogLine::Parse(const std::wstring& line) {
    DialogLine result;
    size_t speakerEnd;
    const Tags tags = TakeTags(line, speakerEnd);
    const size_t colon = line.find(L':');
    result.character = line.substr(0, speakerEnd);
    if (colon != std::wstring::npos) result.text = line.substr(colon + 1);

    result.solo = HasTag(tags, "solo");
    if (const auto* tag = FindTag(tags, [](auto& one) { return std::atoi(one.c_str()) != 0; }))
        result.number = std::atoi(tag->c_str());
    if (const auto* tag = FindTag(tags, [](auto& one) { return one.find(',') != std::string::npos; }))
        result.position = ParseIntPair(*tag);
    if (const auto* tag = FindTag(tags, [](auto& one) { return one == "yesno" || one == "next"; }))
        result.buttons = Utf8ToWide(*tag);
    if (const auto* tag = FindTag(tags, [](auto& one) { return one.starts_with("swapnext"); }))
        result.swap = ReadSwap(*tag);
    if (const auto* tag = FindTag(tags, [](auto& one) { return one.starts_with("snd"); }))
        result.voice = ReadVoice(*tag);
    if (HasTag(tags, "mirror_v")) result.mirrorVertical = 1;
    if (HasTag(tags, "no_mirror_v")) result.mirrorVertical = 0;
    if (HasTag(tags, "mirror_h")) result.mirrorHorizontal = 1;
    if (HasTag(tags, "no_mirror_h")) result.mirrorHorizontal = 0;
    return result;
}

std::string DialogLine::GetTextUtf8() const { return WideToUtf8(text); }
std::string DialogLine::GetButtonsUtf8() const { return WideToUtf8(buttons); }

}

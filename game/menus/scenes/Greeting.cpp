#include "game/menus/scenes/Greeting.h"

#include "framework/app/basics/TextUtils.h"

std::string ShortenName(const std::string& name, Lumo::Font* font, int maxWidth) {
    if (!font || maxWidth < 1) return name;
    const std::wstring characters = Utf8ToWide(name);
    for (size_t count = 1; count < characters.size(); ++count)
        if (font->StringWidth(characters.substr(0, count)) >= maxWidth)
            return WideToUtf8(characters.substr(0, count - 1)) + "...";
    return name;
}

std::string FillInName(std::string greeting, const std::string& name) {
    const size_t place = greeting.find("%s");
    return place == std::string::npos ? greeting : greeting.replace(place, 2, name);
}

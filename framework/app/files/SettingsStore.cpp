#include "framework/app/files/SettingsStore.h"

#include <cstdlib>

#include "framework/app/basics/Base64.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "platform/files/Files.h"
#include "platform/files/Ini.h"

namespace {

struct Place {
    explicit Place(const std::string& name) : file(GetAppDataFolder() + "settings.ini") {
        size_t separator = name.rfind('\\');
        section = separator == std::string::npos ? "settings" : name.substr(0, separator);
        key = name.substr(separator + 1);
    }
    std::string file, section, key;
};

std::string ToText(const Setting& value) {
    if (const int* number = std::get_if<int>(&value)) return "dw:" + std::to_string(*number);
    if (const std::string* text = std::get_if<std::string>(&value)) return *text;
    const auto& bytes = std::get<std::vector<uint8_t>>(value);
    return "bn:" + Base64Encode(bytes.data(), bytes.size());
}

}

Setting ReadSetting(const std::string& name) {
    Place place(name);
    std::string text;
    platform::ReadIni(place.file, place.section, place.key, text);
    std::string type = text.substr(0, 3), rest = text.substr(type.size());
    if (type == "dw:") return int(std::atol(rest.c_str()));
    if (type == "sz:") return rest;
    if (type != "bn:") return text;
    std::string bytes = Base64Decode(rest);
    return std::vector<uint8_t>(bytes.begin(), bytes.end());
}

bool WriteSetting(const std::string& name, const Setting& value) {
    Place place(name);
    if (platform::WriteIni(place.file, place.section, place.key, ToText(value))) return true;
    TellProblem(platform::NativePath(place.file), "cannot be written; the settings are not saved");
    return false;
}

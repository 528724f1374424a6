#pragma once
#include <map>
#include <mutex>
#include <string>

#include "framework/ui/fonts/ImageFont.h"
#include "platform/system/Text.h"

// Loads every font file once, whichever thread asks first; only threads that want the same file wait meanwhile.
class FontLibrary {
public:
    // Null when the file holds no font.
    Lumo::Ref<Lumo::ImageFont> Get(Lumo::LumoAppBase* app, const std::string& path);

private:
    struct Entry {
        std::once_flag loaded;
        Lumo::Ref<Lumo::ImageFont> font;
    };

    std::mutex lock;
    std::map<std::string, Entry, platform::StringLessNoCase> fonts;
};

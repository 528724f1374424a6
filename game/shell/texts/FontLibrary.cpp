#include "game/shell/texts/FontLibrary.h"

Lumo::Ref<Lumo::ImageFont> FontLibrary::Get(Lumo::LumoAppBase* app, const std::string& path) {
    Entry* entry;
    {
        std::lock_guard guard(lock);
        entry = &fonts[path];
    }
    std::call_once(entry->loaded, [&] { entry->font = Lumo::MakeRef<Lumo::ImageFont>(app, path); });
    return entry->font->GetHeight() > 0 ? entry->font : nullptr;
}

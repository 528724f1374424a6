#include "framework/ui/resources/ResourceManager.h"

#include "framework/app/sound/SoundManager.h"

namespace Lumo {

void ResourceManager::SoundRes::DeleteResource() {
    if (IsLoaded()) holder->ReleaseSound(soundId);
    soundId = -1;
}

ResourceManager::~ResourceManager() { ResourceManager::DeleteResources(""); }

SharedImageRef ResourceManager::GetImageThrow(const std::string& id) {
    return static_cast<ImageRes&>(FindLoaded(images, id, "Image")).image;
}

int ResourceManager::GetSoundThrow(const std::string& id) {
    return static_cast<SoundRes&>(FindLoaded(sounds, id, "Sound")).soundId;
}

Font* ResourceManager::GetFontThrow(const std::string& id) {
    return static_cast<FontRes&>(FindLoaded(fonts, id, "Font")).font.Get();
}

Font* ResourceManager::GetFont(const std::string& id) const {
    const auto found = fonts.find(id);
    return found == fonts.end() ? nullptr : static_cast<FontRes&>(*found->second).font.Get();
}

void ResourceManager::DeleteResources(const std::string& group) {
    for (ResMap* map : {&images, &sounds, &fonts}) DeleteResourceMap(*map, group);
    if (group.empty()) loadedGroups.clear();
    else loadedGroups.erase(group);
}

void ResourceManager::DeleteResourceMap(ResMap& map, const std::string& group) {
    for (const auto& [id, resource] : map)
        if (group.empty() || platform::CompareNoCase(resource->group, group) == 0) resource->DeleteResource();
}

bool ResourceManager::Fail(const std::string& message) {
    if (!errorText.empty()) return false;
    errorText = message;
    if (reader && reader->GetCurrentLineNum() > 0)
        errorText += " on Line " + std::to_string(reader->GetCurrentLineNum());
    if (reader && !reader->GetFileName().empty()) errorText += " in File '" + reader->GetFileName() + "'";
    return false;
}

ResourceManager::BaseRes& ResourceManager::FindLoaded(const ResMap& map, const std::string& id, const char* kind) {
    const auto found = map.find(id);
    if (found != map.end() && found->second->IsLoaded()) return *found->second;
    Fail(kind + (" resource not found: " + id));
    throw ResourceManagerException(errorText);
}

}

#include "game/graphic/pictures/AppImage.h"

#include "framework/app/LumoAppBase.h"

namespace {
constexpr uint32_t Keep32BitTexture = 8;
}

Lumo::Ref<Lumo::DDImage> LoadAppImage(const std::string& path, bool commit) {
    if (path.empty() || !gLumoAppBase) return nullptr;
    Lumo::Ref<Lumo::DDImage> image = gLumoAppBase->GetImage(path, commit);
    if (image && gLumoAppBase->Is3DAccelerated()) image->mTextureFlags |= Keep32BitTexture;
    return image;
}

#include "game/graphic/pictures/AppImage.h"

#include "framework/app/LumoAppBase.h"
#include "framework/app/diagnosis/TellProblem.h"

namespace {
constexpr uint32_t Keep32BitTexture = 8;
}

Lumo::Ref<Lumo::DDImage> TryAppImage(const std::string& path, bool commit) {
    if (path.empty() || !gLumoAppBase) return nullptr;
    Lumo::Ref<Lumo::DDImage> image = gLumoAppBase->GetImage(path, commit);
    if (image && gLumoAppBase->Is3DAccelerated()) image->mTextureFlags |= Keep32BitTexture;
    return image;
}

Lumo::Ref<Lumo::DDImage> LoadAppImage(const std::string& path, bool commit) {
    Lumo::Ref<Lumo::DDImage> image = TryAppImage(path, commit);
    if (!image && !path.empty()) TellProblem(path, "the picture cannot be loaded");
    return image;
}

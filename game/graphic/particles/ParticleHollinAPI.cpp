#include "game/graphic/particles/ParticleHollinAPI.h"

#include <algorithm>

#include "framework/app/LumoAppBase.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/display/formats/ImageLib.h"
#include "game/graphic/Numbers.h"

class ParticleHollinAPI::HollinImage : public ParticleSystemAPI::Image {
public:
    explicit HollinImage(const std::string& path) : shared(gLumoAppBase->GetSharedImage(path)) {}

    // A placeholder of the cache has no size.
    int GetWidth() const override { return shared ? std::max(shared.GetImage()->GetWidth(), 1) : 1; }
    int GetHeight() const override { return shared ? std::max(shared.GetImage()->GetHeight(), 1) : 1; }
    std::string GetFileName() const override { return shared ? shared.GetImage()->mFilePath : ""; }

    // From the file: the shared picture may live in the display's memory.
    std::vector<uint32_t> GetBits() const override {
        if (!shared) return {};
        auto file = ImageLib::LoadImageFile(GetFileName());
        bool same = file && file->mWidth == GetWidth() && file->mHeight == GetHeight();
        return same ? std::move(file->mBits) : std::vector<uint32_t>();
    }

    Lumo::SharedImageRef shared;
};

ParticleHollinAPI::ParticleHollinAPI(Lumo::Graphics* graphics) : graphics(graphics) {
    if (!graphics) return;
    graphics->SetColorizeImages(true);
    graphics->SetFastStretch(true);
}

ParticleHollinAPI::~ParticleHollinAPI() {
    if (graphics) graphics->SetColorizeImages(false);
}

std::unique_ptr<ParticleSystemAPI::Image> ParticleHollinAPI::LoadImage(const std::string& path) {
    if (!gLumoAppBase) return nullptr;
    auto image = std::make_unique<HollinImage>(path);
    if (!image->shared && !path.empty()) TellProblem(path, "the picture cannot be loaded");
    return image;
}

Lumo::Image* ParticleHollinAPI::Drawable(const Image* image) const {
    return graphics && image ? static_cast<const HollinImage*>(image)->shared.GetImage() : nullptr;
}

void ParticleHollinAPI::SetBlendMode(int mode) {
    if (graphics) graphics->SetDrawMode(mode == 1 ? Lumo::DrawAdditive : Lumo::DrawNormal);
}

void ParticleHollinAPI::SetColor(float red, float green, float blue, float alpha) {
    if (!graphics) return;
    auto channel = [](float part) { return RoundToInt(part * 255); };
    graphics->SetColor(Color(channel(red), channel(green), channel(blue), channel(alpha)).Limited());
}

void ParticleHollinAPI::FillRect(int x, int y, int width, int height) {
    if (graphics) graphics->FillRect(x, y, width, height);
}

void ParticleHollinAPI::DrawImageRect(const Image* image, const Rect& destination, const Rect& source) {
    if (Lumo::Image* picture = Drawable(image)) graphics->DrawImageRect(picture, destination, source);
}

void ParticleHollinAPI::DrawImageRotatedPart(const Image* image, int x, int y, float angle, float scale,
                                             const Rect& source) {
    Lumo::Image* picture = Drawable(image);
    if (!picture) return;
    Transform2D transform;
    transform.RotateRad(angle);
    transform.Scale(scale, scale);
    graphics->DrawImageTransform(picture, transform, source, x, y);
}

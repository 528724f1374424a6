#pragma once
#include "framework/display/Graphics.h"
#include "game/graphic/particles/ParticleSystemAPI.h"

// Gives particles the application's shared pictures and draws them through a context; without one it only loads.
class ParticleHollinAPI : public ParticleSystemAPI {
public:
    explicit ParticleHollinAPI(Lumo::Graphics* graphics = nullptr);
    ParticleHollinAPI(const ParticleHollinAPI&) = delete;
    ParticleHollinAPI& operator=(const ParticleHollinAPI&) = delete;
    ~ParticleHollinAPI() override;

    // An empty picture of 1 x 1 when there is no such file; null without an application.
    std::unique_ptr<Image> LoadImage(const std::string& path) override;

    void SetBlendMode(int mode) override;
    void SetColor(float red, float green, float blue, float alpha) override;
    void FillRect(int x, int y, int width, int height) override;
    void DrawImageRect(const Image* image, const Rect& destination, const Rect& source) override;
    void DrawImageRotatedPart(const Image* image, int x, int y, float angle, float scale, const Rect& source) override;

private:
    class HollinImage;
    Lumo::Image* Drawable(const Image* image) const;  // null: nothing to draw, or nowhere

    Lumo::Graphics* graphics;
};

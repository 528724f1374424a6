#include <cmath>
#include <functional>

#include "benchmarks/Measure.h"
#include "benchmarks/Pictures.h"

// Pictures drawn into a picture in memory, compared with SDL's blitter and pixman on the same pixels.
using namespace benchmark;
using Lumo::MemoryImage;

namespace {

// One picture in the form of each library.
struct Picture {
    int width, height;
    Pixels pixels, premultiplied;
    MemoryImage image{nullptr};
    SdlSurface surface;
    PixmanImage pixman;

    Picture(int width, int height, const Pixels& source, bool opaque)
        : width(width),
          height(height),
          pixels(source),
          premultiplied(Premultiplied(source)),
          surface(SdlSurfaceOf(pixels, width, height, opaque ? SDL_PIXELFORMAT_RGB888 : SDL_PIXELFORMAT_ARGB8888)),
          pixman(PixmanImageOf(premultiplied, width, height, opaque ? PIXMAN_x8r8g8b8 : PIXMAN_a8r8g8b8)) {
        image.SetBits(pixels.data(), width, height);
    }

    Rect Whole() const { return {0, 0, width, height}; }
};

struct Scene {
    Picture screen{cWidth, cHeight, Pixels(cWidth* cHeight, 0xFF305070), true};
    Picture background{cWidth, cHeight, Pixels(cWidth* cHeight, 0xFF807060), true};
    Picture soft{cWidth, cHeight, SoftPicture(cWidth, cHeight), false};
    Picture half{cWidth / 2, cHeight / 2, SoftPicture(cWidth / 2, cHeight / 2), false};
    Picture sprite{32, 32, SoftPicture(32, 32), false};

    void Draw(Picture& picture, const Color& color, int mode) {
        screen.image.Blt(&picture.image, 0, 0, picture.Whole(), color, mode);
    }
    void Stretch(bool fast) {
        screen.image.StretchBlt(&half.image, screen.Whole(), half.Whole(), screen.Whole(), Color::White,
                                Lumo::DrawNormal, fast);
    }
    void Sdl(Picture& picture, SDL_BlendMode mode, const Color& color = Color::White) {
        SDL_SetSurfaceBlendMode(picture.surface.get(), mode);
        SDL_SetSurfaceColorMod(picture.surface.get(), uint8_t(color.red), uint8_t(color.green), uint8_t(color.blue));
        SDL_BlitSurface(picture.surface.get(), nullptr, screen.surface.get(), nullptr);
    }
    void Pixman(Picture& picture, pixman_op_t operation, pixman_image_t* mask = nullptr) {
        pixman_image_composite32(operation, picture.pixman.get(), mask, screen.pixman.get(), 0, 0, 0, 0, 0, 0, cWidth,
                                 cHeight);
    }
    void PixmanTransformed(Picture& picture, const pixman_transform_t& transform, pixman_filter_t filter) {
        pixman_image_set_transform(picture.pixman.get(), &transform);
        pixman_image_set_filter(picture.pixman.get(), filter, nullptr, 0);
        Pixman(picture, PIXMAN_OP_OVER);
        pixman_image_set_transform(picture.pixman.get(), nullptr);
    }
};

void ForEachSprite(const std::function<void(int x, int y)>& draw) {
    for (int i = 0; i < 1000; ++i) draw(i * 37 % (cWidth - 32), i * 61 % (cHeight - 32));
}

const Benchmark plain("memory", [] {
    Scene scene;
    const Color tint(255, 180, 90);
    const PixmanImage mask = PixmanColor(255, 255, 180, 90);
    pixman_image_set_component_alpha(mask.get(), true);

    Measure("screen-copy")
        .Ours([&] { scene.Draw(scene.background, Color::White, Lumo::DrawNormal); })
        .Peer([&] { scene.Sdl(scene.background, SDL_BLENDMODE_NONE); })
        .Peer([&] { scene.Pixman(scene.background, PIXMAN_OP_SRC); })
        .Print();
    Measure("alpha-blend")
        .Ours([&] { scene.Draw(scene.soft, Color::White, Lumo::DrawNormal); })
        .Peer([&] { scene.Sdl(scene.soft, SDL_BLENDMODE_BLEND); })
        .Peer([&] { scene.Pixman(scene.soft, PIXMAN_OP_OVER); })
        .Print();
    Measure("tinted-blend")
        .Ours([&] { scene.Draw(scene.soft, tint, Lumo::DrawNormal); })
        .Peer([&] { scene.Sdl(scene.soft, SDL_BLENDMODE_BLEND, tint); })
        .Peer([&] { scene.Pixman(scene.soft, PIXMAN_OP_OVER, mask.get()); })
        .Print();
    Measure("additive-blend")
        .Ours([&] { scene.Draw(scene.soft, Color::White, Lumo::DrawAdditive); })
        .Peer([&] { scene.Sdl(scene.soft, SDL_BLENDMODE_ADD); })
        .Peer([&] { scene.Pixman(scene.soft, PIXMAN_OP_ADD); })
        .Print();
});

const Benchmark transformed("memory transformed", [] {
    Scene scene;
    pixman_transform_t halfSize;
    pixman_transform_init_scale(&halfSize, pixman_fixed_1 / 2, pixman_fixed_1 / 2);
    const double angle = 0.3;

    Measure("nearest-stretch")
        .Ours([&] { scene.Stretch(true); })
        .Peer([&] {
            SDL_SetSurfaceBlendMode(scene.half.surface.get(), SDL_BLENDMODE_BLEND);
            SDL_BlitScaled(scene.half.surface.get(), nullptr, scene.screen.surface.get(), nullptr);
        })
        .Peer([&] { scene.PixmanTransformed(scene.half, halfSize, PIXMAN_FILTER_NEAREST); })
        .Print();
    Measure("bilinear-stretch")
        .Ours([&] { scene.Stretch(false); })
        .Peer([&] { scene.PixmanTransformed(scene.half, halfSize, PIXMAN_FILTER_BILINEAR); })
        .Print();
    SetTurn(scene.soft.pixman.get(), -angle);
    Measure("rotated-picture")
        .Ours([&] {
            scene.screen.image.BltRotated(&scene.soft.image, 0, 0, scene.soft.Whole(), scene.screen.Whole(),
                                          Color::White, Lumo::DrawNormal, angle, cWidth / 2, cHeight / 2);
        })
        .Peer([&] { scene.Pixman(scene.soft, PIXMAN_OP_OVER); })
        .Print();
});

const Benchmark sprites("memory sprites", [] {
    Scene scene;
    SDL_SetSurfaceBlendMode(scene.sprite.surface.get(), SDL_BLENDMODE_BLEND);
    Measure("1000-small-sprites")
        .Ours([&] {
            ForEachSprite([&](int x, int y) {
                scene.screen.image.Blt(&scene.sprite.image, x, y, scene.sprite.Whole(), Color::White, Lumo::DrawNormal);
            });
        })
        .Peer([&] {
            ForEachSprite([&](int x, int y) {
                SDL_Rect place{x, y, 32, 32};
                SDL_BlitSurface(scene.sprite.surface.get(), nullptr, scene.screen.surface.get(), &place);
            });
        })
        .Peer([&] {
            ForEachSprite([&](int x, int y) {
                pixman_image_composite32(PIXMAN_OP_OVER, scene.sprite.pixman.get(), nullptr, scene.screen.pixman.get(),
                                         0, 0, 0, 0, x, y, 32, 32);
            });
        })
        .Print();
});
}

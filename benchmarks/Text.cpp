#include "benchmarks/Measure.h"
#include "benchmarks/Pictures.h"
#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/display/Graphics.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/fonts/ImageFont.h"
#include "platform/files/Files.h"

// A screen full of text with a shadow, compared with other libraries that blend the same characters one by one.
namespace {

using namespace benchmark;

constexpr int cLines = 40, cLineHeight = 19;

// 80 characters.
const std::wstring cLine = L"Nine lanterns on the breakwater lead the ships home through the mist of evening.";

// A strip of characters in the forms that suit the other libraries best: for pixman only how much is covered.
struct Strip {
    explicit Strip(Lumo::MemoryImage image)
        : pixels(image.GetBits(), image.GetBits() + image.GetWidth() * image.GetHeight()),
          sdl(SdlSurfaceOf(pixels, image.GetWidth(), image.GetHeight(), SDL_PIXELFORMAT_ARGB8888)),
          pixman(pixman_image_create_bits(PIXMAN_a8, image.GetWidth(), image.GetHeight(), nullptr, 0),
                 pixman_image_unref) {
        SDL_SetSurfaceBlendMode(sdl.get(), SDL_BLENDMODE_BLEND);
        uint8_t* row = reinterpret_cast<uint8_t*>(pixman_image_get_data(pixman.get()));
        for (size_t i = 0; i < pixels.size(); ++i)
            row[i / image.GetWidth() * pixman_image_get_stride(pixman.get()) + i % image.GetWidth()] =
                uint8_t(pixels[i] >> 24);
    }
    Pixels pixels;
    SdlSurface sdl;
    PixmanImage pixman;
};

// Sees every character that a font draws.
class Recorder : public Lumo::Image {
public:
    struct Glyph {
        Lumo::Image* image;
        int x, y;
        Rect source;
        Color color;
    };
    Recorder() { mWidth = cWidth, mHeight = cHeight; }
    void Blt(Lumo::Image* image, int x, int y, const Rect& source, const Color& color, int) override {
        glyphs.push_back({image, x, y, source, color});
    }
    std::vector<Glyph> glyphs;
};

const Benchmark text("text", [] {
    Lumo::LumoAppBase app;
    app.width = cWidth, app.height = cHeight;
    app.ddInterface = std::make_unique<Lumo::DDInterface>(&app);
    app.ddInterface->Init(nullptr, true);
    Lumo::DDImage& screen = *app.ddInterface->GetScreenImage();
    const auto font =
        Lumo::MakeRef<Lumo::ImageFont>(&app, GetFileDir(platform::ExecutablePath()) + "/../game/fonts/Names18.txt");
    auto draw = [&](Lumo::Image* destination) {
        Lumo::Graphics graphics(destination);
        graphics.SetFont(font.Get());
        graphics.SetColor(Color(0xFBE3B4u));
        for (int line = 0; line < cLines; ++line) graphics.DrawString(cLine, 4, (line + 1) * cLineHeight);
    };

    const auto recorder = Lumo::MakeRef<Recorder>();
    draw(recorder.Get());
    std::map<Lumo::Image*, Strip> strips;
    for (const Recorder::Glyph& glyph : recorder->glyphs)
        strips.try_emplace(glyph.image, *dynamic_cast<Lumo::MemoryImage*>(glyph.image));
    Pixels target(cWidth * cHeight, cGround);
    const SdlSurface sdl = SdlSurfaceOf(target, cWidth, cHeight, SDL_PIXELFORMAT_RGB888);
    const PixmanImage pixman = PixmanImageOf(target, cWidth, cHeight, PIXMAN_x8r8g8b8);

    screen.LockSurface();
    Measure("text-40-lines-2-layers")
        .Ours([&] { draw(&screen); })
        .Peer([&] {
            for (const auto& [image, x, y, source, color] : recorder->glyphs) {
                SDL_Surface* strip = strips.at(image).sdl.get();
                SDL_SetSurfaceColorMod(strip, uint8_t(color.red), uint8_t(color.green), uint8_t(color.blue));
                SDL_SetSurfaceAlphaMod(strip, uint8_t(color.alpha));
                SDL_Rect from{source.x, source.y, source.width, source.height}, to{x, y, 0, 0};
                SDL_BlitSurface(strip, &from, sdl.get(), &to);
            }
        })
        .Peer([&] {
            for (const auto& [image, x, y, source, color] : recorder->glyphs) {
                const PixmanImage solid =
                    PixmanColor(uint8_t(color.alpha), uint8_t(color.red), uint8_t(color.green), uint8_t(color.blue));
                pixman_image_composite32(PIXMAN_OP_OVER, solid.get(), strips.at(image).pixman.get(), pixman.get(), 0, 0,
                                         source.x, source.y, x, y, source.width, source.height);
            }
        })
        .Print();
    screen.UnlockSurface();
});

}

#include <cmath>
#include <list>

#include "benchmarks/Measure.h"
#include "benchmarks/Pictures.h"
#include "framework/app/xml/XmlFile.h"
#include "framework/display/accelerated/D3DInterface.h"
#include "framework/display/screen/DDInterface.h"
#include "game/ispy/Level.h"
#include "tests/player/Player.h"

using namespace benchmark;

namespace {

// A layer as pixman takes it.
struct PeerLayer {
    explicit PeerLayer(const graphic::Graphic& node) : place(node.GetRect()) {
        auto& picture = dynamic_cast<Lumo::MemoryImage&>(*node.GetImage());
        pixels = Premultiplied({picture.GetBits(), picture.GetBits() + place.width * place.height});
        const bool isOpaque = std::ranges::all_of(pixels, [](uint32_t pixel) { return pixel >> 24 == 255; });
        image = PixmanImageOf(pixels, place.width, place.height, isOpaque ? PIXMAN_x8r8g8b8 : PIXMAN_a8r8g8b8);
        if (node.IsTransformed()) SetTurn(node.angle);
    }

    void SetTurn(float radians) {
        const pixman_fixed_t x = pixman_int_to_fixed(place.width / 2), y = pixman_int_to_fixed(place.height / 2);
        pixman_transform_t turn;
        pixman_transform_init_translate(&turn, -x, -y);
        pixman_transform_rotate(&turn, nullptr, pixman_double_to_fixed(std::cos(radians)),
                                pixman_double_to_fixed(std::sin(radians)));
        pixman_transform_translate(&turn, nullptr, x, y);
        pixman_image_set_transform(image.get(), &turn);
        pixman_image_set_filter(image.get(), PIXMAN_FILTER_BILINEAR, nullptr, 0);
    }

    Rect place;
    Pixels pixels;
    PixmanImage image{nullptr, pixman_image_unref};
};

// The chart room, with its lantern and its spider in mid-swing.
void MeasureScene() {
    SampleGame game;
    Player player(game);
    ispy::Level level;
    XmlFile meta;
    level.Load("levels/chart_room.xml", meta);
    level.Update(0.5f);

    std::list<PeerLayer> layers;
    for (const ispy::Layer* layer : level.drawOrder)
        if (layer->visible && layer->graphic->HasImage()) layers.emplace_back(*layer->graphic);
    Pixels otherScreen(size_t(cWidth) * cHeight, cGround);
    const auto destination = PixmanImageOf(otherScreen, cWidth, cHeight, PIXMAN_x8r8g8b8);

    Lumo::DDInterface& display = *player.App().ddInterface;
    Lumo::Graphics screen(display.GetScreenImage());
    Measure("scene-frame")
        .Ours([&] {
            level.Draw(screen);
            display.mD3DInterface->Flush();
        })
        .Peer([&] {
            for (const PeerLayer& layer : layers)
                pixman_image_composite32(PIXMAN_OP_OVER, layer.image.get(), nullptr, destination.get(), 0, 0, 0, 0,
                                         layer.place.x, layer.place.y, layer.place.width, layer.place.height);
        })
        .Print();
}

const Benchmark cScene("scene-frame", MeasureScene);

}

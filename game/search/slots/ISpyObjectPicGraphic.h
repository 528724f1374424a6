#pragma once
#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/pictures/Colorized.h"

// An object's picture in a slot: tinted, and made smaller if it has too little room.
class ISpyObjectPicGraphic : public graphic::Graphic {
public:
    explicit ISpyObjectPicGraphic(Point room) : room(room) {}

    void Draw(Lumo::Graphics& graphics) override {
        if (!image) return;
        const Rect frame(int(GetPosition().x) - room.x / 2, int(GetPosition().y) - room.y / 2, room.x, room.y);
        const Rect place = FitRectInto(image->GetWidth(), image->GetHeight(), frame);
        graphic::Colorized colorized(graphics, color);
        graphics.DrawImageStretched(image.Get(), place.x, place.y, place.width, place.height);
    }
    Lumo::Image* GetImage() const override { return image.Get(); }

    Lumo::Ref<Lumo::Image> image;  // may be null

private:
    Point room;
};

#pragma once
#include <list>

#include "framework/app/basics/Ref.h"
#include "framework/display/geometry/Point.h"
#include "framework/ui/Widget.h"
#include "game/graphic/nodes/Graphic.h"

// Draws what the player carries at the cursor, above everything else.
class CursorWidget : public Lumo::Widget {
public:
    CursorWidget();

    // With a start point the picture first flies from there to the cursor.
    void SetDragImage(const Point* start, Lumo::Image* image);
    void Clear();  // the pictures belong to a screen, and go with it

    void Update() override;
    void UpdatePartial(float fraction) override;
    void Draw(Lumo::Graphics& graphics) override;

    Lumo::Image* DragImage = nullptr;
    graphic::Graphic* TransferAnimation = nullptr;
    int DragOffsetX = 0, DragOffsetY = 0;

private:
    struct Flight {
        Point start;
        Lumo::Image* image;
        float time = 0;
    };
    static constexpr float cFlightTime = 0.4f;

    std::list<Flight> Flights;  // one after another
};

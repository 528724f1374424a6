#pragma once
#include <list>

#include "framework/ui/Widget.h"

namespace Lumo {
class LumoAppBase;
}

// Slides widgets in from the right edge of the screen to their place, and out again, each within a second. A widget may
// die on its way.
class WidgetSlides {
public:
    enum Direction { Out, In };
    explicit WidgetSlides(Lumo::LumoAppBase& app) : app(app) {}

    // A managed widget is a child of the widget manager for as long as it is seen.
    void Start(Lumo::Widget& widget, Direction direction, bool manage = false);
    void SetPlace(Lumo::Widget& widget, Point place);  // one that is seen, or coming in, glides there
    void Update(float seconds);
    void Finish() { Update(cDuration); }
    Point GetHome(const Lumo::Widget& widget);  // where it lies once it has come in
    bool IsIdle() const { return slides.empty(); }

private:
    static constexpr float cDuration = 1;

    struct Slide {
        Lumo::Widget* GetWidget() const { return static_cast<Lumo::Widget*>(rider.parent); }

        Lumo::Widget rider;  // an unseen child of the widget: it loses its parent when that dies
        Point start, target, home;
        Direction direction = In;
        bool manage = false;
        float time = 0;
    };

    Slide* FindRunning(const Lumo::Widget& widget);
    Slide& Add(Lumo::Widget& widget);
    void Arrive(const Slide& slide, Lumo::Widget& widget);

    Lumo::LumoAppBase& app;
    std::list<Slide> slides;
};

#include "game/frame/WidgetSlides.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "framework/app/LumoAppBase.h"
#include "framework/ui/WidgetManager.h"
#include "framework/ui/controls/ButtonWidget.h"
#include "game/graphic/Numbers.h"

void WidgetSlides::Start(Lumo::Widget& widget, Direction direction, bool manage) {
    Slide* running = FindRunning(widget);
    if (running && running->direction == direction) return;
    Slide& slide = running ? *running : Add(widget);
    const Point edge{app.width, widget.y};
    slide.start = direction == In ? edge : Point{widget.x, widget.y};
    slide.target = direction == In ? slide.home : edge;
    slide.direction = direction;
    slide.manage = manage;
    slide.time = 0;

    widget.Move(slide.start.x, slide.start.y);
    if (manage) {
        app.widgetManager->AddWidget(&widget);
        app.widgetManager->BringToFront(&widget);
    }
    if (direction == Out) return;
    widget.SetVisible(true);
    if (auto* button = dynamic_cast<Lumo::ButtonWidget*>(&widget)) button->StopBlink();
}

void WidgetSlides::SetPlace(Lumo::Widget& widget, Point place) {
    Slide* running = FindRunning(widget);
    if (!running && !widget.visible) return widget.Move(place.x, place.y);
    Slide& slide = running ? *running : Add(widget);
    slide.home = place;
    if (slide.direction == Out) return;
    slide.start = {widget.x, widget.y};
    slide.target = place;
    slide.time = 0;
}

Point WidgetSlides::GetHome(const Lumo::Widget& widget) {
    const Slide* running = FindRunning(widget);
    return running ? running->home : Point{widget.x, widget.y};
}

WidgetSlides::Slide* WidgetSlides::FindRunning(const Lumo::Widget& widget) {
    const auto found = std::ranges::find(slides, &widget, &Slide::GetWidget);
    return found == slides.end() ? nullptr : &*found;
}

WidgetSlides::Slide& WidgetSlides::Add(Lumo::Widget& widget) {
    Slide& slide = slides.emplace_back();
    slide.home = {widget.x, widget.y};
    slide.rider.visible = false;
    widget.AddWidget(&slide.rider);
    return slide;
}

void WidgetSlides::Update(float seconds) {
    for (Slide& slide : slides) {
        Lumo::Widget* widget = slide.GetWidget();
        if (!widget) continue;
        slide.time += seconds;
        if (slide.time >= cDuration) {
            Arrive(slide, *widget);
            continue;
        }
        const float eased = (1 - std::cos(std::numbers::pi_v<float> * slide.time / cDuration)) / 2;
        const FloatPoint place = LerpPoint(slide.start, slide.target, eased);
        widget->Move(int(place.x), int(place.y));
    }
    slides.remove_if([](const Slide& slide) { return !slide.GetWidget() || slide.time >= cDuration; });
}

void WidgetSlides::Arrive(const Slide& slide, Lumo::Widget& widget) {
    if (slide.direction == Out) {
        if (slide.manage) app.widgetManager->RemoveWidget(&widget);
        widget.SetVisible(false);
    }
    widget.Move(slide.home.x, slide.home.y);
    auto* button = dynamic_cast<Lumo::ButtonWidget*>(&widget);
    if (button && slide.direction == In) button->StartBlink();
}

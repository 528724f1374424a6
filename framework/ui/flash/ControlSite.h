#pragma once
#include "platform/swf/control/FlashControl.h"

namespace Lumo {

class FlashWidget;

// Tells a widget what its control wants repainted.
class ControlSite : public platform::FlashSite {
public:
    explicit ControlSite(FlashWidget& widget) : widget(widget) {}

    void InvalidateRect(const platform::Box* box) override;

private:
    FlashWidget& widget;
};

}

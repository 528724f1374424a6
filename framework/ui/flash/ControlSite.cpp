#include "framework/ui/flash/ControlSite.h"

#include "framework/ui/flash/FlashWidget.h"

namespace Lumo {

void ControlSite::InvalidateRect(const platform::Box* box) {
    widget.Invalidate(box ? Rect(box->x, box->y, box->width, box->height) : widget.GetAbsoluteRect());
}

}

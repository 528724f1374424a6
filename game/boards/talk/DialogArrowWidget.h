#pragma once
#include "game/boards/talk/BoxArrow.h"
#include "game/boards/talk/DialogFrame.h"
#include "game/shell/screens/CharFrameImages.h"

// The tail of a speech box, which points to the speaker.
class DialogArrowWidget : public BoxArrow {
public:
    using BoxArrow::BoxArrow;

    void Place(Lumo::Widget* owner, const CharFrameImages& images, const DialogFrame& frame, Point corner) {
        Restart(owner, (frame.vertical ? images.bottomArrow : images.topArrow).Get(),
                frame.mirrored ? Turn::Mirrored : Turn::None, corner);
    }
};

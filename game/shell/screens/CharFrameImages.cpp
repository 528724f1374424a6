#include "game/shell/screens/CharFrameImages.h"

#include "game/graphic/pictures/AppImage.h"

CharFrameImages::CharFrameImages()
    : frame(LoadAppImageDefault("interface/char_dialog")),
      flippedFrame(LoadAppImageDefault("interface/char_dialog_flip_vert")),
      topArrow(LoadAppImageDefault("interface/char_dialog_arrow_top")),
      bottomArrow(LoadAppImageDefault("interface/char_dialog_arrow_bottom")) {}

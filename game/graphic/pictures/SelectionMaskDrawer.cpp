#include "game/graphic/pictures/SelectionMaskDrawer.h"

#include "game/graphic/Numbers.h"
#include "game/graphic/pictures/AppImage.h"

SelectionMaskDrawer::SelectionMaskDrawer(const std::string& path, int openingWidth, int openingHeight)
    : image(LoadAppImageDefault(path)) {
    if (image && openingWidth > 0) scaleX = float(image->GetWidth()) / float(openingWidth);
    if (image && openingHeight > 0) scaleY = float(image->GetHeight()) / float(openingHeight);
}

void SelectionMaskDrawer::Draw(Lumo::Graphics& graphics, const Rect& target) const {
    if (image) graphics.DrawImageRect(image.Get(), GetCovered(target), {0, 0, image->GetWidth(), image->GetHeight()});
}

Rect SelectionMaskDrawer::GetCovered(const Rect& target) const { return ScaleRectAboutCenter(target, scaleX, scaleY); }

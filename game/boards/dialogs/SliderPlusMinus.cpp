#include "game/boards/dialogs/SliderPlusMinus.h"

#include <algorithm>

#include "framework/display/Graphics.h"
#include "game/graphic/pictures/AppImage.h"

SliderPlusMinus::SliderPlusMinus(int value, std::function<bool(int)> canChange)
    : value(value), canChange(std::move(canChange)), bar(LoadAppImageDefault("interface/shop_value")) {
    Resize(0, 0, 122, 26);
    AddButton(minusButton, "interface/btn_minus", 0);
    AddButton(plusButton, "interface/btn_plus", 96);
}

void SliderPlusMinus::AddButton(Lumo::ButtonWidget& button, const std::string& picture, int buttonX) {
    button.normalImage = LoadAppImageDefault(picture);
    button.overImage = LoadAppImageDefault(picture + "_hover");
    button.Resize(buttonX, 0, height, height);
    AddWidget(&button);
}

void SliderPlusMinus::Draw(Lumo::Graphics& graphics) {
    if (!bar || value <= 0) return;
    const Rect filled{0, 0, std::min(5 * std::min(value, 11), 54), 18};
    graphics.DrawImage(bar.Get(), 34, 4, filled.Intersection({0, 0, bar->GetWidth(), bar->GetHeight()}));
}

void SliderPlusMinus::ButtonReleased(int id) {
    const int delta = id == PlusId ? 1 : -1;
    if ((delta > 0 || value > 0) && canChange(delta)) value += delta;
}

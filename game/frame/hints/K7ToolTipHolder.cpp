#include "game/frame/hints/K7ToolTipHolder.h"

#include "game/shell/BaseApp.h"

void K7ToolTipHolder::Show(const std::string& newText, Point point, ToolTipSide newSide) {
    if (!enabled || (point == anchor && newText == text)) return;
    Hide();
    text = newText;
    anchor = point;
    side = newSide;
    showDelay = hideDelay > 0 ? 0 : 0.3f;
}

void K7ToolTipHolder::Hide() {
    if (!enabled) return;
    if (IsShown()) hideDelay = 0.5f;
    Clear();
    showDelay.reset();
    text.clear();
}

Point K7ToolTipHolder::MeasureBox() const {
    Lumo::Graphics measure;
    measure.SetFont(app.FontTable->Get(Fonts::Tutorial).font.Get());
    int widest = 0;
    const int height = measure.GetWordWrappedHeight(app.width / 3, text, -1, &widest);
    return {widest + 100, height + 50};
}

void K7ToolTipHolder::Update(float seconds) {
    if (!enabled) return;
    if (!showDelay) {
        if (hideDelay > 0) hideDelay -= seconds;
    } else if ((*showDelay -= seconds) <= 0) {
        showDelay.reset();
        ToolTipHolder::Show(nullptr, side, text, container, false, MeasureBox(), anchor);
        if (hideDelay > 0) SkipPopIn();
    }
}

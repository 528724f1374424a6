#include "game/boards/tips/ToolTipFrameDialog.h"

#include <algorithm>

#include "framework/display/Graphics.h"
#include "game/shell/BaseApp.h"

ToolTipFrameDialog::ToolTipFrameDialog(BaseApp& app, const std::string& text, const BoxStyle& style,
                                       Lumo::Widget* owner, Point anchor, bool continueLine)
    : PopUpBox(app.DialogImage.Get(), app.FontTable->Get(Fonts::Tutorial), text, style, owner, anchor), app(app) {
    Lumo::Font* font = app.FontTable->Get(Fonts::TutorialSmall).font.Get();
    if (!continueLine || !font) return;
    continueText = app.TextTable->Get("TUTORIAL_CLICK_TO_CONTINUE");
    startSize.x = std::max(startSize.x, font->StringWidth(continueText) + 40);
}

void ToolTipFrameDialog::Layout(const Rect& wanted, ToolTipSide side) {
    const Lumo::Insets& margin = contentInsets;
    textRect = {margin.left + 2, margin.top, wanted.width - margin.left - margin.right - 4, 0};
    const int boxHeight = std::max(wanted.height, margin.top + MeasureLines(textRect.width).height + margin.bottom);
    const int raisedTop = std::min(app.height - boxHeight, std::max(0, wanted.y + wanted.height - boxHeight));
    Resize(wanted.x, side == ToolTipSide::Top ? wanted.y : raisedTop, wanted.width, boxHeight);
}

void ToolTipFrameDialog::DrawContent(Lumo::Graphics& graphics) {
    PopUpBox::DrawContent(graphics);
    if (continueText.empty()) return;
    const Fonts::Entry& small = app.FontTable->Get(Fonts::TutorialSmall);
    graphics.SetFont(small.font.Get());
    graphics.SetColor(small.color);
    WriteCenteredLine(graphics, height - small.font->GetAscent(), continueText);
}

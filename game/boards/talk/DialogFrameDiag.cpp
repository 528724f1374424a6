#include "game/boards/talk/DialogFrameDiag.h"

#include <algorithm>
#include <utility>

#include "game/shell/BaseApp.h"

DialogFrameDiag::DialogFrameDiag(BaseApp& app, const DialogFrame& frame, const BoxStyle& style, Lumo::Widget* owner,
                                 ReadyForButtonsHandler* buttonsHandler)
    : PopUpBox((frame.vertical ? app.CharDialogImages->frame : app.CharDialogImages->flippedFrame).Get(),
               app.FontTable->Get(Fonts::Dialog), frame.text, style, owner, frame.anchor),
      app(app),
      buttonsHandler(buttonsHandler),
      vertical(frame.vertical) {
    bodyAlignment = -1;
    Layout(frame);
    app.Sounds->Play("popup");
}

// The buttons go beside the text if they fit there, else at the end of its last line, else below it.
Point DialogFrameDiag::MeasureText(bool hasButtons) const {
    constexpr int gap = 10;
    const TextSize text = MeasureLines(textRect.width);
    if (!hasButtons || !buttonsHandler) return {text.width, text.height};
    const Point buttons = buttonsHandler->GetButtonsSize();
    if (text.width + gap + buttons.x <= textRect.width)
        return {text.width + gap + buttons.x, std::max(text.height, buttons.y)};
    const bool fitsLastLine = text.lastLineWidth + gap + buttons.x <= text.width;
    return {text.width, text.height + (fitsLastLine ? 0 : buttons.y)};
}

void DialogFrameDiag::Layout(const DialogFrame& frame) {
    const Lumo::Insets& margin = contentInsets;
    textRect = {margin.left, margin.top, frame.widthLimit - margin.left - margin.right - 4, 0};
    const Point content = MeasureText(frame.HasButtons());
    const int boxWidth = margin.left + content.x + margin.right, boxHeight = margin.top + content.y + margin.bottom;
    const int left = anchor.x + std::min(frame.xoff, boxWidth - 120) - boxWidth + 60;
    const int top = vertical ? anchor.y - boxHeight - 76 : anchor.y + 71;
    Resize(ClampRectInto({left, top, boxWidth, boxHeight}, {0, 0, app.width, app.height}));
}

Point DialogFrameDiag::PlaceArrow() const {
    return {std::clamp(anchor.x - 30, 15, app.width - 60),
            vertical ? std::max(y + height - 17, anchor.y - 93) : anchor.y - 9};
}

void DialogFrameDiag::CallForButtons() {
    if (auto* handler = std::exchange(buttonsHandler, nullptr)) handler->OnReadyForButtons();
}

void DialogFrameDiag::FinishTyping() {
    PopUpBox::FinishTyping();
    CallForButtons();
}

void DialogFrameDiag::Update() {
    PopUpBox::Update();
    if (!HasPoppedIn()) return;
    CallForButtons();
    if (IsTyping()) typingSound.Step(*app.Sounds);
}

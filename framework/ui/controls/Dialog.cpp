#include "framework/ui/controls/Dialog.h"

#include <algorithm>
#include <atomic>

#include "framework/app/LumoAppBase.h"
#include "framework/display/Graphics.h"
#include "framework/ui/WidgetManager.h"
#include "framework/ui/controls/DialogListener.h"
#include "framework/ui/fonts/DefaultFont.h"

namespace Lumo {

namespace {

// Plain buttons need dark captions. The first dialog with such buttons changes them for all that follow.
std::atomic<bool> darkCaptions{false};

constexpr int footerGap = 8;
constexpr int overhang = 8;  // how far a dialog can be dragged out of the screen

}

Dialog::Dialog(const Ref<Image>& frameImage, const Ref<Image>& buttonImage, int id, bool modal,
               const std::string& header, const std::string& body, const std::string& footer, int buttonMode)
    : listener(gLumoAppBase),
      frameImage(frameImage),
      header(header),
      footer(footer),
      body(body),
      buttonMode(buttonMode),
      buttonHeight(buttonImage ? buttonImage->GetHeight() : 24),
      id(id),
      modal(modal) {
    const struct { std::string yes, no; } labels[] = {{"", ""}, {"YES", "NO"}, {"OK", "CANCEL"}, {footer, ""}};
    if (buttonMode >= YesNo && buttonMode <= FooterButton) {
        yesButton = std::make_unique<DialogButton>(YesId, buttonImage, this);
        yesButton->label = labels[buttonMode].yes;
    }
    if (buttonMode == YesNo || buttonMode == OkCancel) {
        noButton = std::make_unique<DialogButton>(NoId, buttonImage, this);
        noButton->label = labels[buttonMode].no;
    }

    if (!buttonImage) darkCaptions = true;
    int caption = darkCaptions ? 0 : 255;
    const int table[][3] = {
        {255, 255, 255}, {255, 255, 0},  {255, 255, 255}, {caption, caption, caption}, {caption, caption, caption},
        {80, 80, 80},    {255, 255, 255}};
    SetColors(table, 7);
    hasTransparencies = hasAlpha = true;
    priority = 1;
}

Dialog::~Dialog() { *lastResult = result; }

template <class Action> void Dialog::ForEachButton(Action action) {
    for (DialogButton* button : {yesButton.get(), noButton.get()})
        if (button) action(*button);
}

void Dialog::SetColor(int index, const Color& color) {
    Widget::SetColor(index, color);
    if (index != ButtonColor && index != ButtonHoverColor) return;
    int ofButton = index == ButtonColor ? ButtonWidget::LabelColor : ButtonWidget::HoverLabelColor;
    ForEachButton([&](DialogButton& button) { button.SetColor(ofButton, color); });
}

void Dialog::SetButtonFont(Font* font) {
    ForEachButton([&](DialogButton& button) { button.SetFont(font); });
}

void Dialog::SetHeaderFont(Font* font) { headerFont = font ? font->Duplicate() : nullptr; }

void Dialog::SetLinesFont(Font* font) { bodyFont = font ? font->Duplicate() : nullptr; }

void Dialog::EnsureFonts() {
    if (!headerFont) headerFont = DefaultFont(14);
    if (!bodyFont) bodyFont = DefaultFont(12);
}

// --- Place

int Dialog::ContentWidth(int dialogWidth) const {
    return dialogWidth - ContentLeft() - contentInsets.right - frameInsets.right;
}

int Dialog::GetPreferredHeight(int forWidth) {
    EnsureFonts();
    int empty = contentInsets.top + contentInsets.bottom + frameInsets.top + frameInsets.bottom;
    int result = empty;
    if (!header.empty()) result += headerFont->GetHeight() - headerFont->GetAscentPadding();
    if (!body.empty()) {
        if (result != empty) result += spaceAfterHeader;
        Graphics measure;
        measure.SetFont(bodyFont.Get());
        result += GetWordWrappedHeight(measure, ContentWidth(forWidth) - 4, body,
                                       bodyFont->GetLineSpacing() + bodyLineSpacingOffset);
    }
    if (!footer.empty() && buttonMode != FooterButton) {
        if (result != empty) result += footerGap;
        result += headerFont->GetLineSpacing();
    }
    if (yesButton) {
        if (result != empty) result += 8;
        result += buttonHeight + 8;
    }
    return result;
}

void Dialog::Resize(int newX, int newY, int newWidth, int newHeight) {
    Widget::Resize(newX, newY, newWidth, newHeight);
    int left = x + ContentLeft(), room = ContentWidth(width);
    int top = y + height - contentInsets.bottom - frameInsets.bottom - buttonHeight;
    if (yesButton && noButton) {
        int each = (room - 2 * buttonSideInset - buttonGap) / 2;
        yesButton->Resize(left + buttonSideInset, top, each, buttonHeight);
        noButton->Resize(yesButton->x + each + buttonGap, top, each, buttonHeight);
    } else if (yesButton) {
        yesButton->Resize(left, top, room, buttonHeight);
    }
}

void Dialog::OnAttached(WidgetManager* newManager) {
    Widget::OnAttached(newManager);
    ForEachButton([&](DialogButton& button) {
        button.zOrder = zOrder;
        newManager->AddWidget(&button);
    });
}

void Dialog::OnDetached(WidgetManager* oldManager) {
    Widget::OnDetached(oldManager);
    ForEachButton([&](DialogButton& button) { oldManager->RemoveWidget(&button); });
}

void Dialog::ZOrderChanged() {
    if (!manager) return;
    ForEachButton([&](DialogButton& button) {
        button.zOrder = zOrder;
        manager->PutInFront(&button, this);
    });
}

// --- Looks

void Dialog::Draw(Graphics& graphics) {
    EnsureFonts();
    if (frameImage) {
        graphics.DrawImageBox(Rect(frameInsets.left, frameInsets.top, width - frameInsets.right - frameInsets.left,
                                   height - frameInsets.bottom - frameInsets.top),
                              frameImage.Get());
    } else {
        DrawPlainFrame(graphics);
    }

    int top = contentInsets.top + frameInsets.top;
    if (!header.empty()) {
        top -= headerFont->GetAscentPadding();
        graphics.SetFont(headerFont.Get());
        graphics.SetColor(GetColor(HeaderColor));
        WriteCenteredLine(graphics, top + headerFont->GetAscent(), header);
        top += headerFont->GetHeight() + spaceAfterHeader;
    }

    graphics.SetFont(bodyFont.Get());
    graphics.SetColor(GetColor(BodyColor));
    top += WriteWordWrapped(graphics, Rect(ContentLeft() + 2, top, ContentWidth(width) - 4, 0), body,
                            bodyFont->GetLineSpacing() + bodyLineSpacingOffset, bodyAlignment);

    if (!footer.empty() && buttonMode != FooterButton) {
        graphics.SetFont(headerFont.Get());
        graphics.SetColor(GetColor(FooterColor));
        WriteCenteredLine(graphics, top + footerGap + headerFont->GetLineSpacing(), footer);
    }
}

void Dialog::DrawPlainFrame(Graphics& graphics) {
    graphics.SetColor(GetColor(OutlineColor, Color::White));
    graphics.DrawRect(12, 12, width - 25, height - 25);
    graphics.SetColor(GetColor(FillColor, Color(80, 80, 80)));
    graphics.FillRect(13, 13, width - 26, height - 26);
    graphics.SetColor(Color(0, 0, 0, 128));
    graphics.FillRect(width - 12, 24, 12, height - 36);
    graphics.FillRect(24, height - 12, width - 24, 12);
}

// --- Dragging

void Dialog::MouseDown(int mouseX, int mouseY, int, int clickCount) {
    if (clickCount != 1) return;
    SetAppCursor(2);
    dragging = true;
    dragPoint = {mouseX, mouseY};
}

void Dialog::MouseDrag(int mouseX, int mouseY) {
    if (!dragging || !manager) return;
    int newX = std::min(std::max(x + mouseX - dragPoint.x, -overhang), manager->width - width + overhang);
    int newY = std::min(std::max(y + mouseY - dragPoint.y, -overhang), manager->height - height + overhang);
    dragPoint.x = std::max(8, std::min(mouseX + x - newX, width - 9));
    dragPoint.y = std::max(8, std::min(mouseY + y - newY, height - 9));
    Move(newX, newY);
}

void Dialog::MouseUp(int, int, int, int) {
    if (!dragging) return;
    SetAppCursor(0);
    dragging = false;
}

// --- Answers

void Dialog::ButtonPressed(int buttonId) {
    if (listener && (buttonId == YesId || buttonId == NoId)) listener->DialogButtonPressed(id, buttonId);
}

void Dialog::ButtonReleased(int buttonId) {
    if (buttonId != YesId && buttonId != NoId) return;
    result = buttonId;
    if (listener) listener->DialogButtonReleased(id, buttonId);
}

int Dialog::WaitForResult(bool autoKill) {
    LumoAppBase* app = gLumoAppBase;
    std::shared_ptr<std::optional<int>> last = lastResult;
    while (app->UpdateAppStep(nullptr) && !*last && manager && result == NoResult) {
    }
    if (*last) return **last;
    int answer = result;
    if (autoKill && app->GetDialog(id) == this) app->KillDialog(id);
    return answer;
}

}

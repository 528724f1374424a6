#include "game/search/charge/HintButton.h"

#include "game/frame/FrameCommand.h"
#include "game/frame/hints/HoverToolTip.h"
#include "game/search/boards/K7ISpyBoard.h"
#include "game/search/charge/Charge.h"
#include "game/shell/Tarvik2App.h"

HintButton::HintButton(Tarvik2App& app, K7ISpyBoard& board, const XmlNode& element, HoverToolTip& tip)
    : AnimatedButton(app, CommandNone, &board),
      hintType(element.GetString("hint_type")),
      cost(Charge(app).CostOf(hintType)),
      charge(app.Mana),
      board(board),
      tip(tip) {
    Load(element);
    sparks.Load(element.GetChild("Activate"), GetMiddle());
}

void HintButton::Update() {
    AnimatedButton::Update();
    const bool isLocked = board.IsInterfaceLocked(LockSkipButton) || board.IsZooming();
    const bool isReady = !isLocked && (app.CheatMode || charge >= cost);
    if (isReady && disabled && !wasLocked && charge > cost) AnnounceReady();
    if (!isReady) sparks.Stop();
    wasLocked = isLocked;
    SetDisabled(!isReady);
    if (isReady) tip.ShowIfDue(hintType, GetCenter());
}

void HintButton::DrawFace(Lumo::Graphics& tinted) {
    if (board.GetRunningHintType() == hintType) DrawHeldFace(tinted);
    else AnimatedButton::DrawFace(tinted);
}

void HintButton::MouseEnter() {
    tip.Hover(hintType);
    AnimatedButton::MouseEnter();
}

void HintButton::MouseLeave() {
    tip.Reset();
    AnimatedButton::MouseLeave();
}

void HintButton::MouseDown(int mouseX, int mouseY, int button, int clickCount) {
    AnimatedButton::MouseDown(mouseX, mouseY, button, clickCount);
    sparks.Stop();
    tip.Reset();
}

void HintButton::MouseUp(int mouseX, int mouseY, int button, int clickCount) {
    AnimatedButton::MouseUp(mouseX, mouseY, button, clickCount);
    if (IsClick() && !disabled) board.UseHint(hintType, cost);
}

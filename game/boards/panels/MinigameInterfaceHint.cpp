#include "game/boards/panels/MinigameInterfaceHint.h"

#include "game/boards/panels/NumberColor.h"
#include "game/graphic/HoverSound.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/text/NonScaledText.h"
#include "game/shell/BaseApp.h"

namespace {
enum HintCursor { CursorPlain = 0, CursorCanClick = 13, CursorClicks = 14 };
}

MinigameInterfaceHint::MinigameInterfaceHint(BaseApp& app, const std::string& kind, std::function<bool()> use)
    : app(app),
      use(std::move(use)),
      shuffles(kind != "hint"),
      countText(new graphic::NonScaledText(app.FontTable->Get(Fonts::Numbers).font)) {
    auto load = [this](const std::string& state) {
        auto picture =
            MakeImageGraphic((shuffles ? "interface/interface_shuffle" : "interface/interface_general_hint") + state);
        picture->SetTopLeft(197, 542);
        return picture;
    };
    normalPicture = load("");
    hoverPicture = load("_hover");
    disabledPicture = load("_disabled");
    if (shuffles) app.LoadEffectSound("sounds/shuffle.ogg", "shuffle");
    countText->SetColor(cNumberColor);
    SetCount(cUses);
}

void MinigameInterfaceHint::SetCount(int uses) {
    count = uses;
    countText->SetText(std::to_string(count));
    countText->SetCenter(236, 551);
}

void MinigameInterfaceHint::MouseMove(int x, int y) {
    const bool wasHovered = std::exchange(hover, IsUsable() && GetRect().Contains(x, y));
    if (hover && !wasHovered) PlayHoverSound("buttonhover");
    app.SetCursor(hover ? CursorCanClick : CursorPlain);
}

void MinigameInterfaceHint::MouseDown(int x, int y) {
    if (!IsUsable() || !GetRect().Contains(x, y)) return;
    app.SetCursor(CursorClicks);
    if (!use()) return;
    if (shuffles) app.PlayEffectSound("shuffle");
    if (!app.CheatMode) SetCount(count - 1);
}

void MinigameInterfaceHint::Draw(Lumo::Graphics& graphics) {
    (!IsUsable() ? disabledPicture : hover ? hoverPicture : normalPicture)->Draw(graphics);
    countText->Draw(graphics);
}

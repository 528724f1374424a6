#include "game/menus/dialogs/MessageDlg.h"

#include <algorithm>

#include "game/shell/BaseApp.h"

MessageDlg::MessageDlg(BaseApp& app, const std::string& message, const std::string& layout)
    : MessageDlg(app, nullptr, message, layout) {}

MessageDlg::MessageDlg(BaseApp& app, CommonMenuWidget* listener, const std::string& message, const std::string& layout)
    : ConfirmDialog(app, layout.empty() ? "interface/msgbox.xml" : layout, listener, OkOnly) {
    question = message;
    zOrder = 1;  // above screens that come after it, too
    Resize(0, 0, app.width, app.height);
}

void ShowMessageDlg(BaseApp& app, const std::string& message, const std::string& layout) {
    const auto saysSo = [&](const Lumo::Widget* widget) {
        const auto* shown = dynamic_cast<const MessageDlg*>(widget);
        return shown && shown->Says(message);
    };
    if (std::ranges::any_of(app.widgetManager->children, saysSo)) return;
    app.widgetManager->AddWidget(new MessageDlg(app, message, layout));
}

void ShowMessageDlgTo(BaseApp& app, CommonMenuWidget* listener, const std::string& message, const std::string& layout) {
    app.widgetManager->AddWidget(new MessageDlg(app, listener, message, layout));
}

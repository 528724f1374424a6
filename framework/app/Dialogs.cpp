#include "framework/ui/controls/Dialog.h"

#include "framework/app/LumoAppBase.h"

namespace Lumo {

namespace {

// The id under which a button listener is notified of a dialog's button; 0 when it is not notified.
int ToButtonId(int dialogId, int buttonId) {
    if (buttonId == Dialog::YesId) return 2000 + dialogId;
    return buttonId == Dialog::NoId ? 3000 + dialogId : 0;
}

}

Dialog* LumoAppBase::NewDialog(int id, bool modal, const std::string& header, const std::string& lines,
                               const std::string& footer, int buttonMode) {
    return new Dialog(nullptr, nullptr, id, modal, header, lines, footer, buttonMode);
}

Dialog* LumoAppBase::DoDialog(int id, bool modal, const std::string& header, const std::string& lines,
                              const std::string& footer, int buttonMode) {
    KillDialog(id);
    Dialog* dialog = NewDialog(id, modal, header, lines, footer, buttonMode);
    AddDialog(id, dialog);
    return dialog;
}

Dialog* LumoAppBase::GetDialog(int id) {
    auto found = dialogMap.find(id);
    return found == dialogMap.end() ? nullptr : found->second;
}

void LumoAppBase::AddDialog(Dialog* dialog) { AddDialog(dialog->id, dialog); }

void LumoAppBase::AddDialog(int id, Dialog* dialog) {
    KillDialog(id);
    if (dialog->width == 0) {
        const int dialogWidth = width / 2;
        dialog->Resize((width - dialogWidth) / 2, height / 5, dialogWidth, dialog->GetPreferredHeight(dialogWidth));
    }
    dialogMap[id] = dialog;
    dialogList.push_back(dialog);
    widgetManager->AddWidget(dialog);
    if (GetDialog(id) != dialog || !dialog->IsModal()) return;  // its own handlers may have killed it
    widgetManager->PushModal(dialog);
    ModalOpen();
}

bool LumoAppBase::KillDialog(Dialog* dialog) { return KillDialog(dialog->id); }
bool LumoAppBase::KillDialog(int id) { return KillDialog(id, true, true); }

bool LumoAppBase::KillDialog(int id, bool removeWidget, bool deleteWidget) {
    Dialog* dialog = GetDialog(id);
    if (!dialog) return false;
    if (dialog->result == -1) dialog->result = 0;
    dialogList.remove(dialog);
    dialogMap.erase(id);
    if (removeWidget || deleteWidget) widgetManager->RemoveWidget(dialog);
    if (dialog->IsModal()) {
        ModalClose();
        widgetManager->PopModal(dialog);
    }
    if (deleteWidget) SafeDeleteWidget(dialog);
    return true;
}

void LumoAppBase::DialogButtonPressed(int dialogId, int buttonId) {
    if (int id = ToButtonId(dialogId, buttonId)) ButtonPressed(id);
}

void LumoAppBase::DialogButtonReleased(int dialogId, int buttonId) {
    if (int id = ToButtonId(dialogId, buttonId)) ButtonReleased(id);
}

}

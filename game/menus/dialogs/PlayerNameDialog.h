#pragma once
#include <string>

#include "framework/ui/controls/EditListener.h"
#include "framework/ui/controls/EditWidget.h"
#include "game/menus/dialogs/LayoutDialog.h"

// Asks for a name that no player has yet: for a new player or, at the first start, for the present one.
class PlayerNameDialog : public LayoutDialog, public Lumo::EditListener {
public:
    enum Purpose { NewPlayer, FirstName };  // the second one offers a name and cannot be cancelled

    PlayerNameDialog(BaseApp& app, const std::string& layout, Purpose purpose);

    void OnAttached(Lumo::WidgetManager* manager) override;
    void GotFocus() override;
    bool WantsFocus() const override { return true; }

    bool AllowEditChar(int id, wchar_t character) override;
    bool AllowEditText(int id, const std::wstring& text) override;
    void EditTextEntered(int, const std::wstring&) override { ButtonReleased(Ok); }

private:
    enum Button { Ok, Cancel };

    void AddField(const XmlNode& element);
    void OnButton(int id) override;
    bool HasWayOut() const override { return ok || cancel; }
    bool IsTaken(const std::string& name) const;
    void Refuse(const std::string& errorLayout);

    Purpose purpose;
    FourStateButton *ok = nullptr, *cancel = nullptr;
    Lumo::EditWidget* field = nullptr;
    std::wstring allowed;
};

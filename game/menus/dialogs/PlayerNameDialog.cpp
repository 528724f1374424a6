#include "game/menus/dialogs/PlayerNameDialog.h"

#include <cctype>

#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/FourStateButton.h"
#include "game/graphic/XmlReaders.h"
#include "game/menus/dialogs/ConfirmDialog.h"
#include "game/shell/BaseApp.h"

PlayerNameDialog::PlayerNameDialog(BaseApp& app, const std::string& layout, Purpose purpose)
    : LayoutDialog(app), purpose(purpose) {
    XmlFile file(layout);
    LoadPicture(file, "popup");
    allowed = Utf8ToWide(file.GetChild("allow_chars").GetString("chars"));
    if (file.IsLoaded() && allowed.empty()) TellProblem(layout, "without \"allow_chars\" no name can be typed");
    ok = AddButton(file.GetChild("ok_button"), Ok, "BUTTON_OK");
    const XmlNode cancelElement = file.GetChild("cancel_button");
    if (purpose != FirstName) cancel = AddButton(cancelElement, Cancel, "BUTTON_CANCEL");
    else if (ok && cancelElement.IsValid()) PlaceOf(*ok).x += (ReadCoordinate(cancelElement, "x") - PlaceOf(*ok).x) / 2;
    AddField(file.GetChild("Edit"));
}

void PlayerNameDialog::AddField(const XmlNode& element) {
    static constexpr int colors[][4] = {
        {0, 0, 0, 0}, {0, 0, 0, 0}, {255, 255, 255, 255}, {255, 255, 255, 127}, {255, 255, 255, 255}};
    field = AddControl(std::make_unique<Lumo::EditWidget>(this), ReadXmlRect(element, "x", "y", "w", "h"));
    field->hasAlpha = true;
    field->SetFont(app.GetCachedFont(element.GetString("font")).Get());
    field->SetColors(colors, int(std::size(colors)));
    field->maxChars = 11;
    if (purpose == FirstName) field->SetText(app.TextTable->Get("DEFAULT_PLAYER_NAME"));
}

void PlayerNameDialog::OnAttached(Lumo::WidgetManager* newManager) {
    LayoutDialog::OnAttached(newManager);
    newManager->SetFocus(field);
}

void PlayerNameDialog::GotFocus() {
    if (manager) manager->SetFocus(field);
}

bool PlayerNameDialog::AllowEditChar(int, wchar_t character) {
    return character == L'_' || (character < 128 && std::isalnum(character));
}

// Where nothing can be typed, nothing can be deleted either: the first name must be given.
bool PlayerNameDialog::AllowEditText(int, const std::wstring& text) {
    return !allowed.empty() && text.find_first_not_of(allowed) == std::wstring::npos;
}

void PlayerNameDialog::OnButton(int id) {
    if (id == Cancel) return StartClose();
    const std::string name = Trim(field->GetTextUtf8());
    if (name.empty()) return Refuse("interface/error_profile_empty.xml");
    if (IsTaken(name)) return Refuse("interface/error_profile_exists.xml");
    if (purpose == NewPlayer) {
        app.Profiles->AddProfile(name);
    } else {
        PlayerProfile& player = app.Profiles->GetCurrent();
        player.SetName(name);
        app.Profiles->SaveCurrent();
        app.Profiles->SetCurrentProfile(player);  // a name can unlock something
    }
    StartClose();
}

bool PlayerNameDialog::IsTaken(const std::string& name) const {
    for (int position = 0; position < app.Profiles->GetCount(); ++position)
        if (CompareNoCase(name, app.Profiles->ProfileAt(position).GetName()) == 0) return true;
    return false;
}

void PlayerNameDialog::Refuse(const std::string& errorLayout) {
    auto error = std::make_unique<ConfirmDialog>(app, errorLayout, this, ConfirmDialog::OkOnly);
    Lumo::Widget* shown = error.get();
    OpenDialog(app, std::move(error));
    manager->PushModal(shown);
}

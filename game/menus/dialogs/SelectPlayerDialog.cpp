#include "game/menus/dialogs/SelectPlayerDialog.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/FourStateButton.h"
#include "game/graphic/XmlReaders.h"
#include "game/menus/dialogs/ConfirmDialog.h"
#include "game/menus/dialogs/PlayerNameDialog.h"
#include "game/shell/BaseApp.h"

constexpr int cMostPlayers = 8;

SelectPlayerDialog::SelectPlayerDialog(BaseApp& app, const std::string& layout)
    : LayoutDialog(app), count(app.Profiles->GetCount()) {
    XmlFile file(layout);
    LoadPicture(file, "popup");
    newButton = AddButton(file.GetChild("new_button"), New, "BUTTON_NEW");
    AddButton(file.GetChild("delete_button"), Delete, "BUTTON_DELETE");
    AddRows(file.GetChild("List"));
    ok = AddButton(file.GetChild("ok_button"), Ok, "BUTTON_OK");  // last, so that nothing covers the way out
    RefreshRows();
}

void SelectPlayerDialog::AddRows(const XmlNode& list) {
    color = ReadColorAttribute(list, "color");
    selectedColor = ReadColorAttribute(list, "color_selected");
    Rect place = ReadXmlRect(list, "x", "y", "w", "h");
    for (int i = 0; i < std::clamp(list.GetInt("num"), 2, 64); ++i) {
        Lumo::HyperlinkWidget* row = AddControl(std::make_unique<Lumo::HyperlinkWidget>(FirstRow + i, this), place);
        row->SetFont(app.GetCachedFont(list.GetString("font")).Get());
        row->hoverColor = ReadColorAttribute(list, "color_hover");
        row->underlineThickness = 0;
        rows.push_back(row);
        place.y += place.height + ReadCoordinate(list, "gap");
    }
}

void SelectPlayerDialog::Update() {
    LayoutDialog::Update();
    const int before = std::exchange(count, app.Profiles->GetCount());
    if (count > before) selected = first = 0;  // a new player is first in the list, and wants to play
    RefreshRows();
}

int SelectPlayerDialog::GetPageSize() const { return int(rows.size()) - (app.Profiles->GetCount() > int(rows.size())); }

void SelectPlayerDialog::RefreshRows() {
    for (int i = 0; i < int(rows.size()); ++i) {
        const bool turnsPage = i == GetPageSize(), hasPlayer = !turnsPage && first + i < count;
        rows[i]->SetVisible(turnsPage || hasPlayer);
        if (turnsPage) rows[i]->label = app.TextTable->Get("BUTTON_MORE_PLAYERS");
        if (hasPlayer) rows[i]->label = app.Profiles->ProfileAt(first + i).GetName();
        rows[i]->textColor = hasPlayer && first + i == selected ? selectedColor : color;
    }
    if (newButton) newButton->SetDisabled(count >= cMostPlayers);
}

void SelectPlayerDialog::OnButton(int id) {
    if (id >= FirstRow) return OnRow(id - FirstRow);
    if (id == New && app.Profiles->GetCount() < cMostPlayers)
        OpenDialog(app,
                   std::make_unique<PlayerNameDialog>(app, "interface/player_name.xml", PlayerNameDialog::NewPlayer));
    if (id == Delete && app.Profiles->GetCount() > 1)
        OpenDialog(app, std::make_unique<ConfirmDialog>(app, "interface/confirm_delete_profile.xml", this));
    if (id != Ok) return;
    app.Profiles->SelectProfile(std::exchange(selected, 0));
    first = 0;
    StartClose();
}

// The choice follows the page, so that nobody is deleted unseen.
void SelectPlayerDialog::OnRow(int row) {
    if (row == GetPageSize()) selected = first = first + row < app.Profiles->GetCount() ? first + row : 0;
    else selected = first + row;
}

void SelectPlayerDialog::OnConfirmOk() {
    app.Profiles->DeleteProfile(selected);
    selected = first = 0;
}

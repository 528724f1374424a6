#pragma once
#include <string>
#include <vector>

#include "framework/ui/controls/HyperlinkWidget.h"
#include "game/menus/dialogs/LayoutDialog.h"

// Lists the players, to choose, add or delete one. A list that is longer than its rows has pages.
class SelectPlayerDialog : public LayoutDialog {
public:
    SelectPlayerDialog(BaseApp& app, const std::string& layout);

    void Update() override;
    void OnConfirmOk() override;

private:
    enum Button { Ok, New, Delete, FirstRow };

    void AddRows(const XmlNode& list);
    void RefreshRows();
    int GetPageSize() const;  // the row after a page leads to the next one
    void OnButton(int id) override;
    void OnRow(int row);
    bool HasWayOut() const override { return ok; }

    FourStateButton *ok = nullptr, *newButton = nullptr;
    std::vector<Lumo::HyperlinkWidget*> rows;
    Color color, selectedColor;
    int count;
    int first = 0;  // positions in the list of players
    int selected = 0;
};

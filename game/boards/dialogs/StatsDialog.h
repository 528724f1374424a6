#pragma once
#include <vector>

#include "game/boards/dialogs/BoardDialog.h"
#include "game/boards/panels/InterfaceNumber.h"
#include "game/boards/panels/ScoreSheet.h"

class BaseBoard;

// The score sheet of a won level: its rows are counted one after another into the total. The player has had the points
// since the win, whether or not he sees them counted.
class StatsDialog : public BoardDialog {
public:
    StatsDialog(BaseApp& app, const BaseBoard& board, const std::string& layoutPath);

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;

    bool IsCounted() const { return step == ScoreSheet::TotalRow; }
    std::string GetShownTotal() const { return rows.back().number.GetText(); }

private:
    struct Row {
        Rect cell;
        InterfaceNumber number;
    };

    void OnShown() override;
    void CountNextRow();
    void PlaceNumbers();
    bool IsRowShown(int row) const;

    ScoreSheet sheet;
    std::vector<Row> rows;
    Lumo::Ref<Lumo::DDImage> relaxedPicture;  // covers the row of the time
    int step = 0;                             // the row that is being counted
};

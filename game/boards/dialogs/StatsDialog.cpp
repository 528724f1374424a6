#include "game/boards/dialogs/StatsDialog.h"

#include "game/boards/BaseBoard.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

StatsDialog::StatsDialog(BaseApp& app, const BaseBoard& board, const std::string& layoutPath)
    : BoardDialog(app), sheet(board.GetScoreSheet()) {
    XmlFile layout(layoutPath);
    LoadPictureAndFireworks(layout);
    if (sheet.relaxed) relaxedPicture = LoadAppImageDefault(layout.GetChild("RelaxedMode").GetString("path"));
    for (size_t row = 0; row <= ScoreSheet::TotalRow; ++row) {
        const XmlNode cell = layout.GetChild("Text" + std::to_string(row));
        rows.push_back({ReadXmlRect(cell, "x", "y", "w", "h"), InterfaceNumber(app)});
        rows.back().number.SetValue(row == ScoreSheet::TotalRow ? sheet.start : sheet.values[row]);
    }

    Point unused;
    auto button = LoadImageButton(layout.GetChild("continue_button"), 0, "BUTTON_CONTINUE", unused);
    button->PlaceAt(0, 0);
    const Point place{boxWidth / 2 - button->width / 2, boxHeight - (2 * button->height + 8)};
    AddButton(std::move(button), place);
}

void StatsDialog::OnShown() {
    manager->SetFocus(this);
    app.PlayEffectSound("popup");
    rows.front().number.Pulse();
    PlaceNumbers();
}

void StatsDialog::Update() {
    BoardDialog::Update();
    if (IsCounted()) fireworks.Update(cStepSeconds, closing);
    if (!IsSliding() && !IsCounted() && rows[size_t(step)].number.IsAtRest()) CountNextRow();
    PlaceNumbers();
    if (IsSliding()) return;
    for (Row& row : rows) row.number.Update(cStepSeconds);
}

void StatsDialog::CountNextRow() {
    const bool wasShown = IsRowShown(step);
    InterfaceNumber& total = rows.back().number;
    total.SetValue(sheet.GetTotal(++step));
    if (!IsCounted() && IsRowShown(step)) rows[size_t(step)].number.Pulse();
    if (!wasShown) return;
    total.Bump();
    app.PlayEffectSound("counter_fly");
}

// A layout has no cell for what its game does not count.
bool StatsDialog::IsRowShown(int row) const { return sheet.Counts(row) && !rows[size_t(row)].cell.IsEmpty(); }

void StatsDialog::PlaceNumbers() {
    const Point corner = GetCorner();
    for (auto& [cell, number] : rows)
        number.SetCenter({corner.x + cell.x + cell.width / 2, corner.y + cell.y + cell.height / 2});
}

void StatsDialog::Draw(Lumo::Graphics& graphics) {
    BoardDialog::Draw(graphics);
    for (int row = 0; row <= ScoreSheet::TotalRow; ++row)
        if (IsRowShown(row) && (row <= step || row == ScoreSheet::TotalRow)) rows[size_t(row)].number.Draw(graphics);
    if (relaxedPicture) graphics.DrawImage(relaxedPicture.Get(), GetCorner().x + 45, GetCorner().y + 302);
}

void StatsDialog::ButtonReleased(int) {
    if (!TakesButtons()) return;
    for (Row& row : rows) row.number.StopBurst();
    StartClose();
}

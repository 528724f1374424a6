#include "game/boards/dialogs/ShopDialog.h"

#include "game/boards/BaseBoard.h"
#include "game/boards/StepSeconds.h"
#include "game/boards/panels/NumberColor.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

static constexpr struct {
    int price;
    int sliderY;
} cShopRows[] = {{1, 0}, {6, 123}, {2, 184}, {3, 244}, {12, 325}};

ShopDialog::ShopDialog(BaseApp& app, BaseBoard& board, const std::string& layoutPath)
    : BoardDialog(app), board(board), relaxed(app.Profiles->GetCurrent().relaxed) {
    XmlFile layout(layoutPath);
    LoadPictureAndFireworks(layout);
    LoadButton(layout.GetChild("continue_button"), ContinueId, "BUTTON_CONTINUE");
    LoadButton(layout.GetChild("help_button"), HelpId, "BUTTON_HELP");
    LoadRows(layout);
    if (relaxed) relaxedPicture = LoadAppImageDefault(layout.GetChild("RelaxedMode").GetString("path"));
    help = TutorialSequence::FromElement(app, layout.GetChild("Help"));
    CenterParticlesOnScreen(backdrop);
}

ShopDialog::~ShopDialog() = default;

void ShopDialog::LoadRows(XmlFile& layout) {
    for (size_t i = 0; i < rows.size(); ++i) {
        Row& row = rows[i];
        row.amount = board.GetShopValue(int(i));
        const Rect cell = ReadXmlRect(layout.GetChild("Text" + std::to_string(i)), "x", "y", "w", "h");
        row.label = {app.FontTable->Get(Fonts::Numbers).font, cNumberColor, cell, ""};
        if (i == BudgetRow || i >= CountShownRows()) continue;
        row.slider = std::make_unique<SliderPlusMinus>(row.amount, [this, i](int delta) { return Trade(i, delta); });
        AddWidget(row.slider.get());
    }
}

void ShopDialog::OnShown() {
    PlayerProfile& player = app.Profiles->GetCurrent();
    helpIsDue = !player.IsHelpSeen("shop");
    player.SetHelpSeen("shop", true);
    app.PlayEffectSound("pause");
    PlaceSliders();
}

void ShopDialog::OnDetached(Lumo::WidgetManager* oldManager) {
    if (help) help->LeaveScreen();
    BoardDialog::OnDetached(oldManager);
}

bool ShopDialog::Trade(size_t good, int delta) {
    const int budget = rows[BudgetRow].amount - cShopRows[good].price * delta, amount = rows[good].amount + delta;
    if (closing || budget < 0 || amount < 0) return false;
    rows[BudgetRow].amount = budget;
    rows[good].amount = amount;
    return true;
}

void ShopDialog::Update() {
    BoardDialog::Update();
    PlaceSliders();
    backdrop.Update(cStepSeconds);
    if (TakesButtons() && std::exchange(helpIsDue, false)) ShowHelp();
}

void ShopDialog::PlaceSliders() {
    for (size_t i = 0; i < rows.size(); ++i)
        if (rows[i].slider) rows[i].slider->Move(GetCorner().x + 324, GetCorner().y + cShopRows[i].sliderY);
}

void ShopDialog::ShowHelp() {
    if (help) help->Play(0, manager, &helpRelay);
}

void ShopDialog::Draw(Lumo::Graphics& graphics) {
    backdrop.Draw(graphics);
    BoardDialog::Draw(graphics);
    for (size_t i = 0; i < CountShownRows(); ++i) {
        rows[i].label.text = std::to_string(rows[i].amount) + (i == MinutesRow ? app.TextTable->Get("MINUTES") : "");
        rows[i].label.Draw(graphics, GetCorner());
    }
    if (relaxedPicture) graphics.DrawImage(relaxedPicture.Get(), GetCorner().x + 53, GetCorner().y + 308);
}

void ShopDialog::ButtonReleased(int id) {
    if (!TakesButtons()) return;
    if (id == HelpId) return ShowHelp();
    for (size_t i = 0; i < rows.size(); ++i) board.SetShopValue(int(i), rows[i].amount);
    StartClose();
}

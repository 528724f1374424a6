#pragma once
#include <array>

#include "game/boards/aids/SequenceRelay.h"
#include "game/boards/aids/TextBlock.h"
#include "game/boards/dialogs/BoardDialog.h"
#include "game/boards/dialogs/SliderPlusMinus.h"

class BaseBoard;
class TutorialSequence;

// The shop within a level: a budget buys four goods, the last of them minutes. The amounts are the board's.
class ShopDialog : public BoardDialog {
public:
    ShopDialog(BaseApp& app, BaseBoard& board, const std::string& layoutPath);
    ~ShopDialog() override;

    void OnDetached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;

private:
    enum ButtonId { ContinueId, HelpId };
    static constexpr size_t BudgetRow = 0, MinutesRow = 4;
    struct Row {
        int amount = 0;
        TextBlock label;
        std::unique_ptr<SliderPlusMinus> slider;  // null for the budget
    };

    void OnShown() override;
    void LoadRows(XmlFile& layout);
    size_t CountShownRows() const { return relaxed ? MinutesRow : rows.size(); }
    bool Trade(size_t good, int delta);
    void PlaceSliders();
    void ShowHelp();

    BaseBoard& board;
    bool relaxed;
    std::array<Row, 5> rows;
    Lumo::Ref<Lumo::DDImage> relaxedPicture;  // covers the minutes
    ParticlesWrapper backdrop{"ps/fon_pause.ps"};
    SequenceRelay helpRelay{[] {}};
    std::unique_ptr<TutorialSequence> help;  // may be null
    bool helpIsDue = false;
};

#pragma once
#include <array>
#include <optional>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/BaseBoard.h"
#include "game/graphic/animation/Animation.h"
#include "game/shell/map/BigPicture.h"
#include "game/shell/map/CluePage.h"

namespace levelmap {

// A book on a table, with a level on each page: done, open or locked. A second bookmark leads to the clues found.
class LevelMapBoard : public BaseBoard {
public:
    LevelMapBoard(BaseApp& app, const std::string& path);
    ~LevelMapBoard() override;

    void OnAttached(Lumo::WidgetManager* manager) override;
    void Update() override;
    void DrawGame(Lumo::Graphics& graphics) override;

    void KeyDown(int) override {}
    void MouseMove(int x, int y) override { bigPicture->Hover({x, y}); }
    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    void ButtonReleased(int id) override;

    int GetSpreadIndex() const { return current; }
    const LevelDesc* GetSelected() const { return bigPicture->GetLevel(); }

private:
    using Picture = Lumo::Ref<graphic::Graphic>;
    enum Mode { Levels, Clues };
    enum Side { Left, Right };
    enum ButtonId { Previous, Next, MainMenu };

    void LoadSpreads(const XmlNode& element);
    void LoadTable(XmlFile& file);
    void LoadPageMarks(XmlFile& file);
    void LoadButtons(XmlFile& file);

    void InitPages();
    void TurnPage(int step);
    bool IsTurning() const { return target != current; }
    void SetMode(Mode newMode);
    void ShowClue(int index);
    void ChooseAt(int x, int y);  // a page or the other bookmark
    void SelectPage(const LevelDesc& page);
    const LevelDesc* GetPage(int spread, Side side) const;
    void UpdatePageButtons();

    void DrawPages(Lumo::Graphics& graphics);
    void DrawPage(Lumo::Graphics& graphics, int spread, Side side);
    void DrawPageNumbers(Lumo::Graphics& graphics);

    PlayerProfile& player;
    std::vector<Spread> spreads;
    Progress progress;
    Mode mode = Levels;
    int current = 0, target = 0;  // spreads

    Picture table, tableShadow, tableThings, book, invitation, lockedIcon, completedIcon, pageNumber;
    std::array<Picture, 2> bookmarks;
    std::array<FloatPoint, 2> photoCenters, numberCenters;
    ParticlesWrapperVector particles;
    std::optional<Animation> pageAnimation;
    Point pageAnimationPlace;
    std::optional<BigPicture> bigPicture;
    std::optional<CluePage> cluePage;
    std::array<std::unique_ptr<FourStateButton>, 3> buttons;
};

}

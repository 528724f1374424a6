#pragma once
#include <future>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/ui/controls/Dialog.h"
#include "game/graphic/pictures/ScreenshotImage.h"
#include "game/ispy/buttons/ISpyButtonContainer.h"
#include "game/menus/journal/JournalSpread.h"
#include "game/menus/journal/LoadingSign.h"
#include "game/menus/journal/PageFlip.h"

class BaseApp;
class BaseBoard;
class XmlFile;

// The book in which the story so far is written. It opens over a level, and is what the player reads while the next
// one is built. There is one for the whole run.
// K7JournalContent.cpp reads its files; K7Journal.cpp opens, draws and closes it; K7JournalPaging.cpp turns its pages.
class K7Journal : public Lumo::Dialog {
public:
    static constexpr int cDialogId = 2012;
    enum ButtonId { CloseId = 300, PreviousId, NextId, FastBackId, FastForwardId };

    // Its content is read on a thread of its own. Whatever needs it waits for that.
    explicit K7Journal(BaseApp& app);
    ~K7Journal() override;
    void StartLoading();
    void WaitUntilLoaded() const;
    void Unload();  // it leaves the screen first

    // Opening.
    void Show();
    void Open(unsigned request);  // as the loading screen for that request of the level loader
    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;

    // Reading.
    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;
    using Dialog::MouseDown;
    using Dialog::MouseUp;
    void MouseMove(int x, int y) override;
    void MouseDrag(int x, int y) override { MouseMove(x, y); }
    void MouseLeave() override { buttons.MouseLeave(); }
    void MouseDown(int x, int y, int clickCode) override;
    void MouseUp(int x, int y, int clickCode) override;
    void ButtonReleased(int buttonId) override;

    // State.
    bool IsShown() const { return manager != nullptr; }
    bool IsLoadingScreen() const { return request.has_value(); }
    bool TakesInput() const { return phase == Phase::Open && !switchTarget; }
    bool CanBeClosed() const { return TakesInput() && loadingSign.IsGone(); }
    std::optional<Point> FindPlaceOf(ButtonId button) const;  // a point of the screen where a click reaches it
    const std::vector<JournalSpread>& GetSpreads() const { return spreads; }
    int GetCurrentSpread() const { return current; }
    std::string GetGameTimeText() const;

private:
    class JournalLayer;
    enum class Phase { Growing, Open, Shrinking };
    struct ClickArea {
        Rect rect;
        int id;
    };

    // Content.
    void Load();
    void LoadButtons(XmlFile& meta);
    void LoadLayout(const XmlNode& layout, const XmlNode& fade);
    void LoadAppearing(const XmlNode& appearing);
    const ClickArea* ClickAreaAt(Point inBook) const;

    // Opening and closing.
    void Dismiss();
    void SetQuiet(bool quiet);
    void ShowScreenBeneath(bool show);
    void FinishGrowing();
    void Close();
    void RenderSnapshot();
    void DrawBook(Lumo::Graphics& graphics);
    void Disable(ButtonId button, bool disable);
    void RefreshHover();

    // Paging.
    void OpenAtBookmark();
    int SpreadIndexForLevel(float level) const;
    int Leaf(int steps) const;
    void StartSpreadSwitch(int steps);
    void UpdateSpreads(float seconds);
    void DrawSpreads(Lumo::Graphics& graphics) const;
    void UpdatePagingButtons();

    BaseApp& app;
    std::future<void> loaded;

    // From its files.
    std::unique_ptr<ispy::Level> level;
    ISpyButtonContainer buttons;
    std::vector<ClickArea> clickAreas;
    bool hasCloseButton = false;  // one that the mouse can reach
    std::vector<JournalSpread> spreads;
    std::vector<ispy::Layer*> fadeLayers;
    PageFlip pageFlip;
    LoadingSign loadingSign;
    std::string gameTimeFormat;
    float openTime = 0.7f, switchTime = 0.5f;
    Point bookPos;                    // on the screen; everything else is relative to it
    Rect fromRect{890, 700, 64, 48};  // what it grows from

    // While it is shown.
    Phase phase = Phase::Growing;
    float elapsed = 0;                // of growing or shrinking
    std::optional<unsigned> request;  // the level that waits behind it
    bool closeWanted = false, isQuiet = false;
    BaseBoard* pausedBoard = nullptr;
    Lumo::Ref<graphic::ScreenshotImage> background;
    Lumo::Ref<Lumo::MemoryImage> snapshot;
    float journalValue = 0;
    int current = 0;
    std::optional<int> switchTarget;  // while a page turns
};

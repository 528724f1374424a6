#pragma once
#include <memory>
#include <string>
#include <vector>

#include "audio/AmbientsHolder.h"
#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlFile.h"
#include "framework/display/Graphics.h"
#include "game/boards/InterfaceLock.h"
#include "game/frame/FrameCommand.h"
#include "game/frame/WidgetSlides.h"
#include "game/frame/sphere/CountProvider.h"

class BaseApp;
class BaseBoard;
class Book;
class HintEffects;
class IFaceButton;
class MagicWandCounter;
class RechargeSkipButton;
namespace ispy {
class Level;
}

// The play frame, a second base of the game's own boards: its pictures, buttons, book and sphere, the level's tint and
// ambience. It is not a widget: the board calls it from its own operations, and listens to its buttons.
class K7InterfaceElements : public AmbientsHolder, public CountProvider {
public:
    static constexpr const char* cInterfacePath = "./interface/k7ispy/ispy.xml";

    K7InterfaceElements(BaseApp& app, BaseBoard& board);
    ~K7InterfaceElements() override;

    // An element with a "tag" counts only if that contains `tag`. The level's path names its ambience, unless the file
    // does.
    void Load(XmlFile& levelFile, const std::string& levelPath, const std::string& tag, XmlFile& interfaceFile);
    IFaceButton* FindButton(int id) const;

    void OnAddedToBoard();
    void OnRemovedFromBoard();
    void Update(float seconds);
    void SyncBoardState();  // slides in and out what the board's locks ask for
    void Draw(Lumo::Graphics& graphics) const;

    virtual void OnCounterClick(int clickCount);

    // For developers, while they have the figures on (F3).
    virtual ispy::Level* GetScene() const { return nullptr; }
    virtual void DrawDebugOverlay(Lumo::Graphics& graphics) { DrawSceneDebug(GetScene(), graphics); }
    virtual void DrawSceneDebug(const ispy::Level* level, Lumo::Graphics& graphics);

    // All there after Load.
    std::unique_ptr<Book> book;
    std::unique_ptr<MagicWandCounter> wandCounter;
    std::unique_ptr<RechargeSkipButton> skipButton;
    IFaceButton* continueButton = nullptr;
    std::unique_ptr<HintEffects> hintEffects;  // a model: each hint flies a copy

    // What a board may set.
    Lumo::Widget* sidePanel = nullptr;
    std::unique_ptr<ispy::Level> scene;

protected:
    WidgetSlides slides;

private:
    struct Decoration {
        Lumo::Ref<Lumo::Image> image;
        Point place;
    };

    void LoadPictures(XmlFile& interfaceFile, const std::string& tag);
    void LoadButtons(XmlFile& interfaceFile, const std::string& tag);
    void LoadMood(XmlFile& levelFile, const std::string& levelPath);
    std::vector<Lumo::Widget*> GetWidgets() const;

    void ApplyLock(InterfaceLock lock, bool on);
    void PlaceSkipButton(bool besidePanel);
    void MoveSidePanel();
    void SlideWidget(Lumo::Widget* widget, bool in, bool manage = false);
    bool IsApplied(InterfaceLock lock) const;

    // Named differently from the members of BaseBoard, since a board has both bases.
    BaseApp& frameApp;
    BaseBoard& framedBoard;
    std::vector<Decoration> decorations;  // the background is the first
    std::vector<std::unique_ptr<IFaceButton>> frameButtons;
    bool sidePanelShown = false;
    Color interfaceColor = Color::White;
};

#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/ui/controls/Dialog.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/graphic/pictures/ScreenshotImage.h"
#include "game/ispy/Level.h"
#include "game/ispy/buttons/ISpyButtonContainer.h"
#include "game/minigames/cards/board/Reading.h"

// The reading that ends a divination: a scene that grows out of the table, and shrinks away over the fortune teller's
// room. It outlives the board that opens it.
class K7DivinationResults : public Lumo::Dialog {
public:
    static constexpr int cDialogId = 333, cCloseId = 105;
    enum class Zoom { In, Still, Out };

    K7DivinationResults(BaseApp& app, const std::string& path);

    void Show(const std::string& divinationId, const cards::CardList& found);
    void OnAttached(Lumo::WidgetManager* newManager) override;
    void OnDetached(Lumo::WidgetManager* oldManager) override;
    void UpdatePartial(float steps) override;
    void Draw(Lumo::Graphics& graphics) override;

    void MouseMove(int x, int y) override { buttons.MouseMove(x - pos.x, y - pos.y); }
    void MouseDrag(int x, int y) override { MouseMove(x, y); }
    using Dialog::MouseDown;
    using Dialog::MouseUp;
    void MouseDown(int x, int y, int clickCode) override;
    void MouseUp(int x, int y, int clickCode) override;
    void ButtonPressed(int) override {}
    void ButtonReleased(int buttonId) override;

    Zoom GetZoom() const { return zoom; }
    std::optional<Point> FindCloseSpot() const;  // without one, any click closes it

    ispy::Level scene;
    ISpyButtonContainer buttons;
    std::unique_ptr<cards::Reading> reading;
    Point pos;  // of the scene on the screen

private:
    void LoadDivSpecs(const XmlNode& results);
    void ShowLayersOf(const std::string& divinationId);
    void EndZoom();
    void SetBoardVisible(bool on);

    BaseApp& app;
    std::map<std::string, std::vector<ispy::Layer*>> divSpecs;  // the layers that only one divination shows

    Zoom zoom = Zoom::Still;
    float elapsed = 0, zoomTime = 0;
    Rect fromRect;
    RenderTarget picture;  // the scene as it is zoomed
    Lumo::Ref<graphic::ScreenshotImage> capture;
};

// There is one for the whole run, from its first use to the application's shutdown.
K7DivinationResults* GetDivinationResults(bool create);
void DeleteDivinationResults();

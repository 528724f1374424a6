#include "game/frame/minigame/K7TrickBoard.h"

#include "game/frame/buttons/IFaceButton.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/panels/K7TrickPanel.h"

K7TrickBoard::K7TrickBoard(BaseApp& app, const std::string& storyFile)
    : K7PuzzleBoard(app, storyFile, "trick"), panel(std::make_unique<K7TrickPanel>(app)) {
    noFinishEffect = true;
}

K7TrickBoard::~K7TrickBoard() = default;

void K7TrickBoard::LoadPanels(XmlFile&, XmlFile& interfaceFile) {
    panel->Load(interfaceFile);
    AddWidget(panel.get());
}

void K7TrickBoard::StartPlay() {
    K7PuzzleBoard::StartPlay();
    panel->flightHeld = false;
}

void K7TrickBoard::SetPanelText(const std::string& text) { panel->SetText(text); }

void K7TrickBoard::SetInterfaceBlocked(bool on) {
    K7PuzzleBoard::SetInterfaceBlocked(on);
    slides.Start(*continueButton, WidgetSlides::In);
    continueButton->ShowReady();
    if (on && skipButton->visible) slides.Start(*skipButton, WidgetSlides::Out);
}

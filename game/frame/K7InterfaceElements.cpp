#include "game/frame/K7InterfaceElements.h"

#include <utility>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/developer/Overlays.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/BaseBoard.h"
#include "game/boards/InterfaceGraphics.h"
#include "game/frame/buttons/Book.h"
#include "game/frame/buttons/ContinueButton.h"
#include "game/frame/buttons/RechargeSkipButton.h"
#include "game/frame/hints/HintEffects.h"
#include "game/frame/sphere/MagicWandCounter.h"
#include "game/graphic/SoundList.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/ispy/Level.h"
#include "game/shell/BaseApp.h"
#include "platform/files/Ini.h"
#include "platform/window/Keys.h"

// Picks what is meant for a board from the given element and those of the same name after it.
static std::vector<XmlNode> FilterByTag(XmlNode element, const std::string& tag) {
    std::vector<XmlNode> passed;
    for (; element.IsValid(); element.Next())
        if (!element.HasAttribute("tag") || std::string(element.GetString("tag")).find(tag) != std::string::npos)
            passed.push_back(element);
    return passed;
}

K7InterfaceElements::K7InterfaceElements(BaseApp& app, BaseBoard& board)
    : slides(app), frameApp(app), framedBoard(board) {}

K7InterfaceElements::~K7InterfaceElements() = default;

void K7InterfaceElements::Load(XmlFile& levelFile, const std::string& levelPath, const std::string& tag,
                               XmlFile& interfaceFile) {
    hintEffects = std::make_unique<HintEffects>(interfaceFile.GetChild("HintEffects"));
    wandCounter = std::make_unique<MagicWandCounter>(frameApp, interfaceFile.GetChild("Sphere"), *this);
    LoadPictures(interfaceFile, tag);
    LoadButtons(interfaceFile, tag);
    for (XmlNode sounds = interfaceFile.GetChild("Sounds"); sounds.IsValid(); sounds.Next()) LoadSoundList(sounds);
    LoadMood(levelFile, levelPath);
}

void K7InterfaceElements::LoadPictures(XmlFile& interfaceFile, const std::string& tag) {
    const auto add = [&](const XmlNode& element, Point place) {
        if (const auto image = LoadAppImageDefault(element.GetString("path"))) decorations.push_back({image, place});
    };
    const std::vector<XmlNode> backgrounds = FilterByTag(interfaceFile.GetChild("Background"), tag);
    if (!backgrounds.empty()) add(backgrounds.front(), {});
    for (const XmlNode& element : FilterByTag(interfaceFile.GetChild("Decorate").GetChild("Image"), tag))
        add(element, ReadXmlIntPair(element, "x", "y"));
}

void K7InterfaceElements::LoadButtons(XmlFile& interfaceFile, const std::string& tag) {
    for (const XmlNode& element : FilterByTag(interfaceFile.GetChild("Button"), tag))
        frameButtons.push_back(std::make_unique<IFaceButton>(frameApp, element, &framedBoard));
    frameButtons.push_back(
        std::make_unique<ContinueButton>(frameApp, interfaceFile.GetChild("ContinueButton"), &framedBoard));
    continueButton = frameButtons.back().get();
    continueButton->SetVisible(false);
    skipButton = std::make_unique<RechargeSkipButton>(frameApp, interfaceFile.GetChild("SkipButton"), &framedBoard);
    skipButton->SetVisible(false);
    book = std::make_unique<Book>(frameApp, interfaceFile.GetChild("Book"), &framedBoard);
}

void K7InterfaceElements::LoadMood(XmlFile& levelFile, const std::string& levelPath) {
    const XmlNode look = levelFile.GetChild("Interface"), ambient = levelFile.GetChild("Ambient");
    if (look.HasAttribute("color")) interfaceColor = ReadColorAttribute(look, "color");
    const std::string name =
        ambient.IsValid() ? ambient.GetString("name") : ReplaceSuffix(GetBaseName(levelPath), "_meta", "");
    ambients = LoadAmbientSet(name, *frameApp.Sounds);
    // A set named after the level may be missing, but not one that the level asks for.
    const std::string path = "environmental/" + name + ".ini";
    if (ambient.IsValid() && ambients && platform::IniSections(path).empty())
        TellProblem(ambient, path + " is missing, or names no sound");
}

IFaceButton* K7InterfaceElements::FindButton(int id) const {
    for (const auto& button : frameButtons)
        if (button->id == id) return button.get();
    return nullptr;
}

std::vector<Lumo::Widget*> K7InterfaceElements::GetWidgets() const {
    std::vector<Lumo::Widget*> widgets{book.get()};
    for (const auto& button : frameButtons) widgets.push_back(button.get());
    widgets.push_back(skipButton.get());
    return widgets;
}

void K7InterfaceElements::OnAddedToBoard() {
    for (Lumo::Widget* widget : GetWidgets()) framedBoard.AddWidget(widget);
    frameApp.GlobalTint = interfaceColor;
}

void K7InterfaceElements::OnRemovedFromBoard() {
    for (Lumo::Widget* widget : GetWidgets()) framedBoard.RemoveWidget(widget);
    for (Lumo::Widget* lent : {framedBoard.tutorialWidget, framedBoard.dialogWidget})
        if (lent && lent->parent) SlideWidget(lent, false, true);
    slides.Finish();
    frameApp.GlobalTint = Color::White;
}

void K7InterfaceElements::Update(float seconds) {
    wandCounter->Update(seconds);
    if (ambients) ambients->UpdateAll(seconds);
    slides.Update(seconds);
}

bool K7InterfaceElements::IsApplied(InterfaceLock lock) const { return framedBoard.appliedLocks & lock; }

void K7InterfaceElements::SyncBoardState() {
    for (InterfaceLock lock : {LockSidePanel, LockSkipButton, LockTutorialFrame, LockDialogFrame, LockContinueButton}) {
        const bool requested = framedBoard.requestedLocks & lock;
        if (requested == IsApplied(lock)) continue;
        ApplyLock(lock, requested);
        framedBoard.appliedLocks ^= lock;
    }
    MoveSidePanel();
}

// It makes room for a lesson's skip button, unless the lesson is about it.
void K7InterfaceElements::MoveSidePanel() {
    if (!sidePanel) return;
    const Point home = slides.GetHome(*sidePanel),
                middle{home.x + sidePanel->width / 2, home.y + sidePanel->height / 2};
    const bool show =
        IsApplied(LockSidePanel) && (!IsApplied(LockTutorialFrame) || framedBoard.IsTeachingAbout(middle));
    if (std::exchange(sidePanelShown, show) != show) SlideWidget(sidePanel, show);
}

// All these buttons share one corner of the screen, so one that comes pushes others out.
void K7InterfaceElements::ApplyLock(InterfaceLock lock, bool on) {
    switch (lock) {
    case LockSidePanel:
        if (IsApplied(LockSkipButton)) PlaceSkipButton(on);
        return;
    case LockSkipButton:
        if (on) PlaceSkipButton(IsApplied(LockSidePanel));
        return SlideWidget(skipButton.get(), on);
    case LockTutorialFrame:
        if (IsApplied(LockSkipButton)) SlideWidget(skipButton.get(), !on);
        return SlideWidget(framedBoard.tutorialWidget, on, true);
    case LockDialogFrame:
        // The skip button waits for a tutorial that follows, and stays away from the continue button.
        if (IsApplied(LockContinueButton)) SlideWidget(continueButton, !on);
        else if (IsApplied(LockSkipButton)) SlideWidget(skipButton.get(), !on && !IsApplied(LockTutorialFrame));
        return SlideWidget(framedBoard.dialogWidget, on, true);
    case LockContinueButton:
        if (on && IsApplied(LockSkipButton)) SlideWidget(skipButton.get(), false);
        return SlideWidget(continueButton, on);
    }
}

void K7InterfaceElements::PlaceSkipButton(bool besidePanel) {
    const Point home = skipButton->home;
    slides.SetPlace(*skipButton, {besidePanel && sidePanel ? home.x - sidePanel->width : home.x, home.y});
}

void K7InterfaceElements::SlideWidget(Lumo::Widget* widget, bool in, bool manage) {
    if (widget) slides.Start(*widget, in ? WidgetSlides::In : WidgetSlides::Out, manage);
}

void K7InterfaceElements::Draw(Lumo::Graphics& graphics) const {
    graphics.SetColor(Color::White);
    InterfaceGraphics tinted(graphics, frameApp.GlobalTint);
    tinted.SetColor(Color::White);
    for (const auto& [image, place] : decorations) tinted.DrawImage(image.Get(), place.x, place.y);
    wandCounter->Draw(graphics);
}

void K7InterfaceElements::OnCounterClick(int) { wandCounter->Notify(); }

void K7InterfaceElements::DrawSceneDebug(const ispy::Level* level, Lumo::Graphics& graphics) {
    if (!level || !frameApp.DeveloperMode || !frameApp.overlays->showFPS) return;
    Lumo::Graphics signs(graphics);
    signs.SetFont(frameApp.Font8.Get());
    const Lumo::WidgetManager& input = *frameApp.widgetManager;
    level->DrawDebug({input.lastMouseX, input.lastMouseY}, signs, {100, 30}, {600, 0}, Color::White);
    if (input.keyDown[platform::KeyShift]) level->DrawDebugMasks(signs);
}

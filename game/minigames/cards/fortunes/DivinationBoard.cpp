#include "game/minigames/cards/fortunes/DivinationBoard.h"

#include <algorithm>
#include <stdexcept>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/FourStateButton.h"
#include "game/boards/tips/TutorialSequence.h"
#include "game/graphic/XmlReaders.h"
#include "game/minigames/cards/fortunes/ParticlesWidget.h"
#include "game/shell/BaseApp.h"

DivinationBoard::DivinationBoard(BaseApp& app, const std::string& levelFile) : BaseBoard(app, levelFile, levelFile) {
    XmlFile level(levelFile);
    if (!level.IsLoaded()) throw std::runtime_error(levelFile + " cannot be read");
    const EffectTemplates templates(level.GetChild("Effects"));
    room = std::make_unique<FortuneRoom>(app, level, templates);
    view = std::make_unique<FortuneView>(app, level, templates, [this] { PlayMagic(); });
    LoadButtons(level);
    sphereShow = std::make_unique<runesTrick::ParticlesWidget>(level.GetChild("SphereShowParticles"));
    sphereShow->Resize(0, 0, app.width, app.height);
    AddWidget(sphereShow.get());
    app.LoadEffectSound("sounds/mirela_voice.ogg", "mirela");
    app.LoadEffectSound("sounds/magic.ogg", "magic");
}

DivinationBoard::~DivinationBoard() { RemoveWidget(sphereShow.get()); }

void DivinationBoard::LoadButtons(XmlFile& level) {
    const auto add = [&](const char* element, ButtonId id, const char* label) {
        Point place;
        auto button = LoadImageButton(level.GetChild(element), id, label, place);
        button->PlaceAt(place.x, place.y);
        button->SetVisible(id == MainMenuId);
        AddWidget(button.get());
        return button;
    };
    nextButton = add("next_button", NextId, "BUTTON_FTROOM_NEXT");
    wallpaperButton = add("wallpaper_button", WallpaperId, "BUTTON_FTROOM_WALLPAPER");
    wallpaperButton->PlaceAt(nextButton->x, nextButton->y);
    mainMenuButton = add("mainmenu_button", MainMenuId, "BUTTON_MAIN_MENU");
    mainMenuButton->SetFont(app.FontTable->Get(Fonts::MainButton).font.Get());

    const Point skip = ReadXmlIntPair(level.GetChild("skip_button"), "x", "y");
    if (GetHelp()) GetHelp()->skipButton->PlaceAt(skip.x, skip.y);
}

// Not in the constructor: the room may be built while the level that opens a place is still being played.
void DivinationBoard::OnAttached(Lumo::WidgetManager* newManager) {
    BaseBoard::OnAttached(newManager);
    room->ReadLocks(app.Profiles->GetCurrent());
}

void DivinationBoard::OnDetached(Lumo::WidgetManager* oldManager) {
    app.Sounds->Stop("mirela");
    BaseBoard::OnDetached(oldManager);
}

void DivinationBoard::Update() {
    MarkAllDirty();
    UpdateSlide();
    UpdateVoice();
    inside ? view->Update(cStepSeconds) : room->Update(cStepSeconds);
}

void DivinationBoard::UpdateVoice() {
    secondsToVoice -= cStepSeconds;
    if (secondsToVoice >= 2 * cStepSeconds) return;
    app.PlayEffectSound("mirela");
    secondsToVoice = 90;
}

void DivinationBoard::Draw(Lumo::Graphics& graphics) { inside ? view->Draw(graphics) : room->Draw(graphics); }

void DivinationBoard::MouseMove(int mouseX, int mouseY) {
    if (!inside) room->MouseMove(mouseX, mouseY);
}

void DivinationBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    BaseBoard::MouseDown(mouseX, mouseY, clickCode);
    if (clickCode != 1 && clickCode != 2) return;
    if (inside) return view->Click(mouseX, mouseY);
    if (const auto place = room->HitLock(mouseX, mouseY))
        room->IsLocked(*place) ? ShowEventClue(InfoOf(*place).lockedClue) : Enter(*place);
}

void DivinationBoard::Enter(FortunePlace place) {
    inside = true;
    view->EnterPlace(place);
    nextButton->SetVisible(true);
    mainMenuButton->PlaceAt(std::min(900, app.width - mainMenuButton->width), 10);  // level with the header
}

void DivinationBoard::ButtonReleased(int id) {
    if (id == NextId) {
        nextButton->SetVisible(false);
        wallpaperButton->SetVisible(true);
        return view->Ask();
    }
    app.Sounds->Stop("mirela");
    // The wallpaper button has just come to where the player asked, and may get a click too many.
    if (id == MainMenuId || !view->AreOmensEmerging()) app.GoToMainMenu();
}

void DivinationBoard::PlayMagic() {
    sphereShow->particles->Reset();
    app.PlayEffectSound("magic");
}

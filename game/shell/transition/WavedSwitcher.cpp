#include "game/shell/transition/WavedSwitcher.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "framework/ui/controls/Dialog.h"
#include "game/boards/talk/PopUpBox.h"
#include "game/graphic/pictures/RenderTarget.h"
#include "game/shell/BaseApp.h"
#include "game/shell/screens/LoadingBoard.h"
#include "game/shell/screens/SplashScreen.h"

WavedSwitcher::WavedSwitcher(BaseApp& app, const std::string& path) : BoardSwitchEffectBase(app) {
    XmlFile file(path);
    grid = new WavedGrid(app.width, app.height, file.GetChild("Effect"));
    if (file.IsLoaded() && !grid->CanFinish())
        TellProblem(path, "the transition would not end in time, and is left out");
    hasAlpha = true;
    Resize(0, 0, app.width, app.height);
}

bool WavedSwitcher::AcceptsBoard(Lumo::Widget*, const std::string&) {
    return grid->CanFinish() && !dynamic_cast<SplashScreen*>(app.CurrentScreen) && app.IsEyeCandyOn();
}

// The pointer, the book, a reading, the loading screen and messages outlast the old screen; speech boxes do not.
static bool StaysInFront(const Lumo::Widget& widget) {
    if (dynamic_cast<const PopUpBox*>(&widget)) return false;
    return dynamic_cast<const CursorWidget*>(&widget) || dynamic_cast<const Lumo::Dialog*>(&widget) ||
           dynamic_cast<const LoadingBoard*>(&widget) || widget.zOrder > 0;
}

bool WavedSwitcher::Prepare() {
    if (!app.CurrentScreen) return false;
    const RenderTarget seen = RenderTarget::Create(app.width, app.height);
    Lumo::ModalFlagState flags = app.widgetManager->InitModalFlags();
    for (Lumo::Widget* widget : app.widgetManager->children) {
        const bool isShown = widget->visible || widget == app.CurrentScreen;  // hidden by an open book
        if (!isShown || StaysInFront(*widget)) continue;
        Lumo::Graphics graphics(*seen.context);
        graphics.Translate(widget->x, widget->y);
        widget->DrawAll(flags, graphics);
    }
    grid->SetImage(seen.image);
    grid->Restart();
    return true;
}

void WavedSwitcher::UpdatePartial(float fraction) {
    grid->UpdateWaves(fraction * 0.01f);
    app.CurrentScreen->MarkDirtyWithBelow();
    MarkDirty();
    if (grid->IsFinished()) Finish();
}

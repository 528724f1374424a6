#include "game/shell/transition/WavedSwitcher.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "framework/display/Graphics.h"
#include "game/shell/BaseApp.h"
#include "game/shell/screens/SplashScreen.h"

WavedSwitcher::WavedSwitcher(BaseApp& app, const std::string& path)
    : BoardSwitchEffectBase(app), capture(new Lumo::MemoryImage) {
    XmlFile file(path);
    grid = new WavedGrid(app.width, app.height, file.GetChild("Effect"));
    if (file.IsLoaded() && !grid->CanFinish())
        TellProblem(path, "the transition would not end in time, and is left out");
    capture->Create(app.width, app.height);
    hasAlpha = true;
    Resize(0, 0, app.width, app.height);
}

bool WavedSwitcher::AcceptsBoard(Lumo::Widget*, const std::string&) {
    return grid->CanFinish() && !dynamic_cast<SplashScreen*>(app.CurrentScreen) && app.IsEyeCandyOn();
}

bool WavedSwitcher::Prepare() {
    if (!app.CurrentScreen) return false;
    Lumo::Graphics graphics(capture.Get());
    app.CurrentScreen->Draw(graphics);
    app.CurrentScreen->DrawAllChildren(graphics);
    grid->SetImage(capture);
    grid->Restart();
    return true;
}

void WavedSwitcher::UpdatePartial(float fraction) {
    grid->UpdateWaves(fraction * 0.01f);
    app.CurrentScreen->MarkDirtyWithBelow();
    MarkDirty();
    if (grid->IsFinished()) Finish();
}

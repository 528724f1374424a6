#include "game/menus/dialogs/OptionsDialog.h"

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

OptionsDialog::OptionsDialog(BaseApp& app, const std::string& layout) : LayoutDialog(app) {
    XmlFile file(layout);
    LoadPicture(file, "popup");
    ok = AddButton(file.GetChild("ok_button"), 0, "BUTTON_OK");
    AddSwitches(file.GetChild("CheckBox"));
    AddSliders(file.GetChild("Slider"));
    app.Sounds->LoadSound("sounds/sound_test.ogg", "sound_test");
}

bool OptionsDialog::IsFullScreen() const { return app.windowedUnavailable || !app.windowed; }

void OptionsDialog::AddSwitches(const XmlNode& element) {
    const PlayerProfile& player = app.Profiles->GetCurrent();
    const std::pair<const char*, bool> states[SwitchCount] = {{"Fullscreen", IsFullScreen()},
                                                              {"Cursor", app.customCursorsEnabled},
                                                              {"Eyecandies", !player.eyeCandyOff},
                                                              {"Tips", !player.tipsOff},
                                                              {"WideScreen", app.IsWideScreen()}};
    const Lumo::Ref<Lumo::Image> tick = LoadAppImageDefault(element.GetString("path"));
    const Rect whole = tick ? Rect(0, 0, tick->GetWidth(), tick->GetHeight()) : Rect();
    for (int id = 0; id < SwitchCount; ++id) {
        const XmlNode box = element.GetChild(states[id].first);
        const Point place = ReadXmlIntPair(box, "x", "y");
        switches[id] =
            AddControl(std::make_unique<Lumo::Checkbox>(tick, id, this), {place.x, place.y, whole.width, whole.height});
        switches[id]->checkedRect = whole;
        switches[id]->checked = states[id].second;
        switches[id]->visible = tick && box.IsValid();
        switches[id]->hasAlpha = true;
    }
}

void OptionsDialog::AddSliders(const XmlNode& element) {
    const Lumo::Ref<Lumo::Image> thumb = LoadAppImageDefault(element.GetString("thumb"));
    bar = LoadAppImageDefault(element.GetString("slider"));
    for (Volume id : {Music, Effects}) {
        const Rect place = ReadXmlRect(element.GetChild(id == Music ? "Music" : "SFX"), "x", "y", "w", "h");
        sliders[id] = AddControl(std::make_unique<Lumo::Slider>(nullptr, thumb, id, this), place);
        sliders[id]->SetValue(id == Music ? app.GetMusicVolume() : app.GetSfxVolume());
        sliders[id]->hasAlpha = true;
    }
}

void OptionsDialog::Update() {
    if (std::exchange(app.ScreenModeChanged, false) || app.windowedUnavailable)
        switches[FullScreen]->checked = IsFullScreen();
    if (testSoundPause > 0) --testSoundPause;
    LayoutDialog::Update();
}

void OptionsDialog::Draw(Lumo::Graphics& graphics) {
    DrawBackground(graphics);
    if (!bar) return;
    for (const Lumo::Slider* slider : sliders)
        graphics.DrawImage(bar.Get(), slider->x, slider->y, {0, 0, bar->GetWidth() * slider->value, bar->GetHeight()});
}

void OptionsDialog::SliderValueChanged(int id, double value) {
    if (IsSliding()) return;
    if (id == Music) return app.SetMusicVolume(value);
    app.SetSfxVolume(value);
    if (testSoundPause > 0) return;
    app.Sounds->Play("sound_test");
    testSoundPause = 15;
}

void OptionsDialog::CheckboxToggled(int id, bool checked) {
    if (id != FullScreen || !(checked ? app.fullScreenUnavailable : app.windowedUnavailable)) return;
    app.ScreenModeUnavailable();
    switches[FullScreen]->checked = !checked;
}

void OptionsDialog::OnClosed() {
    LayoutDialog::OnClosed();
    if (ok) ApplySwitches();
}

void OptionsDialog::ApplySwitches() {
    app.SetWideScreen(switches[WideScreen]->checked);
    app.SwitchScreenMode(!switches[FullScreen]->checked && !app.windowedUnavailable);
    app.EnableCustomCursors(switches[CustomCursors]->checked);
    app.SetEyeCandies(switches[EyeCandy]->checked);
    app.SetTips(switches[Tips]->checked);
    app.WriteToRegistry();
}

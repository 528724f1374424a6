#pragma once
#include <array>
#include <string>

#include "framework/ui/controls/Checkbox.h"
#include "framework/ui/controls/CheckboxListener.h"
#include "framework/ui/controls/Slider.h"
#include "framework/ui/controls/SliderListener.h"
#include "game/menus/dialogs/LayoutDialog.h"

// Volumes, which act at once, and switches, which act when it has closed or the program ends.
class OptionsDialog : public LayoutDialog, public Lumo::SliderListener, public Lumo::CheckboxListener {
public:
    enum Switch { FullScreen, CustomCursors, EyeCandy, Tips, WideScreen, SwitchCount };
    enum Volume { Music, Effects };

    OptionsDialog(BaseApp& app, const std::string& layout);

    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void SliderValueChanged(int id, double value) override;
    void CheckboxToggled(int id, bool checked) override;
    void OnClosed() override;

private:
    void AddSwitches(const XmlNode& element);
    void AddSliders(const XmlNode& element);
    void OnButton(int) override { StartClose(); }
    bool HasWayOut() const override { return ok; }
    bool IsFullScreen() const;
    void ApplySwitches();

    FourStateButton* ok = nullptr;
    std::array<Lumo::Checkbox*, SwitchCount> switches{};
    std::array<Lumo::Slider*, 2> sliders{};
    Lumo::Ref<Lumo::Image> bar;
    int testSoundPause = 0;  // steps
};

#pragma once
#include <optional>

#include "framework/app/basics/Ref.h"
#include "framework/display/images/DDImage.h"
#include "framework/ui/Widget.h"
#include "framework/ui/flash/ControlSite.h"
#include "framework/ui/flash/FlashListener.h"
#include "framework/ui/flash/FlashSink.h"

namespace Lumo {

// Plays a film within the widget tree, through the Flash control. Without the control it shows only its background,
// and every film ends at once.
class FlashWidget : public Widget {
public:
    enum class Quality { Low, Medium, High };

    FlashWidget();

    void SetQuality(Quality quality);
    void SetPauseWhenInactive(bool on);  // on at first

    // The film. Pauses nest; a film that has ended stays ended until the next start.
    bool StartAnimation(const std::string& file);
    void PauseAnimation();
    void UnpauseAnimation();
    void GotoFrame(int frame);  // and plays from there
    void Rewind();              // and stops there

    bool IsPlaying() const { return control && control->IsPlaying(); }
    int GetCurrentFrame() const { return control ? control->CurrentFrame() : -1; }
    std::string GetVariable(const std::string& name) const { return control ? control->GetVariable(name) : ""; }
    int GetPauseCount() const { return pauseCount; }

    // Repainting, in the window's pixels.
    Rect GetAbsoluteRect() const;
    void Invalidate(const Rect& rect);
    virtual void DrawBackground(Graphics& graphics);

    using Widget::Resize, Widget::MouseDown, Widget::MouseUp;
    void Resize(int x, int y, int width, int height) override;
    void Update() override;
    void Draw(Graphics& graphics) override;
    void SystemColorsChanged() override;
    void MouseMove(int x, int y) override;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseUp(int x, int y, int button, int clickCount) override;
    void MouseDrag(int x, int y) override;
    void MouseLeave() override;

    int id = 0;
    FlashListener* listener = nullptr;
    Color backgroundColor{0, 0, 0, 0};
    Ref<Image> backgroundImage;
    Rect backgroundSource;  // empty: all of the image

private:
    enum class State { Stopped, Playing, Finished };
    using Mouse = platform::FlashControl::Mouse;

    void PauseForInactivity(bool on);
    void FollowPlace();
    void Repaint(const Rect& part);
    void SendMouse(Mouse event, int x, int y);

    ControlSite site{*this};
    FlashSink sink{*this};
    std::unique_ptr<platform::FlashControl> control;
    State state = State::Stopped;
    int pauseCount = 0;
    bool pauseWhenInactive = true, pausedForInactivity = false;
    Ref<DDImage> image;
    Rect place;  // as the control knows it
    std::optional<Rect> invalid;
};

}

#pragma once
#include <climits>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/display/images/Image.h"
#include "framework/ui/WidgetContainer.h"

namespace Lumo {

class Graphics;
class LumoAppBase;

// The root of the widget tree: it brings mouse and keys to the right widget, keeps focus, capture and modal dialogs,
// and draws what is dirty.
class WidgetManager : public WidgetContainer {
public:
    explicit WidgetManager(LumoAppBase* app);

    // Set-up.
    void SetScreenImage(Image* image) { screenImage = image; }
    void SetMouseRects(const Rect& source, const Rect& destination);
    void RemapMouse(int& x, int& y) const;  // from the window to widget space

    // Input, in widget space.
    void MouseMove(int x, int y);
    void MouseDown(int x, int y, int clickCode);
    void MouseUp(int x, int y, int clickCode);
    void MouseExit();
    void MouseWheel(int delta);
    void KeyDown(int key);
    void KeyUp(int key);
    void KeyChar(char character);
    void GotFocus();
    void LostFocus();
    void SendPendingMouseUps();
    bool IsLeftButtonDown() const { return (heldMask & 1) != 0; }
    void ClearKeys() {
        for (bool& down : keyDown) down = false;
    }

    // A frame.
    bool UpdateFrame();  // true when something is dirty
    bool UpdateFramePartial(float fraction);
    bool DrawScreen();  // true when something was drawn

    // For widgets.
    void SetFocus(Widget* widget) override;
    void ForgetWidget(Widget* widget) override;
    void PushModal(Widget* widget);
    void PushModal(Widget* widget, const FlagModifier& below);
    void PopModal(Widget* widget);
    void RecheckMouseOver();
    bool IsMouseMoving() const;  // false when it is the widget that has moved, under a mouse that rests
    Widget* GetWidgetAt(int x, int y, int* localX = nullptr, int* localY = nullptr) const;
    int GetWidgetFlags() const;
    ModalFlagState InitModalFlags() const;
    void DeferOverlay(Widget* widget, int priority);
    void FlushDeferredOverlays(int limit);

    struct SavedModalState {
        Widget* widget = nullptr;
        Widget* baseModal = nullptr;
        Widget* focus = nullptr;
        FlagModifier below;
    };
    struct DeferredOverlay {
        Widget* widget = nullptr;
        int priority = 0;
    };

    Widget* defaultTab = nullptr;         // gets Ctrl+Tab
    Graphics* currentGraphics = nullptr;  // while DrawScreen runs
    LumoAppBase* app;
    Image* screenImage = nullptr;
    Widget* popup = nullptr;  // removed when the mouse is pressed outside it
    std::vector<DeferredOverlay> overlays;
    int lowestOverlay = INT_MAX;
    bool appHasFocus = true;
    Widget* focus = nullptr;
    Widget* lastDown = nullptr;  // holds the mouse while a button is pressed on it
    Widget* over = nullptr;
    Widget* baseModal = nullptr;
    FlagModifier lostFocusModifier;
    FlagModifier belowModalModifier;
    FlagModifier defaultBelowModal{0, FlagAllowMouse | FlagAllowFocus};
    std::vector<SavedModalState> modalStack;
    Rect mouseDestination, mouseSource;
    bool mouseIn = false;
    int lastMouseX = 0, lastMouseY = 0;
    int downMask = 0;  // 1 left, 2 right, 4 middle, pressed onto lastDown
    int heldMask = 0;  // the same, held anywhere
    bool keyDown[255] = {};
    int baseFlags = FlagsDefault;

private:
    void Enter(Widget* widget);
    void Leave();
    void SetMousePosition(int x, int y);
    void TellWidgetUnderMouse(bool moved);
    void Drag(int x, int y);
    void SendMouseUps(Widget* widget, int mask);
    void SetBaseModal(Widget* widget, const FlagModifier& below);
    void DrawOverlay(Widget& widget, int priority);

    Point toldAt;  // where the mouse was when the widget under it last heard of it
};

}

#pragma once
#include <list>
#include <vector>

#include "framework/display/geometry/Point.h"
#include "framework/display/geometry/Rect.h"
#include "framework/ui/FlagModifier.h"

namespace Lumo {

class Graphics;
class Widget;
class WidgetManager;

// A rectangle with ordered children: the common half of widgets and of the manager at the root. Children belong to
// whoever added them; the last one is on top.
//
// Any handler, also while its widget is attached or detached, may add, move and remove widgets, its own included. It
// must not delete one, since its callers go on using them: that is what SafeDeleteWidget is for.
class WidgetContainer {
public:
    WidgetContainer() = default;
    WidgetContainer(const WidgetContainer&) = delete;
    WidgetContainer& operator=(const WidgetContainer&) = delete;
    virtual ~WidgetContainer();

    // Children.
    virtual void AddWidget(Widget* widget);
    virtual void RemoveWidget(Widget* widget);
    virtual bool HasWidget(Widget* widget) const;
    virtual void RemoveAllWidgets(bool deleteThem = false, bool recursive = false);
    virtual void BringToFront(Widget* widget);
    virtual void BringToBack(Widget* widget);
    virtual void PutBehind(Widget* widget, Widget* reference);
    virtual void PutInFront(Widget* widget, Widget* reference);
    virtual bool IsBelow(Widget* first, Widget* second) const;

    // Place.
    virtual Rect GetRect() const { return {x, y, width, height}; }
    virtual bool Intersects(const WidgetContainer* other) const;
    virtual Point GetAbsolutePosition() const;
    virtual Widget* FindWidgetAt(int x, int y, int flags, bool& found, int& localX, int& localY) const;

    // Repainting.
    virtual void MarkDirty();
    virtual void MarkDirty(WidgetContainer* child);
    virtual void MarkDirtyWithBelow();
    virtual void MarkDirtyWithBelow(WidgetContainer* child);
    virtual void MarkAllDirty();

    // What happens to it; overrides call the base.
    virtual void OnAttached(WidgetManager* manager);
    virtual void OnDetached(WidgetManager* manager);
    virtual void Update();                // every 10 ms
    virtual void UpdatePartial(float) {}  // a fraction of such a step
    virtual void Draw(Graphics&) {}
    virtual void SystemColorsChanged() {}
    virtual void SetUpdatePaused(bool paused) { updatePaused = paused; }

    // The walks through the tree.
    virtual void UpdateAll(ModalFlagState& flags);
    virtual void UpdatePartialAll(ModalFlagState& flags, float fraction);
    virtual void DrawAll(ModalFlagState& flags, Graphics& graphics);
    virtual void DrawAllChildren(Graphics& graphics);
    virtual void SystemColorsChangedAll();

    // The manager's part in the above; nothing for a widget.
    virtual void ForgetWidget(Widget*) {}
    virtual void SetFocus(Widget*) {}

    std::list<Widget*> children;
    WidgetManager* manager = nullptr;  // only while attached
    WidgetContainer* parent = nullptr;
    int lastUpdateNumber = 0;
    int updateCount = 0;
    bool dirty = false;
    int x = 0, y = 0, width = 0, height = 0;  // relative to the parent
    bool hasAlpha = false;
    bool clip = true;
    bool updatePaused = false;
    FlagModifier flagModifier;
    int priority = 0;  // overlays below it are drawn before it; dialogs have 1
    int zOrder = 0;

protected:
    bool DrawChildren(ModalFlagState& flags, const Graphics& graphics, bool onlyDirty = false);  // whether any was

private:
    // One walk along the children. They may be removed or moved meanwhile, and walks may nest.
    struct Walk {
        explicit Walk(WidgetContainer& container);
        ~Walk();
        WidgetContainer& container;
        std::list<Widget*>::iterator at;
        bool moved = false;
    };
    std::vector<Walk*> walks;
    bool inOnDetached = false;
    int attachments = 0;  // so far

    template <class Action> void ForEachChild(Action action);
    static void Attach(Widget& widget, WidgetManager* manager);
    void Insert(Widget* widget, std::list<Widget*>::iterator start);
    bool Take(Widget* widget);  // false when it is not a child
    static void Detach(Widget& widget);
};

}

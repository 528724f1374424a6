#pragma once
#include <optional>

#include "framework/ui/controls/ButtonListener.h"
#include "game/frame/hints/K7ToolTipHolder.h"
#include "game/frame/panels/TabbedPanel.h"
#include "game/search/hands/Inventory.h"

class IFaceButton;
namespace ispy {
class Interface;
}

// The strip of items that the player carries. A click takes one into the hand, and another puts it back.
class K7Inventory : public TabbedPanel, public ispy::Inventory, public Lumo::ButtonListener {
public:
    K7Inventory(ispy::Interface& play, const XmlNode& element);
    ~K7Inventory() override;

    FloatPoint GetTargetPoint(const ispy::Object& item) override;
    void AddObject(ispy::Object& item) override;
    ispy::Object* RemoveObject(ispy::Object& item) override;
    void DropUnusable() override;

    ispy::Object* GetHeldObject() const override { return held ? held->objects.front() : nullptr; }
    void ShowHeldCursor(bool shown) override;
    void ReturnHeldToSlot(ispy::Object& replacement) override;
    void ReleaseHeld() override;

    std::vector<ispy::Object*> GetObjects() const;
    std::optional<Rect> FindSlot(const ispy::Object& item) const;  // within the panel; none while it is scrolled away

    void OnDetached(Lumo::WidgetManager* manager) override;
    void UpdatePartial(float steps) override;
    void MouseEnter() override { ShowHeldCursor(true); }
    void MouseMove(int x, int y) override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseLeave() override;
    void ButtonPressed(int id) override;

private:
    enum ButtonId { ScrollLeft = 301, ScrollRight };
    // Objects of one task share a slot.
    struct Item {
        std::vector<ispy::Object*> objects;  // never empty
        std::string name;
    };

    std::unique_ptr<IFaceButton> LoadScrollButton(const XmlNode& element, ButtonId id);
    int FindReceiver(const ispy::Object& item) const;  // the count of items when it needs a new slot
    Rect GetSlot(int place) const;                     // the first one shown is 0
    int GetLastFirst() const { return std::max(0, int(items.size()) - visibleCount); }
    std::string GetTooltip(const Item& item) const;
    void DrawContent(Lumo::Graphics& tinted) override;
    void DrawItem(Lumo::Graphics& tinted, const Item& item, const Rect& slot) const;

    ispy::Interface& play;
    std::vector<std::unique_ptr<Item>> items;
    const Item *held = nullptr, *hovered = nullptr;
    int first = 0;

    Rect firstSlot;
    int space, visibleCount;
    Lumo::Ref<Lumo::Image> slotBackground;
    std::unique_ptr<IFaceButton> scrollLeft, scrollRight;
    K7ToolTipHolder tooltips;
    std::string hoverSound, getSound, releaseSound;
};

#include "game/search/panels/K7Inventory.h"

#include <algorithm>

#include "framework/app/basics/TextUtils.h"
#include "game/boards/BaseBoard.h"
#include "game/boards/StepSeconds.h"
#include "game/frame/buttons/IFaceButton.h"
#include "game/graphic/GameCursor.h"
#include "game/graphic/HoverSound.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/ispy/objects/Object.h"
#include "game/search/hands/Interface.h"
#include "game/search/tasks/ISpyTaskShower.h"
#include "game/shell/BaseApp.h"

static std::string ReadSoundName(const XmlNode& element, const char* attribute, const char* usual) {
    return element.HasAttribute(attribute) ? element.GetString(attribute) : usual;
}

K7Inventory::K7Inventory(ispy::Interface& play, const XmlNode& element)
    : TabbedPanel(play.app),
      play(play),
      tooltips(app, app.widgetManager.get()),
      hoverSound(ReadSoundName(element, "sound_hover", "buttonhover")),
      getSound(ReadSoundName(element, "sound_get_object", "buttonclick")),
      releaseSound(ReadSoundName(element, "sound_release_object", "buttonclick")) {
    LoadPanel(element, element);
    const XmlNode slots = element.GetChild("Items");
    firstSlot = ReadXmlRect(slots, "x", "y", "w", "h");
    space = ReadCoordinate(slots, "space");
    visibleCount = std::clamp(slots.GetInt("count"), 1, 100);
    slotBackground = LoadAppImageDefault(slots.GetString("bkg"));
    scrollLeft = LoadScrollButton(element.GetChild("ScrollLeft"), ScrollLeft);
    scrollRight = LoadScrollButton(element.GetChild("ScrollRight"), ScrollRight);
    tooltips.Load("interface/tutorial.xml");
}

K7Inventory::~K7Inventory() = default;

std::unique_ptr<IFaceButton> K7Inventory::LoadScrollButton(const XmlNode& element, ButtonId id) {
    auto button = std::make_unique<IFaceButton>(app, element, this);
    button->id = id;
    AddWidget(button.get());
    return button;
}

// Items.

int K7Inventory::FindReceiver(const ispy::Object& item) const {
    const auto shares = [&](const auto& each) { return !item.inventory->singleSlot && each->name == item.taskName; };
    return int(std::ranges::find_if(items, shares) - items.begin());
}

Rect K7Inventory::GetSlot(int place) const {
    return {firstSlot.x + place * (firstSlot.width + space), firstSlot.y, firstSlot.width, firstSlot.height};
}

FloatPoint K7Inventory::GetTargetPoint(const ispy::Object& item) {
    const Rect slot = GetSlot(std::min(FindReceiver(item), visibleCount - 1));
    return visible ? FloatPoint{float(x + slot.x + slot.width / 2), float(y + slot.y + slot.height / 2)}
                   : GetHiddenTarget();
}

void K7Inventory::AddObject(ispy::Object& item) {
    if (const size_t index = size_t(FindReceiver(item)); index < items.size())
        return items[index]->objects.push_back(&item);
    items.push_back(std::make_unique<Item>(Item{{&item}, item.taskName}));
    first = GetLastFirst();
    if (!Teach(play.board, item.taskName)) Teach(play.board, "first_inventory");
    if (manager) CallAttention();
}

ispy::Object* K7Inventory::RemoveObject(ispy::Object& item) {
    const auto owner =
        std::ranges::find_if(items, [&](const auto& each) { return std::erase(each->objects, &item) > 0; });
    if (owner == items.end()) return nullptr;
    if (!(*owner)->objects.empty()) return (*owner)->objects.front();
    if (held == owner->get()) ReleaseHeld();
    hovered = nullptr;
    items.erase(owner);
    first = std::min(first, GetLastFirst());
    auto* tasks = dynamic_cast<TabbedPanel*>(play.taskShower);
    if (items.empty() && tasks) tasks->BringUp();
    return nullptr;
}

void K7Inventory::DropUnusable() {
    const auto isPending = [this](const std::string& task) { return play.IsTaskPending(task); };
    for (ispy::Object* object : GetObjects())
        if (const auto& uses = object->inventory->tasks; !uses.empty() && std::ranges::none_of(uses, isPending))
            play.RemoveInventoryItem(*object);
}

std::vector<ispy::Object*> K7Inventory::GetObjects() const {
    std::vector<ispy::Object*> all;
    for (const auto& item : items) all.insert(all.end(), item->objects.begin(), item->objects.end());
    return all;
}

std::optional<Rect> K7Inventory::FindSlot(const ispy::Object& item) const {
    for (int place = 0; place < visibleCount && first + place < int(items.size()); ++place)
        if (std::ranges::count(items[size_t(first + place)]->objects, &item) > 0) return GetSlot(place);
    return {};
}

// The item in the hand.

void K7Inventory::ShowHeldCursor(bool shown) {
    if (held) app.Cursor->SetDragImage(nullptr, shown ? GetHeldObject()->inventory->cursorImage.Get() : nullptr);
}

void K7Inventory::ReturnHeldToSlot(ispy::Object& replacement) {
    const Rect slot = FindSlot(replacement).value_or(firstSlot);
    const Point start{x + slot.x, y + slot.y};
    app.Cursor->SetDragImage(&start, replacement.inventory->cursorImage.Get());
}

void K7Inventory::ReleaseHeld() {
    tooltips.Hide();
    if (std::exchange(held, nullptr)) app.Cursor->Clear();
    play.SetHeldItem(nullptr);
}

// The mouse.

void K7Inventory::MouseMove(int mouseX, int mouseY) {
    if (held) app.SetCursor(CursorHand);
    int place = 0;
    const int shown = std::min(visibleCount, int(items.size()) - first);
    while (place < shown && !GetSlot(place).Contains(mouseX, mouseY)) ++place;
    const Item* under = place < shown ? items[size_t(first + place)].get() : nullptr;
    if (under == std::exchange(hovered, under)) return;
    tooltips.Hide();
    if (!under) return;
    const std::string text = GetTooltip(*under);
    if (!text.empty())
        tooltips.Show(text, {x + GetSlot(place).x + firstSlot.width / 2, y + firstSlot.y}, ToolTipSide::Bottom);
    PlayHoverSound(hoverSound);
}

std::string K7Inventory::GetTooltip(const Item& item) const {
    const std::string& tooltip = item.objects.front()->inventory->tooltip;
    const std::string plain = tooltip == "_tip" ? item.name : ReplaceSuffix(tooltip, "_tip", "");
    for (const std::string& id : {tooltip, plain + "_tip", plain}) {
        const std::string& several = StringMapFindRef(app.LevelNameTable, id + "_multiple");
        const std::string& text =
            item.objects.size() > 1 && !several.empty() ? several : StringMapFindRef(app.LevelNameTable, id);
        if (!text.empty()) return text;
    }
    return "";
}

void K7Inventory::MouseDown(int mouseX, int mouseY, int, int) {
    if (!play.board.CanUseHint()) return;
    play.LandDragged();  // before there is an item to be used on it
    MouseMove(mouseX, mouseY);
    const Item* taken = hovered == held ? nullptr : hovered;
    ReleaseHeld();
    held = taken;
    play.SetHeldItem(GetHeldObject());
    ShowHeldCursor(true);
    app.Sounds->Play(held ? getSound : releaseSound);
}

void K7Inventory::MouseLeave() {
    hovered = nullptr;
    tooltips.Hide();
    ShowHeldCursor(false);
}

void K7Inventory::ButtonPressed(int id) {
    tooltips.Hide();
    first = std::clamp(first + (id == ScrollLeft ? -1 : 1), 0, GetLastFirst());
}

// Time and drawing.

void K7Inventory::OnDetached(Lumo::WidgetManager* oldManager) {
    ReleaseHeld();
    TabbedPanel::OnDetached(oldManager);
}

void K7Inventory::UpdatePartial(float steps) {
    scrollLeft->SetDisabled(first == 0);
    scrollRight->SetDisabled(first == GetLastFirst());
    if (!visible) tooltips.Hide();
    tooltips.Update(steps * cStepSeconds);
}

void K7Inventory::DrawContent(Lumo::Graphics& tinted) {
    for (int place = 0; place < visibleCount && first + place < int(items.size()); ++place) {
        const Rect slot = GetSlot(place);
        tinted.SetColor(Color::White);
        if (slotBackground) tinted.DrawImage(slotBackground.Get(), slot.x, slot.y);
        DrawItem(tinted, *items[size_t(first + place)], slot);
    }
}

void K7Inventory::DrawItem(Lumo::Graphics& tinted, const Item& item, const Rect& slot) const {
    constexpr int countMargin = 5;
    Lumo::Graphics plain(tinted);
    plain.SetColor({255, 255, 255, &item == held ? 80 : 255});
    if (Lumo::Image* picture = item.objects.front()->inventory->image.Get()) {
        const Rect place =
            FitRectInto(picture->GetWidth(), picture->GetHeight(), ScaleRectAboutCenter(slot, 0.8f, 0.8f));
        const int swell = &item == hovered ? slot.width / 10 : 0;
        plain.DrawImageStretched(picture, place.x - swell, place.y - swell, place.width + 2 * swell,
                                 place.height + 2 * swell);
    }
    if (item.objects.size() < 2) return;
    plain.SetFont(app.DefaultFont.Get());
    plain.WriteString(std::to_string(item.objects.size()), slot.x,
                      slot.y + slot.height - countMargin - app.DefaultFont->GetDescent(), slot.width - countMargin, 1);
}

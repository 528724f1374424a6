#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/ispy/effects/Effect.h"
#include "game/ispy/objects/DragRecord.h"
#include "game/ispy/objects/HintRecord.h"
#include "game/ispy/objects/InventoryRecord.h"
#include "game/ispy/objects/KeyedActions.h"
#include "game/ispy/objects/MessageEntry.h"

namespace ispy {

class Flags;
class HighlightEffect;
class Level;

// Something in a scene that can be found, carried, used, dragged or clicked. Layers show its states; scripts say what
// it does. ObjectLoading.cpp reads it from its element.
class Object {
public:
    explicit Object(Level& level, const std::string& name = "");
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    void Load(const XmlNode& node);
    void AddState(Layer& layer);
    void ResolveLinks();
    void StartEffects();
    void Update(float seconds) { UpdateIgnoreTime(seconds); }

    // What happens to it. The result is whether any action ran.
    bool OnClick() { return RunActions(clickActions, *this); }
    bool OnUse() { return RunActions(useActions, *this); }
    bool OnApply(const Object* item) { return RunKeyedLists(applyLists, *this, item); }
    bool OnDrop();
    bool OnFlagsChanged();
    bool OnTimer(const std::string& id);
    bool CallFunction(const std::string& function);
    bool HasFunction(const std::string& function) const;
    void OnHover(bool starting, const Object* item);
    bool ShowMessage(bool click, const Object* item);
    bool Holds(const std::string& condition) const;
    void WriteJournal(const Flags& coming) const;  // what these flags will make it write there

    // States.
    Layer* CurrentStateLayer() const;  // may be null
    void NextState(bool wrap);
    void SetStateLayerVisible(bool visible);
    void FadeStateLayer(float start, float end, bool visible);
    void FadeOutShadow();
    bool IsAway() const;  // taken by the player, and not put back

    // Clicks.
    bool IsClickable(bool ignoreActive = false) const { return present && (ignoreActive || active); }
    bool IsSeen(const Level& played) const;    // shown, and not in another close-up
    bool IsInView(const Level& played) const;  // the same, and active
    bool IsInventoryItem() const { return inventory.has_value(); }
    bool AcceptsItems() const { return !applyLists.empty(); }
    bool IsIgnoring() const { return ignoreTime >= 0; }
    void SetIgnoreTime(float seconds);  // never shortens it; below 0 ends it; 0 is for ever
    void UpdateIgnoreTime(float seconds);

    // Highlights and hints.
    bool HasHighlight() const { return present && CurrentHighlightEffect(); }
    bool IsHandPointHighlight() const;
    HighlightEffect* CurrentHighlightEffect() const;
    std::string CurrentHighlightName() const;
    bool IsHintBlocked() const;
    bool IsHintForced() const;
    bool RefusesHints() const { return IsHintBlocked() && !IsHintForced(); }
    std::string GetHintBlockMessage() const;

    void ReleaseParts();  // its scripts and effects, which may refer to other objects

    Level* level;  // changes when a close-up takes the object over
    std::string name;
    std::string subLocation;
    bool present = true;  // false once it has been taken out of the scene
    bool active = true;
    bool found = false;
    bool taken = false;      // by the player, until a script puts it back
    bool isMissing = false;  // its picture or layer is, and the scene goes on without it

    std::vector<Layer*> states;
    int stateIndex = 0;
    Layer* shadow = nullptr;

    // As a thing to find.
    enum class TaskView { Text, Contour };
    bool isTaskObject = false;
    std::string taskName;
    TaskView taskView = TaskView::Text;
    Lumo::Ref<Lumo::Image> contour;
    bool noRemove = false;
    bool specialFind = false;  // only a script finds it
    bool multitask = false;
    bool noHintScale = false;
    int messageType = 0;
    std::optional<HintRecord> hint;

    // As a thing to carry or drag.
    std::optional<InventoryRecord> inventory;
    std::optional<DragRecord> drag;
    bool applyByRect = false;
    bool hideCursorOnUse = false;
    bool usesInventory = true;

    ActionList clickActions;
    std::vector<KeyedActions> applyLists;

private:
    struct Highlight {
        std::string name;
        std::unique_ptr<HighlightEffect> effect;  // null for a state without one
    };

    void LoadStates(const XmlNode& node);
    void LoadHint(const XmlNode& node);
    void LoadInventoryPart(const XmlNode& node);
    void LoadScripts(const XmlNode& node);
    void LoadDrag(const XmlNode& node);
    void LoadPlacement(const XmlNode& node);
    void LoadHighlights(const XmlNode& node);
    void LoadTaskView(const XmlNode& node);
    const Highlight* CurrentHighlight() const;
    const HintRecord::Entry* FindHintEntry() const;

    ActionList useActions;
    std::vector<KeyedActions> hoverLists, flagTriggers, timerLists, functions;
    Effects idleEffects, hoverEffects;
    std::vector<MessageEntry> hoverMessages, clickMessages;
    std::vector<Highlight> highlights;  // one for all states, or one for each
    float ignoreTime = -1;
};

}

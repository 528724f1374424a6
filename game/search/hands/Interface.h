#pragma once
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <optional>

#include "game/frame/hints/SmallHintShower.h"
#include "game/graphic/nodes/AnimatedImageGraphic.h"
#include "game/ispy/SceneHost.h"
#include "game/search/feedback/AutoHighlights.h"
#include "game/search/feedback/FoundData.h"
#include "game/search/feedback/HoverHighlight.h"
#include "game/search/hands/Drag.h"
#include "game/search/hands/WrongClicks.h"
#include "game/search/hints/BasicHint.h"

class BaseBoard;
class XmlFile;

namespace ispy {

class Inventory;
class ISpyTaskShower;

// The player's hands in a scene: it turns the mouse into finding, using and dragging, and shows what came of it.
// Interface.cpp holds loading, time, drawing and finding; InterfaceMouse.cpp what the mouse does.
class Interface : public SceneHost {
public:
    Interface(BaseApp& app, BaseBoard& board, Level& scene);
    ~Interface() override;

    virtual void Load(XmlFile& interfaceFile);
    virtual void LoadFindEffect(XmlFile& meta);

    // Time, and the three passes of drawing.
    virtual void Update(float seconds);  // while the board is in play
    void UpdateNotices(float seconds);   // marks, messages and what glides home: they run on in talk and after the win
    virtual void UpdateAlways(float /*seconds*/) {}
    virtual void DrawScene(Lumo::Graphics& graphics);
    virtual void DrawOverlay(Lumo::Graphics& graphics);
    virtual void DrawFound(Lumo::Graphics& graphics);  // above the panels
    virtual bool IsIdle() const { return found.empty(); }
    void CatchUp();  // as the player leaves: what he has found or let go counts, and so do the scripts that wait for it
    bool IsDragging() const { return !drags.empty(); }  // also until the thing has landed

    // The mouse.
    virtual void MouseMove(int x, int y);
    virtual void MouseDown(int x, int y, int clickCode);
    virtual void MouseDrag(int x, int y);
    virtual void MouseUp(int x, int y, int clickCode);
    void MouseLeave();
    virtual void UpdateCursor();
    bool IsInScene(int x, int y) const;

    // Finding, and items.
    bool FindTarget(Object* object) override;
    void OnTaskObjectFound(const std::string& task, Object* object) override;
    void AddInventoryItem(Object& item) override;
    void RemoveInventoryItem(Object& item) override;
    void SetHeldItem(Object* item) { held = item; }
    Object* GetHeldItem() const { return held; }
    bool IsTaskPending(const std::string& name, const Object* object = nullptr) const;

    // Hints. The old one goes before the new one is made, since both work on the same things.
    virtual Object* GetHintTarget();
    template <class Hint, class... More> Hint& InstallHint(Object& target, More&&... more) {
        DropHint();
        hint = std::make_unique<Hint>(*this, target, std::forward<More>(more)...);
        return static_cast<Hint&>(*hint);
    }
    void DropHint() { hint.reset(); }
    BasicHint* GetActiveHint() const { return hint && !hint->HasEnded() ? hint.get() : nullptr; }

    // For the scene's scripts.
    void ShowSmallHint(Object* owner, const std::string& textId) override;
    void ShowClue(const std::string& name) override;
    void LandDragged() override;
    void OpenSubLocation(SubLocationBase& subLocation, bool open) override;
    SubLocationBase* LastSubLocation() const { return openSubLocations.empty() ? nullptr : openSubLocations.back(); }
    void CallNamedHandler(const std::string& name, Object& object, const std::string& parameters) override;
    std::map<std::string, std::function<void(Object&, const std::string& parameters)>> namedHandlers;

    virtual int GetStatistic(int /*index*/) const { return 0; }

    BaseApp& app;
    BaseBoard& board;
    ISpyTaskShower* taskShower = nullptr;  // the board's; each may be absent
    Inventory* inventory = nullptr;
    Lumo::Ref<Lumo::Image> sceneMask;  // clear where the scene shows
    std::optional<SmallHintShower> smallHints;
    std::optional<AutoHighlights> autoHighlights;
    HoverHighlight hoverHighlight;
    WrongClicks wrongClicks;

protected:
    virtual bool ClickObject(Object& object);  // whether the click was of use
    virtual void OnWrongClick(int x, int y);
    virtual bool IsFoundByClick(const Object& object) const;             // asked when the click's script has run
    void TakeTarget(Object& object);                                     // what FindTarget does, without its sound
    virtual std::unique_ptr<FoundData> CreateFoundData(Object& object);  // for one with a layer
    virtual void OnFoundFinished(Object& object);
    FloatPoint GetFoundTarget(Object& object) const;
    void TellHintOfFind(Object* object);

    std::unique_ptr<ParticlesAutoStopWrapper> foundParticles;
    bool hasOwnFindEffect = false;  // the level's, which stands still instead of circling

private:
    void LoadInteractionCursor(const XmlNode& element);
    bool PressOn(Object* target);                                // false for a wrong click
    bool CountForTask(const std::string& task, Object* object);  // whether that completed it
    bool ApplyItem(Object& target, Object& item);
    void ReleaseHeldItem();
    void Hover(Object* object);
    bool HoldsDragged() const { return IsDragging() && !drags.back().released; }
    void DropDragged();
    void LandWhere(const std::function<bool(const Drag&)>& isDue);
    void Land(std::list<Drag>::iterator dropped);

    Point mouse;
    Object* hovered = nullptr;
    Object* held = nullptr;
    std::list<Drag> drags;  // those that still glide, and the one in the hand
    bool pressHandled = true;
    graphic::AnimatedImageGraphic interactionCursor;  // has no frames unless the interface file defines it
    std::vector<SubLocationBase*> openSubLocations;
    std::list<std::unique_ptr<FoundData>> found;  // scripts add to it while it is walked
    std::unique_ptr<BasicHint> hint;
};

}

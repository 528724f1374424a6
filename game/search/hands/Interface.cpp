#include "game/search/hands/Interface.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/BaseBoard.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/ispy/Level.h"
#include "game/ispy/closeups/SubLocationBase.h"
#include "game/ispy/closeups/SubLocationInterface.h"
#include "game/search/feedback/BlinkOnlyFoundData.h"
#include "game/search/feedback/DefaultFoundData.h"
#include "game/search/hands/Inventory.h"
#include "game/search/tasks/ISpyTaskShower.h"
#include "game/shell/BaseApp.h"

namespace ispy {

Interface::Interface(BaseApp& app, BaseBoard& board, Level& scene) : app(app), board(board) {
    level = &scene;
    scene.host = this;
}

Interface::~Interface() = default;

static std::unique_ptr<ParticlesAutoStopWrapper> LoadStopped(const XmlNode& node, const char* path, const char* time) {
    if (!node.IsValid()) return nullptr;
    auto particles = std::make_unique<ParticlesAutoStopWrapper>(node.GetString(path), node.GetFloat(time));
    particles->Stop();
    return particles;
}

void Interface::Load(XmlFile& interfaceFile) {
    if (interfaceFile.HasChild("AutoHighlights"))
        autoHighlights.emplace(interfaceFile.GetChild("AutoHighlights"), hoverHighlight);
    sceneMask = LoadAppImageDefault(interfaceFile.GetChild("Mask").GetString("path"));
    wrongClicks.penaltyImage = LoadAppImageDefault("interface/penalty");
    if (const XmlNode wrong = interfaceFile.GetChild("WrongClick"); wrong.HasAttribute("sound"))
        app.Sounds->LoadSound(wrong.GetString("sound"), "wrong_click");
    XmlFile particles("interface/ispy_particles.xml");
    foundParticles = LoadStopped(particles.GetChild("found"), "particle", "autostop");
    wrongClicks.particles = LoadStopped(particles.GetChild("wrong_click"), "particle", "autostop");
    LoadInteractionCursor(interfaceFile.GetChild("InteractionCursor"));
}

void Interface::LoadInteractionCursor(const XmlNode& element) {
    for (XmlNode frame = element.GetChild("Image"); frame.IsValid(); frame.Next())
        interactionCursor.AddFrame(LoadAppImageDefault(frame.GetString("path")));
    interactionCursor.SetFps(element.GetFloat("fps"));
    if (element.GetBool("smooth")) interactionCursor.blendMode = graphic::AnimatedImageGraphic::CrossFade;
}

void Interface::LoadFindEffect(XmlFile& meta) {
    const XmlNode effect = meta.GetChild("Interface").GetChild("FindEffect");
    hasOwnFindEffect = effect.IsValid();
    if (hasOwnFindEffect) foundParticles = LoadStopped(effect, "path", "stop");
}

// Time and drawing.

void Interface::Update(float seconds) {
    if (delegate) return delegate->Update(seconds);
    level->Update(seconds);
    LandWhere(&Drag::HasLanded);
    for (auto record = found.begin(); record != found.end();) {
        (*record)->Update(seconds);
        const bool isDone = (*record)->IsDone();
        if (isDone) OnFoundFinished((*record)->object);
        record = isDone ? found.erase(record) : std::next(record);
    }
    hoverHighlight.Update(seconds);
    interactionCursor.Update(seconds);
    if (autoHighlights && !(hovered && hovered->HasHighlight())) autoHighlights->Update(seconds, *level);
    if (GetActiveHint()) hint->Update(seconds);
    if (!GetActiveHint()) DropHint();
}

// A lesson lies over the messages, so they wait for its end.
void Interface::UpdateNotices(float seconds) {
    if (smallHints && !board.IsTeaching()) smallHints->Update(seconds);
    wrongClicks.Update(seconds);
    for (Drag& drag : drags) drag.Update(seconds);
}

void Interface::DrawScene(Lumo::Graphics& graphics) {
    if (delegate) return delegate->DrawScene(graphics);
    level->Draw(graphics);
    for (const Drag& drag : drags) drag.layer.Draw(graphics);
}

void Interface::DrawOverlay(Lumo::Graphics& graphics) {
    if (delegate) return delegate->DrawOverlay(graphics);
    if (smallHints) smallHints->Draw(graphics);
    hoverHighlight.Draw(graphics);
    wrongClicks.Draw(graphics);
    // Things to find must not betray themselves.
    const bool isOnClickable = hovered && hovered->IsClickable() && !hovered->isTaskObject;
    if (!isOnClickable || held || IsDragging() || !board.CanUseHint()) return;
    interactionCursor.SetCenter(float(mouse.x), float(mouse.y));
    interactionCursor.Draw(graphics);
}

void Interface::DrawFound(Lumo::Graphics& graphics) {
    if (delegate) return delegate->DrawFound(graphics);
    for (const auto& record : found) record->Draw(graphics);
    if (GetActiveHint()) hint->Draw(graphics);
}

// Finding.

bool Interface::FindTarget(Object* object) {
    if (!object || (!object->isTaskObject && !object->IsInventoryItem())) return false;
    // One that stays in the scene must not count for its task a second time.
    if (object->isTaskObject && object->found) return true;
    if (std::ranges::any_of(found, [object](const auto& record) { return &record->object == object; })) return true;
    if (!isUnseen) app.Sounds->Play("object_found");
    TakeTarget(*object);
    return true;
}

void Interface::TakeTarget(Object& object) {
    TellHintOfFind(&object);
    object.found = true;
    if (isUnseen) return OnFoundFinished(object);
    found.push_back(object.CurrentStateLayer() ? CreateFoundData(object) : std::make_unique<FoundData>(object));
}

std::unique_ptr<FoundData> Interface::CreateFoundData(Object& object) {
    auto particles = CloneAutoStopParticles(foundParticles.get());
    if (object.noRemove) return std::make_unique<BlinkOnlyFoundData>(object, std::move(particles), !hasOwnFindEffect);
    return std::make_unique<DefaultFoundData>(object, std::move(particles), !hasOwnFindEffect, GetFoundTarget(object));
}

FloatPoint Interface::GetFoundTarget(Object& object) const {
    if (object.isTaskObject && taskShower) return taskShower->GetFoundTarget(object.taskName, object);
    return object.IsInventoryItem() && inventory ? inventory->GetTargetPoint(object) : FloatPoint{250, 730};
}

void Interface::CatchUp() {
    DropHint();
    inventory = nullptr;
    isUnseen = true;
    for (const auto& record : found) OnFoundFinished(record->object);
    LandWhere([](const Drag&) { return true; });
    level->CatchUp();
}

void Interface::OnFoundFinished(Object& object) {
    if (object.isTaskObject) CountForTask(object.taskName, &object);
    AddInventoryItem(object);
}

// What a script completes was done with the item in the hand; a find is counted later, when the player has moved on.
void Interface::OnTaskObjectFound(const std::string& task, Object* object) {
    if (CountForTask(task, object)) ReleaseHeldItem();
}

bool Interface::CountForTask(const std::string& task, Object* object) {
    const bool completed = taskShower && taskShower->OnObjectFound(task, object);
    if (inventory) inventory->DropUnusable();
    TellHintOfFind(object);
    return completed;
}

void Interface::TellHintOfFind(Object* object) {
    if (GetActiveHint()) hint->OnObjectFound(object);
}

bool Interface::IsTaskPending(const std::string& name, const Object* object) const {
    return !taskShower || taskShower->IsTaskPending(name, object);
}

Object* Interface::GetHintTarget() { return taskShower ? taskShower->GetHintTarget(level) : nullptr; }

// Items.

void Interface::AddInventoryItem(Object& item) {
    if (inventory && item.IsInventoryItem()) inventory->AddObject(item);
}

void Interface::RemoveInventoryItem(Object& item) {
    if (held == &item) ReleaseHeldItem();
    if (inventory) inventory->RemoveObject(item);
}

bool Interface::ApplyItem(Object& target, Object& item) {
    if (!target.OnApply(&item)) return false;
    if (!inventory || !item.inventory->tasks.empty()) return true;  // one that is kept for its tasks stays in the hand
    Object* replacement = item.inventory->noRemove ? nullptr : inventory->RemoveObject(item);
    if (replacement && held) {  // the script may have emptied the hand
        SetHeldItem(replacement);
        inventory->ReturnHeldToSlot(*replacement);
    } else {
        ReleaseHeldItem();
    }
    return true;
}

void Interface::ReleaseHeldItem() {
    if (inventory) inventory->ReleaseHeld();
    held = nullptr;
}

// For the scene's scripts.

void Interface::ShowSmallHint(Object* owner, const std::string& textId) {
    if (smallHints) smallHints->Show(app.TextTable->Get(textId), owner);
}

void Interface::ShowClue(const std::string& name) {
    if (board.HasEventHelp(name, false)) board.ShowEventClue(name);
}

void Interface::OpenSubLocation(SubLocationBase& subLocation, bool open) {
    const std::string flag = "[sublocation_" + subLocation.GetId() + "]";
    hoverHighlight.ClearAll();
    const bool wasOpen = std::erase(openSubLocations, &subLocation) > 0;
    if (open) {
        DropHint();
        openSubLocations.push_back(&subLocation);
        level->flags.SetFlags(flag);
    } else if (wasOpen) {
        if (hint && hint->target.subLocation == subLocation.GetId()) DropHint();
        level->flags.ClearFlags(flag);
    }
}

void Interface::CallNamedHandler(const std::string& name, Object& object, const std::string& parameters) {
    if (const auto handler = namedHandlers.find(name); handler != namedHandlers.end())
        handler->second(object, parameters);
    else TellProblem(level->path, "there is no \"" + name + "\" to call");
}

}

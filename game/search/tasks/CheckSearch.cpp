#include "game/search/tasks/CheckSearch.h"

#include <algorithm>
#include <set>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/ispy/Level.h"
#include "game/ispy/closeups/EmbeddedISpy.h"
#include "game/search/tasks/ISpyTaskShower.h"

namespace ispy {

namespace {

std::string Quote(const std::string& name) { return "\"" + name + "\""; }

class SearchCheck {
public:
    SearchCheck(XmlFile& meta, const Level& level, const ISpyTaskShower& list);

    // What must hold.
    void ThereIsSomethingToDo() const;
    void ScriptsCompleteTasksThatExist() const;
    void EachChoreCanBeCompleted() const;
    void DependenciesNameTasksThatExist() const;
    void ItemsAreKeptForTasksThatExist() const;
    void NoTaskWaitsForItself();
    void WhatIsDraggedHasAPlaceToLand() const;
    void NamesakesDoNotShareALayer() const;
    void CloseUpsListTheObjectsOfTheirLayers() const;

private:
    // A "completetask". One that names no task counts its target, for whatever task that belongs to.
    struct Completion {
        XmlNode action;
        const Object* target;
        std::string task;
    };
    void FindCompletions(const XmlNode& scripts, const Object* owner);
    void AddCompletion(const XmlNode& action, const Object* owner);

    void RequireTask(const XmlNode& node, const std::string& name) const;
    bool WaitsFor(const TaskData& task, const TaskData& other) const;
    void FollowWaits(const TaskData& task);
    XmlNode FindElement(const char* kind, const char* attribute, const std::string& name) const;

    XmlFile& meta;
    const Level& level;
    const std::list<TaskData>& tasks;
    std::vector<Completion> completions;
    std::vector<const TaskData*> path;  // each waits for the next
    std::set<const TaskData*> followed;
};

SearchCheck::SearchCheck(XmlFile& meta, const Level& level, const ISpyTaskShower& list)
    : meta(meta), level(level), tasks(list.GetTasks()) {
    for (XmlNode node = meta.GetChild("Object"); node.IsValid(); node.Next())
        FindCompletions(node, level.FindObject(node.GetString("name")));
    for (const char* scripts : {"SubLocation", "StartActions", "FinishActions"})
        for (XmlNode node = meta.GetChild(scripts); node.IsValid(); node.Next()) FindCompletions(node, nullptr);
}

// Elements may lie so deep in each other that recursion would run out of stack.
void SearchCheck::FindCompletions(const XmlNode& scripts, const Object* owner) {
    std::vector<TiXmlElement*> elements{scripts.GetElement()};
    for (size_t i = 0; i < elements.size(); ++i) {
        const XmlNode element(*elements[i]);
        const char* keyword = elements[i]->ValueStr() == "Action" ? "name" : "action";
        if (CompareNoCase(element.GetString(keyword), "completetask") == 0) AddCompletion(element, owner);
        for (TiXmlElement* child = elements[i]->FirstChildElement(); child; child = child->NextSiblingElement())
            elements.push_back(child);
    }
}

void SearchCheck::AddCompletion(const XmlNode& action, const Object* owner) {
    const std::string target = action.GetString("target"), task = action.GetString("task");
    const Object* counted = target.empty() ? owner : level.FindObject(target);
    completions.push_back({action, counted, task.empty() && counted ? counted->taskName : task});
}

XmlNode SearchCheck::FindElement(const char* kind, const char* attribute, const std::string& name) const {
    XmlNode element = meta.GetChild(kind);
    while (element.IsValid() && element.GetString(attribute) != name) element.Next();
    return element;
}

// Tasks.

void SearchCheck::ThereIsSomethingToDo() const {
    if (tasks.empty() && std::ranges::none_of(level.objects, &Object::isMissing))
        TellProblem(level.path, "there is nothing to find or to do");
}

// A task that has left the list, since its thing is missing, is marked as completed.
void SearchCheck::RequireTask(const XmlNode& node, const std::string& name) const {
    if (!level.HasTask(name) && !level.flags.Has("[" + name + "_completed]"))
        TellProblem(node, "there is no task " + Quote(name));
}

void SearchCheck::ScriptsCompleteTasksThatExist() const {
    for (const Completion& completion : completions)
        if (!completion.task.empty()) RequireTask(completion.action, completion.task);
}

void SearchCheck::EachChoreCanBeCompleted() const {
    for (const Level::Task& chore : level.tasks) {
        const auto completes = [&](const Completion& each) {
            return each.task.empty() ? each.target && each.target == chore.object : each.task == chore.name;
        };
        if (std::ranges::none_of(completions, completes))
            TellProblem(FindElement("Task", "name", chore.name),
                        "no \"completetask\" ends the task " + Quote(chore.name));
    }
}

void SearchCheck::DependenciesNameTasksThatExist() const {
    for (const auto& [name, rule] : level.dependencies) {
        const XmlNode element = FindElement("Dependency", "task", name);
        RequireTask(element, name);
        for (const std::string& earlier : rule.tasks)
            if (!earlier.starts_with('[')) RequireTask(element, earlier);
    }
}

void SearchCheck::ItemsAreKeptForTasksThatExist() const {
    for (XmlNode object = meta.GetChild("Object"); object.IsValid(); object.Next())
        for (XmlNode task = object.GetChild("Inventory").GetChild("Task"); task.IsValid(); task.Next())
            if (*task.GetString("name") != '[') RequireTask(task, task.GetString("name"));
}

bool SearchCheck::WaitsFor(const TaskData& task, const TaskData& other) const {
    const auto rule = level.dependencies.find(task.name);
    if (rule == level.dependencies.end() || task.kind == TaskData::Kind::Blocker) return false;
    const auto isThing = [&other](const Object* object) { return other.IsThing(*object); };
    return std::ranges::any_of(rule->second.tasks, [&](const std::string& name) {
        if (name == "[last]") return &task != &other && !task.hidden && !other.hidden;
        if (name == "[all_tarviks]") return std::ranges::any_of(other.objects, isThing);
        return name == other.name;
    });
}

void SearchCheck::NoTaskWaitsForItself() {
    for (const TaskData& task : tasks) FollowWaits(task);
}

void SearchCheck::FollowWaits(const TaskData& task) {
    if (auto each = std::ranges::find(path, &task); each != path.end()) {
        std::string circle = Quote(task.name);
        while (++each != path.end()) circle += " waits for " + Quote((*each)->name) + ", which";
        return TellProblem(FindElement("Dependency", "task", task.name),
                           "the task " + circle + " waits for " + Quote(task.name));
    }
    if (!followed.insert(&task).second) return;
    path.push_back(&task);
    for (const TaskData& other : tasks)
        if (WaitsFor(task, other)) FollowWaits(other);
    path.pop_back();
}

// Objects.

void SearchCheck::WhatIsDraggedHasAPlaceToLand() const {
    for (const Object* object : level.objects) {
        if (!object->drag) continue;
        const DragRecord& drag = *object->drag;
        const XmlNode element = FindElement("Object", "name", object->name).GetChild("Drag");
        const Object* receiver = nullptr;
        if (!drag.dropObject.empty() && !(receiver = object->level->RequireObject(element, "drop_object"))) continue;
        const bool canLand = !drag.dropArea.IsEmpty() || (receiver && receiver->CurrentStateLayer());
        const bool isOnlyMovedAside = drag.stayWhereDragged && drag.dropActions.empty();
        if (!canLand && !isOnlyMovedAside) TellProblem(element, "there is no place to drop " + Quote(object->name));
    }
}

void SearchCheck::NamesakesDoNotShareALayer() const {
    for (const Object* object : level.objects) {
        const auto isTaken = [object](const Layer* layer) {
            return layer->owner && layer->owner != object && layer->owner->name == object->name;
        };
        if (std::ranges::any_of(object->states, isTaken))
            TellProblem(FindElement("Object", "name", object->name),
                        "two objects " + Quote(object->name) + " share a layer, so only the last takes clicks");
    }
}

// Hints, flags and scripts would treat such an object as if it lay outside.
void SearchCheck::CloseUpsListTheObjectsOfTheirLayers() const {
    const auto isUsed = [](const Object& object) {
        return object.isTaskObject || object.IsInventoryItem() || object.drag || object.AcceptsItems() ||
               !object.clickActions.empty();
    };
    for (XmlNode element = meta.GetChild("SubLocation"); element.IsValid(); element.Next()) {
        const auto* closeUp = dynamic_cast<const EmbeddedISpy*>(level.FindSubLocation(element.GetString("name")));
        if (!closeUp) continue;
        for (const Layer* layer : closeUp->drawOrder)
            if (layer->owner && layer->owner->level != closeUp && isUsed(*layer->owner))
                TellProblem(element,
                            "the close-up shows the object " + Quote(layer->owner->name) + ", but does not list it");
    }
}

}

void CheckSearch(XmlFile& meta, const Level& level, const ISpyTaskShower& list) {
    SearchCheck check(meta, level, list);
    check.ThereIsSomethingToDo();
    check.ScriptsCompleteTasksThatExist();
    check.EachChoreCanBeCompleted();
    check.DependenciesNameTasksThatExist();
    check.ItemsAreKeptForTasksThatExist();
    check.NoTaskWaitsForItself();
    check.WhatIsDraggedHasAPlaceToLand();
    check.NamesakesDoNotShareALayer();
    check.CloseUpsListTheObjectsOfTheirLayers();
}

}

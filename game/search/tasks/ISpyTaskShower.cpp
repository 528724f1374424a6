#include "game/search/tasks/ISpyTaskShower.h"

#include <algorithm>
#include <limits>

#include "game/graphic/Numbers.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneHost.h"
#include "game/shell/texts/LevelNames.h"

namespace ispy {

template <class T> static T* PickAny(const std::vector<T*>& some) {
    return some.empty() ? nullptr : some[size_t(RandomBelow(int(some.size())))];
}

template <class Tasks> static auto* FindIn(Tasks& tasks, const std::string& name, const Object* object) {
    auto found = std::ranges::find_if(tasks, [&](const TaskData& task) {
        return name.empty() ? std::ranges::count(task.objects, object) > 0 : task.name == name;
    });
    if (found == tasks.end() && name.empty() && object && !object->taskName.empty())
        found = std::ranges::find(tasks, object->taskName, &TaskData::name);
    return found == tasks.end() ? nullptr : &*found;
}

// While a close-up is open, its copy of the flags is the one that counts.
Flags& ISpyTaskShower::GetFlags() const { return (level.host && level.host->level ? *level.host->level : level).flags; }

void ISpyTaskShower::LoadTasks() {
    using Kind = TaskData::Kind;
    for (Object* object : level.objects)
        if (object->isTaskObject) AddTask(object->taskName, object, Kind::Objects, false);
    for (const Level::Task& task : level.tasks)
        AddTask(task.name, task.object, task.blocker ? Kind::Blocker : Kind::Scripted, task.hidden);
}

void ISpyTaskShower::AddTask(const std::string& name, Object* object, TaskData::Kind kind, bool hidden) {
    TaskData* task = FindTask(name);
    if (!task) {
        task = &tasks.emplace_back();
        task->name = name;
        task->displayName = StringMapFindRef(names, name);
        task->kind = kind;
        task->hidden = hidden;
        total += !hidden;
    }
    if (const auto rule = level.dependencies.find(name); rule != level.dependencies.end()) {
        task->next = rule->second.next;
        task->priority = rule->second.priority;
    }
    ++task->remaining;
    if (object) task->objects.push_back(object);
}

void ISpyTaskShower::FillCells(int count) {
    for (TaskData& task : tasks) {
        if (task.hidden) task.wasAvailable = IsTaskAvailable(task);
        ActivateTask(&task, task.hidden && task.wasAvailable);
    }
    for (int cell = 0; cell < count; ++cell) FillEmptyCell();
}

// Otherwise a cell is filled only when its task is done, so a task set free after the last one would never be listed.
// Nor would one with a priority below 0 that was not available yet when its turn came as the `next` of another.
void ISpyTaskShower::RefillIfEmpty() {
    if (std::ranges::any_of(tasks, [](const TaskData& task) { return task.active && !task.hidden; })) return;
    Refresh();
    if (!FillEmptyCell(std::numeric_limits<int>::min())) return;
    while (FillEmptyCell()) continue;
}

bool ISpyTaskShower::FillEmptyCell(int lowestPriority) {
    TaskData* task = PickAny(GetCandidates(nullptr, lowestPriority));
    if (!task) return false;
    ChangeTask(nullptr, task);
    if (!IsShownInCell(*task)) return false;
    ActivateTask(task, true);
    return true;
}

void ISpyTaskShower::FreeHidden() {
    for (TaskData& task : tasks)
        if (task.hidden && !task.wasAvailable && (task.wasAvailable = IsTaskAvailable(task))) ActivateTask(&task, true);
}

void ISpyTaskShower::ActivateAll() {
    for (TaskData& task : tasks) ActivateTask(&task, true);
}

void ISpyTaskShower::ActivateTask(TaskData* task, bool active) {
    if (!task) return;
    task->active = active;
    for (Object* object : task->objects) object->present = IsWanted(*object);
    if (active) GetFlags().SetFlags("[" + task->name + "_activated]");
}

// Finding.

bool ISpyTaskShower::OnObjectFound(const std::string& name, Object* object) {
    TaskData* task = FindTask(name, object);
    const bool completed = task && Count(*task, object);
    // A drawer still opens after its chore; an object of several tasks must not be used ahead of the next one.
    if (object && object->multitask) object->present = IsWanted(*object);
    return completed;
}

bool ISpyTaskShower::Count(TaskData& task, const Object* object) {
    --task.remaining;
    Refresh();
    // A chore that is to be done twice lists its object twice.
    if (const auto counted = std::ranges::find(task.objects, object); counted != task.objects.end())
        task.objects.erase(counted);
    if (task.remaining <= 0) {
        Complete(task);
        return true;
    }
    GetFlags().SetFlags("[" + task.name + "_changed]");
    OnTaskState(false, task);
    ChangeTask(&task, &task);
    return false;
}

void ISpyTaskShower::Complete(TaskData& task) {
    OnTaskState(true, task);
    if (IsShownInCell(task)) {
        TaskData* next = NextTask(&task);
        ChangeTask(&task, next);
        ActivateTask(next, true);
    }
    level.dependencies.erase(task.name);
    GetFlags().SetFlags("[" + task.name + "_completed]");
    const bool wasBlocker = task.kind == TaskData::Kind::Blocker;
    tasks.remove_if([&task](const TaskData& each) { return &each == &task; });
    while (wasBlocker && FillEmptyCell()) continue;
}

void ISpyTaskShower::Refresh() {
    for (TaskData& task : tasks) {
        const bool available = IsTaskAvailable(task);
        if (task.hidden && available != task.wasAvailable) ActivateTask(&task, available);
        task.wasAvailable = available;
    }
}

// What comes next.

// Once available, a task stays available.
bool ISpyTaskShower::IsTaskAvailable(const TaskData& task) {
    const auto rule = level.dependencies.find(task.name);
    if (rule == level.dependencies.end()) return true;
    const bool waits =
        std::ranges::any_of(rule->second.tasks, [this](const std::string& name) { return IsTaskPending(name); });
    if (waits || !GetFlags().Evaluate(rule->second.flags)) return false;
    level.dependencies.erase(rule);
    return true;
}

TaskData* ISpyTaskShower::NextTask(const TaskData* current) {
    TaskData* named = current ? FindTask(current->next) : nullptr;
    if (named && named != current && !named->active && !named->hidden && IsTaskAvailable(*named)) return named;
    return PickAny(GetCandidates(current));
}

std::vector<TaskData*> ISpyTaskShower::GetCandidates(const TaskData* current, int lowestPriority) {
    const auto blocks = [current](const TaskData& task) {
        return task.kind == TaskData::Kind::Blocker && &task != current;
    };
    const bool isBlocked = std::ranges::any_of(tasks, blocks);
    std::vector<TaskData*> candidates;
    int highest = lowestPriority;
    for (TaskData& task : tasks) {
        if (&task == current) continue;
        if (showAll || isBlocked) {
            if (showAll ? !IsShownInCell(task) : blocks(task) && !task.active) candidates.push_back(&task);
        } else if (!task.active && !task.hidden && IsTaskAvailable(task) && task.priority >= highest) {
            if (task.priority > highest) candidates.clear();
            highest = task.priority;
            candidates.push_back(&task);
        }
    }
    return candidates;
}

// Questions.

TaskData* ISpyTaskShower::FindTask(const std::string& name, const Object* object) {
    return FindIn(tasks, name, object);
}

bool ISpyTaskShower::IsTaskPending(const std::string& name, const Object* object) const {
    if (name == "[last]") return CountRemaining() > 1;
    if (name == "[all_tarviks]")
        return std::ranges::any_of(tasks, [](const TaskData& task) {
            return std::ranges::any_of(task.objects, [&](const Object* object) { return task.IsThing(*object); });
        });
    const TaskData* task = name.starts_with('[') ? nullptr : FindIn(tasks, name, object);
    return task && task->remaining > 0;
}

bool ISpyTaskShower::IsWanted(const Object& object) const {
    return std::ranges::any_of(
        tasks, [&](const TaskData& task) { return task.active && std::ranges::count(task.objects, &object) > 0; });
}

bool ISpyTaskShower::IsKeptForChore(const Object& object) const {
    const TaskData* own = object.isTaskObject ? FindIn(tasks, object.taskName, nullptr) : nullptr;
    if (!own || own->active) return false;
    return std::ranges::any_of(
        tasks, [&](const TaskData& task) { return &task != own && std::ranges::count(task.objects, &object) > 0; });
}

bool ISpyTaskShower::IsAllTaken() const {
    return std::ranges::all_of(tasks, [](const TaskData& task) {
        const auto isTaken = [&](const Object* object) { return task.HasTaken(*object); };
        return std::ranges::count_if(task.objects, isTaken) >= task.remaining;
    });
}

// A task whose last object is just being counted is left out, so that a task that waits for it can take its cell.
int ISpyTaskShower::CountRemaining() const {
    return int(std::ranges::count_if(tasks, [](const TaskData& task) { return !task.hidden && task.remaining > 0; }));
}

// Hints.

Object* ISpyTaskShower::GetHintTarget(const Level* inView) {
    std::vector<Object*> wanted;
    for (const TaskData& task : tasks) {
        if (!task.active || task.hidden) continue;
        for (Object* object : task.objects)
            if (!task.HasTaken(*object) && (!object->hint || GetFlags().Evaluate(object->hint->enablement)))
                wanted.push_back(object);
    }
    return PickForHint(wanted, inView);
}

Object* ISpyTaskShower::PickForHint(const std::vector<Object*>& objects, const Level* inView) {
    std::vector<Object*> open, blocked;
    for (Object* object : objects) {
        const bool isBlocked = object->IsHintBlocked();
        if (!isBlocked && (!inView || object->IsInView(*inView))) open.push_back(object);
        if (isBlocked && (!inView || object->RefusesHints() || object->IsSeen(*inView))) blocked.push_back(object);
    }
    return PickAny(open.empty() ? blocked : open);
}

void ISpyTaskShower::ToggleShowAll() {
    showAll = !showAll;
    for (TaskData& task : tasks) ActivateTask(&task, showAll || task.hidden || IsShownInCell(task));
}

}

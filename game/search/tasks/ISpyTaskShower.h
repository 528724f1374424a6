#pragma once
#include <list>
#include <string>

#include "framework/display/geometry/FloatPoint.h"
#include "game/search/tasks/TaskData.h"

class LevelNames;

namespace ispy {

class Flags;
class Level;

// The rules of the list of things to find: what is left, what is asked for now, and what comes next. Derived classes
// show it.
class ISpyTaskShower {
public:
    ISpyTaskShower(Level& level, const LevelNames& names) : level(level), names(names) {}
    virtual ~ISpyTaskShower() = default;

    void LoadTasks();
    void AddTask(const std::string& name, Object* object, TaskData::Kind kind, bool hidden);
    void FillCells(int count);
    void ActivateAll();
    void RefillIfEmpty();
    void FreeHidden();  // those that only a flag held back

    // Finding.
    virtual FloatPoint GetFoundTarget(const std::string& /*task*/, const Object&) { return {}; }  // on the screen
    virtual bool OnObjectFound(const std::string& name, Object* object);  // whether that completed the task
    bool AllTasksDone() const { return tasks.empty(); }
    bool IsAllTaken() const;  // what is left to count is on its way to the list
    virtual bool IsIdle() const { return true; }

    // Questions.
    TaskData* FindTask(const std::string& name, const Object* object = nullptr);  // without a name: the object's
    const std::list<TaskData>& GetTasks() const { return tasks; }
    bool IsTaskPending(const std::string& name, const Object* object = nullptr) const;
    bool IsTaskObject(const Object& object) const { return IsTaskPending("", &object); }
    int CountRemaining() const;
    int GetTotal() const { return total; }
    bool IsWanted(const Object& object) const;        // by any task that is listed now
    bool IsKeptForChore(const Object& object) const;  // until its own task is listed

    // Hints.
    Object* GetHintTarget(const Level* inView);  // null: it may be out of view
    static Object* PickForHint(const std::vector<Object*>& objects, const Level* inView);  // a blocked one if need be
    virtual void LeaveHintMode() {}
    void ToggleShowAll();  // for developers

protected:
    // For the panel.
    virtual bool IsShownInCell(const TaskData&) const { return true; }
    virtual void OnTaskState(bool /*completed*/, TaskData&) {}
    virtual void ChangeTask(TaskData* /*before*/, TaskData* /*now*/) {}  // the same one twice: its count has changed

    TaskData* NextTask(const TaskData* current);
    void ActivateTask(TaskData* task, bool active);
    virtual bool IsTaskAvailable(const TaskData& task);

    Level& level;
    std::list<TaskData> tasks;
    bool showAll = false;

private:
    std::vector<TaskData*> GetCandidates(const TaskData* current, int lowestPriority = 0);
    bool FillEmptyCell(int lowestPriority = 0);        // false when there is no free task or no free cell
    bool Count(TaskData& task, const Object* object);  // whether that completed it
    void Complete(TaskData& task);
    void Refresh();
    Flags& GetFlags() const;

    const LevelNames& names;
    int total = 0;
};

}

#pragma once
#include "game/ispy/SceneHost.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

// Counts an object towards a task without flying it there.
class CompleteTaskAction : public Action {
    void Read(const XmlNode& node) override { task = node.GetString("task"); }

    bool Counts() const override { return true; }

    void Run() override {
        Object* object = GetTarget();
        if (!GetHost() || (task.empty() && !object)) return;
        GetHost()->OnTaskObjectFound(task.empty() ? object->taskName : task, object);
    }

    std::string task;
};

}

#include "game/ispy/objects/ActionList.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/Level.h"
#include "game/ispy/actions/ActionFactory.h"
#include "game/ispy/effects/MovePaths.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

static void AppendAction(const XmlNode& node, const std::string& keyword, Object& owner, ActionList& actions) {
    actions.push_back(ActionFactory::Create(keyword, node));
    actions.back()->owner = &owner;
    actions.back()->Load(node);
}

void ReadActions(const XmlNode& node, Object& owner, ActionList& actions) {
    if (node.HasAttribute("action")) AppendAction(node, node.GetString("action"), owner, actions);
    ReadChildActions(node, owner, actions);
}

void ReadChildActions(const XmlNode& node, Object& owner, ActionList& actions) {
    for (XmlNode child = node.GetChild("Action"); child.IsValid(); child.Next())
        AppendAction(child, child.GetString("name"), owner, actions);
    const auto paths = std::make_shared<MovePaths>();
    for (const auto& action : actions) action->SetPaths(paths);
}

// Scripts can run each other in circles, so all that one event sets off is limited.
static bool ExecuteWithinLimits(Action& action) {
    constexpr int deepest = 32, mostSteps = 10000;
    thread_local int depth = 0, steps = 0;
    if (depth == 0) steps = 0;
    if (depth >= deepest || steps >= mostSteps) {
        TellProblem(action.place, "this script calls itself without end");
        return false;
    }
    ++steps;
    ++depth;
    action.Execute();
    --depth;
    return true;
}

bool RunActions(const ActionList& actions, const Object& owner) {
    bool ran = false;
    for (const auto& action : actions)
        if (action->armed && owner.Holds(action->condition)) ran |= ExecuteWithinLimits(*action);
    return ran;
}

}

#include "game/ispy/objects/ActionList.h"

#include "game/ispy/Level.h"
#include "game/ispy/actions/ActionFactory.h"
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
}

bool RunActions(const ActionList& actions, const Object& owner) {
    bool ran = false;
    for (const auto& action : actions) {
        if (!action->armed || !owner.Holds(action->condition)) continue;
        action->Execute();
        ran = true;
    }
    return ran;
}

}

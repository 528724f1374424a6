#include "game/search/tasks/TaskData.h"

#include "game/ispy/layers/Layer.h"
#include "game/ispy/objects/Object.h"

namespace ispy {

bool TaskData::IsThing(const Object& object) const { return object.isTaskObject && object.taskName == name; }

bool TaskData::HasTaken(const Object& object) const { return object.found && IsThing(object); }

std::string TaskData::GetCountedName() const {
    return remaining > 1 ? GetName() + " : " + std::to_string(remaining) : GetName();
}

Lumo::Ref<Lumo::Image> TaskData::GetPicture() const {
    if (objects.empty()) return nullptr;
    const Object& next = *objects.front();
    return next.contour || !next.CurrentStateLayer() ? next.contour : next.CurrentStateLayer()->GetImage();
}

}

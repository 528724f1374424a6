#include "game/ispy/closeups/SubLocationBase.h"

#include "game/ispy/SceneHost.h"
#include "game/ispy/SceneServices.h"
#include "game/ispy/closeups/SublocationBlurFader.h"

namespace ispy {

SubLocationBase::SubLocationBase(const std::string& id, Object* gate, const XmlNode& node)
    : gate(gate),
      goalText(node.GetChild("Goal").GetString("id")),
      id(id),
      modal(node.GetBool("modal")),
      fader(std::make_unique<SublocationBlurFader>()) {
    if (!goalText.empty()) goalText = SceneServices::Current()->GetText(goalText);
}

void SubLocationBase::Show(SceneHost& host, bool) { host.ShowClue(id); }

}

#include "game/ispy/closeups/SubLocationBase.h"

#include "game/ispy/SceneHost.h"
#include "game/ispy/closeups/SublocationBlurFader.h"
#include "game/shell/BaseApp.h"

namespace ispy {

SubLocationBase::SubLocationBase(const std::string& id, Object* gate, const XmlNode& node)
    : gate(gate),
      goalText(node.GetChild("Goal").GetString("id")),
      id(id),
      modal(node.GetBool("modal")),
      fader(std::make_unique<SublocationBlurFader>()) {
    if (!goalText.empty()) goalText = gBaseApp->TextTable->Get(goalText);
}

void SubLocationBase::Show(SceneHost& host, bool) { host.ShowClue(id); }

}

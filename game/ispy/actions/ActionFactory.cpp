#include "game/ispy/actions/ActionFactory.h"

#include "game/ispy/Keyword.h"
#include "game/ispy/actions/board/JournalAction.h"
#include "game/ispy/actions/board/TutorialDialogAction.h"
#include "game/ispy/actions/board/ZoomAction.h"
#include "game/ispy/actions/logic/ChangeFlagAction.h"
#include "game/ispy/actions/logic/FunctionAction.h"
#include "game/ispy/actions/logic/IgnoreAction.h"
#include "game/ispy/actions/logic/TimerAction.h"
#include "game/ispy/actions/logic/VariableAction.h"
#include "game/ispy/actions/looks/AnimationAction.h"
#include "game/ispy/actions/looks/LayerStateAction.h"
#include "game/ispy/actions/looks/ObjectStateAction.h"
#include "game/ispy/actions/looks/RemoveLayerAction.h"
#include "game/ispy/actions/looks/StartEffectAction.h"
#include "game/ispy/actions/looks/StopEffectsAction.h"
#include "game/ispy/actions/looks/SwitchLayerAction.h"
#include "game/ispy/actions/looks/ZOrderAction.h"
#include "game/ispy/actions/play/ActivateSpot.h"
#include "game/ispy/actions/play/CallAction.h"
#include "game/ispy/actions/play/CompleteTaskAction.h"
#include "game/ispy/actions/play/FindAction.h"
#include "game/ispy/actions/play/InventoryAction.h"
#include "game/ispy/actions/play/MessageAction.h"
#include "game/ispy/actions/play/SublocationAction.h"

namespace ispy {

std::unique_ptr<Action> ActionFactory::Create(const std::string& keyword, const XmlNode& where) {
    using Word = Keyword<Action>;
    static constexpr Word words[] = {
        Word::Of<ChangeFlagAction>("changeflag"),
        Word::Of<LayerStateAction>("layerstate"),
        Word::Of<ObjectStateAction>("objectstate"),
        Word::Of<SwitchLayerAction>("switchlayer"),
        Word::Of<CompleteTaskAction>("completetask"),
        Word::Of<StartEffectAction>("starteffect"),
        Word::Of<StopEffectsAction>("stopeffects"),
        Word::Of<FindAction>("findobject"),
        Word::Of<AnimationAction>("animation"),
        Word::Of<CallAction>("call"),
        Word::Of<SublocationAction>("sublocation"),
        Word::Of<TimerAction>("timer"),
        Word::Of<InventoryAction>("inventory"),
        Word::Of<RemoveLayerAction>("removelayer"),
        Word::Of<ZoomAction>("zoom"),
        Word::Of<ZOrderAction>("zorder"),
        Word::Of<MessageAction>("message"),
        Word::Of<ActivateSpot>("activatespot"),
        Word::Of<TutorialDialogAction>("tutorialdialog"),
        Word::Of<JournalAction>("journal"),
        Word::Of<FunctionAction>("function"),
        Word::Of<Action>("sound"),
        Word::Of<VariableAction>("variable"),
        Word::Of<IgnoreAction>("ignore"),
    };
    return Word::Create(words, keyword, "action", where);
}

}

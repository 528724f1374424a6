#include "game/minigames/match3/duel/CoinRemover.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/ScaleEffector.h"
#include "game/minigames/grid/GridReaders.h"

namespace GameMatch3 {

CoinRemover::CoinRemover(const XmlNode& node, Match3Handler& handler)
    : Match3Remover(handler, ReadAnimTime(node)),
      destination(ReadXmlFloatPair(node, "x", "y")),
      coinType(node.GetString("type")) {}

Lumo::Ref<graphic::Graphic> CoinRemover::CreateFlight(const Match3Element& element) const {
    using namespace graphic;
    if (element.type != coinType) return nullptr;
    const float time = 3 * duration;
    const FloatPoint from = element.GetPosition();
    const Lumo::Ref<Graphic> coin = new SharedImageGraphic(element.GetImage());
    coin->AddEffector(
        new MoveEffector({0, time}, from.x, from.y, destination.x, destination.y, new modifiers::FullArc));
    coin->AddEffector(new AlphaEffector({0, 0.8f * time}, 255, 200));
    coin->AddEffector(new AlphaEffector({0.8f * time, time}, 200, 0));
    coin->AddEffector(new ScaleEffector({0, 0.4f * time}, 1, 1.4f));
    coin->AddEffector(new ScaleEffector({0.4f * time, time}, 1.4f, 0.7f));
    return coin;
}

}

#pragma once
#include "game/minigames/match3/motion/Match3Remover.h"

namespace GameMatch3 {

// The duel's remover: a copy of each matched coin flies to the mover's purse.
class CoinRemover : public Match3Remover {
public:
    CoinRemover(const XmlNode& node, Match3Handler& handler);

    FloatPoint destination;

private:
    Lumo::Ref<graphic::Graphic> CreateFlight(const Match3Element& element) const override;

    std::string coinType;
};

}

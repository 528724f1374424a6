#pragma once
#include "game/minigames/match3/elements/Match3Element.h"
#include "game/minigames/match3/keys/KeyPieces.h"
#include "game/minigames/match3/keys/RandomCoeff.h"

namespace GameMatch3 {

// Gives a new element a key piece at random. Level files set two of these; today's boards place their pieces
// themselves.
class NewKeyPieceInFalling {
public:
    NewKeyPieceInFalling(const XmlNode& node, KeyPieces& pieces) : chance{node.GetFloat("coeff")}, pieces(pieces) {}

    void AddTo(Match3Element* element) {
        if (element && !element->GetKeyPiece() && chance.Test()) pieces.PutNextOn(*element);
    }

private:
    im::RandomCoeff chance;
    KeyPieces& pieces;
};

}

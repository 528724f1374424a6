#include "game/minigames/match3/keys/KeyPieces.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/minigames/match3/elements/Match3Element.h"

namespace GameMatch3 {

KeyPieces::KeyPieces(const XmlNode& node)
    : maxAtATime(node.GetInt("max_at_a_time")),
      onElementParticles(node.GetChild("KeyPieceOnElementParticles").GetString("path")),
      flyParticles(node.GetChild("KeyPieceFlyParticles").GetString("path")) {
    const KeyPiece::Look look{MakeImageGraphic(node.GetString("shadow_path")),
                              ReadFloatCoordinate(node, "appear_scale"), ReadFloatCoordinate(node, "scale")};
    for (XmlNode piece = node.GetChild("piece"); piece.IsValid(); piece.Next())
        all.push_back(std::make_unique<KeyPiece>(piece, look));
}

std::vector<KeyPiece*> KeyPieces::ListIn(KeyPiece::State state) const {
    std::vector<KeyPiece*> some;
    for (const auto& piece : all)
        if (piece->GetState() == state) some.push_back(piece.get());
    return some;
}

KeyPiece* KeyPieces::TakeNext() const {
    const std::vector<KeyPiece*> pool = ListIn(KeyPiece::State::InPool);
    if (pool.empty() || int(ListIn(KeyPiece::State::Placed).size()) >= maxAtATime) return nullptr;
    return pool[size_t(RandomBelow(int(pool.size())))];
}

void KeyPieces::PutNextOn(Match3Element& element) {
    KeyPiece* piece = TakeNext();
    if (!piece) return;
    element.SetKeyPiece(piece);
    piece->SetParticles(onElementParticles.Clone());
    piece->Spawn();
}

void KeyPieces::Collect(KeyPiece& piece) {
    piece.Fly(RandomBelow(2) == 0 ? 50 : 750);
    piece.SetParticles(flyParticles.Clone());
    collected.push_back(&piece);
}

bool KeyPieces::AllSettled() const { return std::ranges::all_of(all, &KeyPiece::IsSettled); }

bool KeyPieces::AnyFlying() const { return !std::ranges::all_of(collected, &KeyPiece::IsSettled); }

void KeyPieces::Update(float seconds) {
    for (KeyPiece* piece : collected) piece->Update(seconds);
}

void KeyPieces::Draw(Lumo::Graphics& graphics) const {
    for (KeyPiece* piece : collected) piece->Draw(graphics);
}

}

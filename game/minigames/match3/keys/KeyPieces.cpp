#include "game/minigames/match3/keys/KeyPieces.h"

#include <algorithm>

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/minigames/match3/elements/Match3Element.h"

namespace GameMatch3 {

static std::unique_ptr<ParticlesWrapper> LoadModel(const XmlNode& node) {
    return node.IsValid() ? CreateParticlesFromXml(node, "path") : nullptr;
}

KeyPieces::KeyPieces(const XmlNode& node)
    : maxAtATime(node.GetInt("max_at_a_time")),
      onElementParticles(LoadModel(node.GetChild("KeyPieceOnElementParticles"))),
      flyParticles(LoadModel(node.GetChild("KeyPieceFlyParticles"))) {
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
    if (onElementParticles) piece->SetParticles(onElementParticles->Clone());
    piece->Spawn();
}

void KeyPieces::Collect(KeyPiece& piece) {
    piece.Fly(RandomBelow(2) == 0 ? 50 : 750);
    if (flyParticles) piece.SetParticles(flyParticles->Clone());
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

#pragma once
#include <vector>

#include "game/minigames/match3/keys/KeyPiece.h"

namespace GameMatch3 {

class Match3Element;

// All key pieces of a level, of which only a given number are in play at a time.
class KeyPieces {
public:
    explicit KeyPieces(const XmlNode& node);

    void PutNextOn(Match3Element& element);  // if there is one, and room for it
    void Collect(KeyPiece& piece);           // it flies to its place

    int GetCount() const { return int(all.size()); }
    int CountCollected() const { return int(collected.size()); }
    bool AllCollected() const { return CountCollected() == GetCount(); }
    bool CanEnterPlay() const { return maxAtATime > 0; }
    bool AllSettled() const;
    bool AnyFlying() const;

    // The collected ones; the others are stepped and drawn by their elements.
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    std::vector<KeyPiece*> ListIn(KeyPiece::State state) const;
    KeyPiece* TakeNext() const;

    int maxAtATime;
    std::unique_ptr<ParticlesWrapper> onElementParticles, flyParticles;  // models; may be null
    std::vector<std::unique_ptr<KeyPiece>> all;
    std::vector<KeyPiece*> collected;
};

}

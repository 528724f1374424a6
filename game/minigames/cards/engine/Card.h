#pragma once
#include <optional>
#include <vector>

#include "game/graphic/nodes/SharedImageGraphic.h"
#include "game/minigames/cards/engine/CardEffectList.h"
#include "game/minigames/cards/engine/CardTurnRoll.h"

namespace cards {

// A playing card of the divinations. It knows no rules; its board owns it, and piles only point to it.
class Card : public graphic::SharedImageGraphic {
public:
    enum Side { Back, Face };

    Card(int suit, int value, const Lumo::Ref<Lumo::Image>& faceImage = nullptr,
         const Lumo::Ref<Lumo::Image>& backImage = nullptr);  // face up
    Card(const Card& other);  // with the same side up, but without its place, motion and particles

    // Its side.
    void Lay(Side newSide);                         // at once
    void Turn(Side newSide);                        // in a roll
    bool IsFaceUp() const { return side == Face; }  // the old side counts until a roll has ended
    bool IsTurnDone() const { return !roll; }

    // Its place.
    void SetHome(FloatPoint point);  // and moves the card there
    FloatPoint GetHome() const { return home; }
    bool HitTest(int x, int y) const;
    bool IsAnimating() const { return !EffectorsFinished() || !IsTurnDone(); }

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;

    const int suit, value;
    CardEffectList effects;
    bool animated = false;  // stepped and drawn by AnimatedCards, not by its pile

private:
    const Lumo::Ref<Lumo::Image>& ImageOf(Side which) const { return which == Face ? faceImage : backImage; }

    Lumo::Ref<Lumo::Image> faceImage, backImage;
    Side side = Face;
    std::optional<CardTurnRoll> roll;
    FloatPoint home;  // its centre, where its pile last laid it
};

using CardList = std::vector<Card*>;

}

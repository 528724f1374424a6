#pragma once
#include "game/minigames/cards/engine/FlyingGroup.h"

namespace ispy {
class Layer;
class Level;
}

namespace cards {

class Solitaire;

// The holder that slides in for each card that is found, slides out with it, and with the fourth goes to its final
// place. Without a holder the cards fly to where it would be hidden.
class FlyingFinal {
public:
    // Over the table the holder is taken out of the scene, and moves twice as fast.
    enum class Plane { InScene, OverTable };

    FlyingFinal(Solitaire& game, Plane plane) : game(game), plane(plane) {}
    void Load(const XmlNode& element, ispy::Level& scene);

    void Fetch();  // the cards that the game offers
    void Step(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    bool IsHidden() const { return state == State::Hidden; }
    bool IsDone() const { return state == State::Done; }
    const CardList& GetCards() const { return flyingPile.cards; }

private:
    enum class State { Hidden, SlidingIn, Receiving, SlidingOut, Complete, Leaving, Done };

    void Advance();
    void Receive();
    void OnLanded();
    void Slide(FloatPoint step, State during);
    ispy::Layer* GetOwnHolder() const { return plane == Plane::OverTable ? holder : nullptr; }

    Solitaire& game;
    Plane plane;
    State state = State::Hidden;
    ispy::Layer* holder = nullptr;
    FlyingGroup flyingPile;
    FloatPoint showStep, leaveStep;
};

}

#pragma once
#include <memory>

#include "game/graphic/particles/TParticlesWrapperVector.h"
#include "game/minigames/cards/games/MahjongLayout.h"
#include "game/minigames/cards/games/Solitaire.h"

namespace cards {

// Piles that cover each other are taken down in pairs of equal value, with the help of cards from the deck. The last
// card of a goal pile counts as found. MahjongLayout has the rules.
class MahjongSolitaire : public Solitaire {
public:
    enum class State { Loaded, InAir, Dealing, DealOpen, Check, Play, PairGone, Final, Finished };

    explicit MahjongSolitaire(BaseBoard& owner);

    bool Load(const XmlNode& element, ispy::Level& scene, const CardList& deckCards) override;
    void Start() override;
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void MouseMove(int x, int y) override;
    void MouseDown(int x, int y) override;
    bool IsDecided() const override;
    bool IsFinished() const override { return state == State::Finished; }

    Group* NextSourcePile() override;
    void OnFinalComplete() override;

    State GetState() const { return state; }
    const Group* GetSelectedPile() const { return selectedPile; }

    MahjongLayout layout;

private:
    void Advance(float seconds);
    void StartDealing();
    void DealNextPile(float seconds);
    void UnlockTops();
    void StartDealingOpen();
    void DealNextOpenPile();
    void Check();
    void AwaitFinal();
    Group* PileAt(int x, int y);
    void Select(Group* pile);
    void ClickPile(Group& pile);
    void Dispose(Card& card);
    void ClickDeckPlace();
    void Reshuffle();

    State state = State::Loaded;
    MahjongLayout::Pile* lastDealtPile = nullptr;
    size_t openDealIndex = 0;
    bool reshufflePending = false;
    Group* selectedPile = nullptr;
    Group* hoverPile = nullptr;

    FloatPoint disposePoint;
    std::unique_ptr<ParticlesWrapper> removeParticles;
    ParticlesWrapperVector removeEffects;
};

}

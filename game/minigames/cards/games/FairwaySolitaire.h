#pragma once
#include <deque>
#include <vector>

#include "game/minigames/cards/games/Solitaire.h"
#include "game/minigames/cards/games/WrongMessage.h"

namespace cards {

// A pile's top card may go onto the waste when it is one higher or lower than the card there; the deck's always may.
// The last card of a pile counts as found.
class FairwaySolitaire : public Solitaire {
public:
    enum class State { Loaded, Intro, Dealing, WaitStart, Play, Moving, Recycling, LastCard, Final, Finished };

    explicit FairwaySolitaire(BaseBoard& owner);

    bool Load(const XmlNode& element, ispy::Level& scene, const CardList& deckCards) override;
    void Start() override;
    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;
    void MouseMove(int x, int y) override;
    void MouseDown(int x, int y) override;
    bool IsDecided() const override { return final.GetCards().size() + (lastCardPile ? 1 : 0) == cFinalCards; }
    bool IsFinished() const override { return state == State::Finished; }

    Group* NextSourcePile() override { return std::exchange(lastCardPile, nullptr); }
    void OnFinalComplete() override;

    // The rules.
    static bool AreAdjacent(int value, int other);
    static bool CanPlay(const Group& pile, const Group& waste);

    State GetState() const { return state; }

    Group waste;
    std::deque<Group> tablePiles;

private:
    void LoadWrongText(const XmlNode& element);
    void Advance(float seconds);
    void DealNextPile(float seconds);
    void AwaitFinal();
    void ResumePlay();
    void UpdateHighlights(float seconds);
    void ShowHints();
    void RemoveHints();
    bool TakesClicks() const { return state == State::Play || state == State::Moving; }
    void SetMoveTarget(Group* pile);
    void PlayCard(Group& pile);
    void RefuseClick(int x, int y);
    void Recycle();

    State state = State::Loaded;
    Group* lastDealtPile = nullptr;
    Group* moveTarget = nullptr;  // is under the pointer, and can be played
    Group* lastCardPile = nullptr;

    float hintTime = 10, hintCountdown = 0;
    float hoverDelayTime = 0, hoverDelay = -1;  // below 0: no highlight is due
    std::vector<Group*> hintedPiles;

    Lumo::Ref<graphic::Graphic> wrongText;
    std::vector<Lumo::Ref<WrongMessage>> wrongMessages;
};

}

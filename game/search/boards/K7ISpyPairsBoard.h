#pragma once
#include <array>

#include "game/boards/FourStateButton.h"
#include "game/boards/talk/SkipOffer.h"
#include "game/graphic/particles/HighlightParticles.h"
#include "game/search/boards/K7ISpyBoard.h"

class K7PairsInterface;

// A search for pairs. An "interactive" tutorial continues after its last text: its first two spots stay framed, and
// nothing else can be taken until the player has found that pair, or skips it.
class K7ISpyPairsBoard : public K7ISpyBoard {
public:
    K7ISpyPairsBoard(BaseApp& app, const std::string& storyFile);

    void StartPlay() override;
    void OnTutorialShown() override;
    void OnTutorialFinished() override;

    void UpdatePartial(float steps) override;
    void DrawGame(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;

    enum class Step { Waiting, Explaining, Practising, Over };
    Step GetTutorialStep() const { return step; }

private:
    static constexpr int cSkipTutorialId = 401;

    K7PairsInterface& GetPairs() const;
    void OfferOwnSkip(bool own);
    void EndTutorial();

    Step step = Step::Over;
    std::array<HighlightParticles, 2> highlights;
    std::unique_ptr<FourStateButton> tutorialSkip;  // null without such a tutorial
    SkipOffer skipOffer{app, LockTutorialFrame};
};

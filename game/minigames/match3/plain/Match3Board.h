#pragma once
#include "game/boards/BaseBoard.h"
#include "game/boards/finish/ShowingPictures.h"
#include "game/boards/panels/InterfaceItems.h"
#include "game/boards/panels/InterfaceScore.h"
#include "game/boards/panels/InterfaceTimer.h"
#include "game/boards/panels/MinigameInterfaceHint.h"
#include "game/boards/panels/MinigamesButtons.h"
#include "game/minigames/match3/Match3Field.h"
#include "game/minigames/match3/keys/NewKeyPieceInFalling.h"

namespace GameMatch3 {

// Match three for key pieces: each rides on an element and is won when that is matched. The win leads through the score
// sheet and the end pictures to the closing talk.
class Match3Board : public BaseBoard, public Match3Handler, public ShowingPicturesHandler {
public:
    // Panels, tutorial and help come from the layout that all plain minigames share, unless the level has its own.
    Match3Board(BaseApp& app, const std::string& levelFile, const std::string& layoutFile);
    ~Match3Board() override;

    std::string GetSubtype() const override { return "Match3"; }
    void Update() override;
    using BaseBoard::MouseDown;
    void MouseDown(int x, int y, int clickCode) override;
    bool OnUseHint() override;  // shuffles
    void DrawGame(Lumo::Graphics& graphics) override;
    void DrawInterface(Lumo::Graphics& graphics) override;

    int GetComingPoints() const override;
    void AfterFinishEffect() override;
    void PlayEndSequence() override;

    const Match3Field& GetField() const { return field; }
    const InterfaceItems& GetItems() const { return items; }
    const ShowingPictures& GetEndPictures() const { return endPictures; }

protected:
    Match3Board(BaseApp& app, const std::string& levelFile, const std::string& layoutFile, XmlFile& level);

    // What the level is played for.
    virtual bool IsGoalReached() const { return keyPieces.AllCollected() && keyPieces.AllSettled(); }
    bool IsLastMoveMade() const override;
    virtual void PlaceKeyPieceInGrid();
    virtual void ShowCounts();
    void OnMatch(Match3Element& element) override;

    // What has been won so far. Speakers and end pictures cover it.
    virtual void DrawCollection(Lumo::Graphics& graphics) const { keyPieces.Draw(graphics); }
    bool IsCollectionOnTop() const { return !endPictures.IsShowing() && !IsTalking(); }

    KeyPieces keyPieces;
    Match3Field field;
    InterfaceItems items;

private:
    static constexpr int cPointsEach = 100;

    // One search for lines.
    struct Pass {
        FloatPoint centreSum;
        bool releasedKey = false;
    };

    bool CheckPlayable(XmlFile& level) const;
    void LoadScenery(XmlFile& level);
    void ClickOnGrid(Point point);
    int ResolveMatches();
    void UpdatePlay();
    void UpdateClues();
    bool IsStuck() const;  // without a move and without a shuffle
    void GiveFreeShuffle();
    void SetFlightSound(bool on);

    void OnSwapFinished() override;
    void OnFallingFinished() override { ResolveMatches(); }
    void OnRemovalFinished() override;
    void OnKeyPieceReleased(KeyPiece& piece) override;
    void OnShuffleFinished() override;
    void OnPicturesShown() override { BaseBoard::PlayEndSequence(); }

    NewKeyPieceInFalling newInFalling, newInGrid;
    InterfaceTimer timer;
    InterfaceScore score;
    MinigamesButtons buttons{app, *this};
    MinigameInterfaceHint& shuffleButton{SetMinigameHint("shuffle")};
    ShowingPictures endPictures;
    Lumo::Ref<graphic::Graphic> backgroundPicture, specialPicture, interfacePicture, stencil;
    ParticlesWrapperVector backgroundParticles;

    Pass pass;
    bool flightIsHeard = false;
    bool keyPieceWasPlaced = false, firstPartClueIsDue = true;
    int stepsToShuffleClue = 6000;  // 0: it will not come
};

}

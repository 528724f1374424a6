#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"
#include "game/shell/texts/Fonts.h"

// The running score of a minigame, placed by the "score" element of its owner's layout. It starts from the player's
// score at its first use, not when it is built: the level before may still be earning points then.
class InterfaceScore {
public:
    InterfaceScore(BaseApp& app, const std::string& layoutPath);

    int GetScore();
    void AddScore(int points, int x, int y);  // "+N" rises from that place
    void Update(float seconds);
    void FinishEffects();

    void Draw(Lumo::Graphics& graphics);       // the digits and their sparks; called by its owner
    void DrawGains(Lumo::Graphics& graphics);  // called by the board that got it from SetTopEffects

private:
    void SetScore(int points);
    void LetGainRise(int points, float x, float y);

    BaseApp& app;
    std::optional<int> score;
    Lumo::Ref<graphic::Graphic> text;
    FloatPoint center;
    Fonts::Entry gainStyle;
    std::vector<Lumo::Ref<graphic::Graphic>> flyingTexts;
    std::unique_ptr<ParticlesWrapper> gainModel, scoreModel;  // null if the game has none
    ParticlesWrapperVector gainParticles, scoreParticles;
};

#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"
#include "game/shell/texts/Fonts.h"

// The running score of a minigame, at the "score" of its owner's layout. It goes on from the player's score as that is
// when it is first used: the board is built while the level before it is still earning points.
class InterfaceScore {
public:
    InterfaceScore(BaseApp& app, const std::string& layoutPath);

    int GetScore();
    void AddScore(int points, int x, int y);  // "+N" rises from that place
    void Update(float seconds);
    void FinishEffects();

    void Draw(Lumo::Graphics& graphics);       // the digits and their sparks; by its owner
    void DrawGains(Lumo::Graphics& graphics);  // by the board that SetTopEffects gave it to

private:
    void SetScore(int points);
    void LetGainRise(int points, float x, float y);

    BaseApp& app;
    std::optional<int> score;
    Lumo::Ref<graphic::Graphic> text;
    FloatPoint center;
    Fonts::Entry gainStyle;
    std::vector<Lumo::Ref<graphic::Graphic>> flyingTexts;
    std::unique_ptr<ParticlesWrapper> gainModel, scoreModel;  // null without them
    ParticlesWrapperVector gainParticles, scoreParticles;
};

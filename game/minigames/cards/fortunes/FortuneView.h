#pragma once
#include <array>
#include <functional>
#include <vector>

#include "game/minigames/cards/StillPicture.h"
#include "game/minigames/cards/fortunes/EffectTemplates.h"
#include "game/minigames/cards/fortunes/Omens.h"
#include "game/minigames/cards/fortunes/TextBox.h"

// One place of the room from close by, where a single fortune is told: the words of welcome fade, the omens emerge from
// the dark and their meaning appears. The crystal keeps its meaning until it is touched.
class FortuneView {
public:
    static constexpr Rect cSphereRect{395, 110, 210, 185};

    FortuneView(BaseApp& app, XmlFile& level, const EffectTemplates& templates, std::function<void()> playMagic);

    void EnterPlace(FortunePlace entered);
    void Ask();
    void Click(int x, int y);
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    bool AreOmensEmerging() const;
    bool AwaitsTouch() const { return state == State::AwaitingTouch; }
    bool IsTold() const { return state == State::Told; }
    const Omens::Fortune& GetFortune() const { return fortune; }

    TextBox painting;    // what to do, then what has come up
    TextBox divination;  // what it means

private:
    enum class State { Welcoming, Asked, AwaitingTouch, Touched, Told };

    bool TakeTurn();  // false when the player asks too often
    void Reveal();
    void ShowMeaning();
    void TellCrystal();
    bool IsRevealed() const { return state > State::Asked; }
    void DrawOmens(Lumo::Graphics& graphics) const;
    void DrawTexts(Lumo::Graphics& graphics) const;
    void DrawDate(Lumo::Graphics& graphics) const;

    BaseApp& app;
    std::function<void()> playMagic;
    Omens omens;
    StillPicture back, circle, teller, starShadow;
    std::vector<StillPicture> headers;              // by place
    std::array<ParticlesWrapperVector, 3> effects;  // over the back, the circle and the teller
    ParticlesWrapper starParticles{"ps/ftroom/ftroom2_star_1.ps"}, sphereParticles{"ps/ftroom/ftroom2_shar.ps"};
    Rect resultRect;
    Lumo::Ref<Lumo::ImageFont> dateFont;

    FortunePlace place = FortunePlace::Stars;
    State state = State::Welcoming;
    Omens::Fortune fortune;
    bool showsOmens = false;
};

#pragma once
#include <deque>

#include "game/frame/buttons/Sparks.h"
#include "game/graphic/animation/NaturalCubicSpline.h"
#include "game/graphic/nodes/ParticleGraphic.h"
#include "game/search/charge/Liquid.h"

class Tarvik2App;

// Shows the charge that hints are paid from, and how the player gains and loses it.
class ManaFlask {
public:
    ManaFlask(Tarvik2App& app, const XmlNode& element);

    void GiveBonus(Point from);  // it counts when its sparks have reached the flask
    void ApplyPenalty();
    bool HasFlights() const { return !flights.empty(); }
    void PlayHintStart(Point button);

    void Update(float seconds);
    void Draw(const Lumo::Graphics& graphics);
    void DrawParticles(Lumo::Graphics& graphics) const;

private:
    struct Picture {
        Lumo::Ref<Lumo::Image> image;
        Point place;
    };

    void EmitFlyingMana(Point from);
    void UpdateHintStart(float seconds);

    Tarvik2App& app;
    Point corner;
    Liquid liquid;
    std::vector<Picture> glass;
    double clock = 0;  // a float would stand still after some days

    graphic::ParticleGraphic flyingModel;
    std::vector<im::NaturalCubicSpline> ways;
    float flightTime, emitInterval;
    double nextEmission = 0;
    std::vector<Lumo::Ref<graphic::ParticleGraphic>> flights;
    std::deque<double> bonusTimes;

    Sparks burst, trail;
    Point trailStart;
    float hintStartLeft = 0;
};

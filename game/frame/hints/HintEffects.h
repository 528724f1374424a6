#pragma once
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "game/graphic/animation/NaturalCubicSpline.h"

namespace graphic {
class MoveAlongSplineEffector;
class ParticleGraphic;
}

// A light that flies from the play frame to what a hint points at, and circles there; or two of them. Where the data
// allow no flight, none starts.
class HintEffects {
public:
    enum class Origin { HintButton, Flask, Sphere };

    explicit HintEffects(const XmlNode& element);
    HintEffects(const HintEffects& model);  // with nothing under way
    HintEffects& operator=(const HintEffects&) = delete;
    ~HintEffects();

    // Width and height are the circle's.
    void StartFlight(Point target, int circles, int width, int height);
    void StartSphereFlight();                                                    // only along the sphere's own path
    void StartParticleFlight(Point first, Point second, int width, int height);  // round the second, then the first
    void StartFlightTo(Point first, Point second, int width, int height);        // a light for each
    void Hurry(float pixels);  // the first light has at most this far left to go

    bool IsFlying() const { return lights[0].state == State::Flying; }  // the first light has not arrived
    bool IsRunning() const;                                             // any spark is left
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    im::NaturalCubicSpline BuildPath(Point target, int circles, int width, int height) const;
    Origin origin = Origin::HintButton;

private:
    enum class State { Idle, Flying, Fading };
    struct Light {
        Lumo::Ref<graphic::ParticleGraphic> graphic;
        Lumo::Ref<graphic::MoveAlongSplineEffector> move;
        State state = State::Idle;
    };

    void AddCircles(im::NaturalCubicSpline& path, Point target, int circles, int width, int height) const;
    void Launch(Light& light, const im::NaturalCubicSpline& path);

    im::NaturalCubicSpline buttonPath, flaskPath, spherePath, circlePath;
    std::string particlesFile;
    float speed;  // pixels a second
    Light lights[2];
};

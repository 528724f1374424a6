#include "game/frame/hints/HintEffects.h"

#include <algorithm>
#include <cmath>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/MoveAlongSplineEffector.h"
#include "game/graphic/nodes/ParticleGraphic.h"

static im::NaturalCubicSpline LoadFlightPath(const std::string& file) {
    im::NaturalCubicSpline path;
    if (!file.empty()) path.LoadFile(file);
    const auto isFar = [](Point point) { return std::hypot(point.x, point.y) > cCoordinateLimit; };
    if (std::ranges::none_of(path.GetPoints(), isFar)) return path;
    TellProblem(file, "a point is out of range");
    return {};
}

HintEffects::HintEffects(const XmlNode& element)
    : buttonPath(LoadFlightPath(element.GetString("qspotSplinePath"))),
      flaskPath(LoadFlightPath(element.GetString("kolbaSplinePath"))),
      spherePath(LoadFlightPath(element.GetString("sphereSplinePath"))),
      circlePath(LoadFlightPath(element.GetString("circleSplinePath"))),
      particlesFile(element.GetString("kolbaToObjParticles")),
      speed(element.GetFloat("manaOffsetPerSecond")) {}

HintEffects::HintEffects(const HintEffects& model)
    : origin(model.origin),
      buttonPath(model.buttonPath),
      flaskPath(model.flaskPath),
      spherePath(model.spherePath),
      circlePath(model.circlePath),
      particlesFile(model.particlesFile),
      speed(model.speed) {}

HintEffects::~HintEffects() = default;

im::NaturalCubicSpline HintEffects::BuildPath(Point target, int circles, int width, int height) const {
    im::NaturalCubicSpline path = origin == Origin::Flask    ? flaskPath
                                  : origin == Origin::Sphere ? spherePath
                                                             : buttonPath;
    if (path.GetPointCount() == 0) return path;
    const Point last = path.GetPoints().back();
    if (std::hypot(target.x - last.x, target.y - last.y) > 300) {  // else the curve would swing far out
        for (float share : {0.33f, 0.66f}) {
            const FloatPoint between = LerpPoint(last, target, share);
            path.AddPoint({int(between.x), int(between.y)}, false);
        }
    }
    AddCircles(path, target, circles, width, height);
    return path;
}

void HintEffects::AddCircles(im::NaturalCubicSpline& path, Point target, int circles, int width, int height) const {
    const Rect bounds = circlePath.GetBounds();
    if (circles <= 0 || bounds.IsEmpty() || width <= 0 || height <= 0) return path.AddPoint(target);
    im::NaturalCubicSpline circle = circlePath;
    circle.Move(target.x - circle.GetPoint(0).x, target.y - circle.GetPoint(0).y, false);
    circle.Scale(float(target.x), float(target.y), float(width) / float(bounds.width),
                 float(height) / float(bounds.height), false);
    for (int i = 0; i < circles; ++i) path.AddPoints(circle.GetPoints());
}

void HintEffects::Launch(Light& light, const im::NaturalCubicSpline& path) {
    if (speed < 1 || path.GetLength() <= 0) return;
    if (!light.graphic) light.graphic = new graphic::ParticleGraphic(particlesFile);
    light.move = new graphic::MoveAlongSplineEffector(speed, path, 0, path.GetLength());
    light.graphic->SetEffector(light.move);
    light.graphic->particles->Resume();
    light.state = State::Flying;
}

void HintEffects::StartFlight(Point target, int circles, int width, int height) {
    Launch(lights[0], BuildPath(target, circles, width, height));
}

void HintEffects::StartSphereFlight() { Launch(lights[0], spherePath); }

void HintEffects::StartParticleFlight(Point first, Point second, int width, int height) {
    im::NaturalCubicSpline path = BuildPath(second, 1, width, height);
    if (path.GetPointCount() == 0) return;
    path.AddPoint(first, false);
    AddCircles(path, first, 1, width, height);
    Launch(lights[0], path);
}

void HintEffects::StartFlightTo(Point first, Point second, int width, int height) {
    Launch(lights[0], BuildPath(second, 2, width, height));
    Launch(lights[1], BuildPath(first, 2, width, height));
}

void HintEffects::Hurry(float pixels) {
    if (IsFlying()) lights[0].move->LimitWayAhead(pixels);
}

bool HintEffects::IsRunning() const { return lights[0].state != State::Idle || lights[1].state != State::Idle; }

void HintEffects::Update(float seconds) {
    for (Light& light : lights) {
        if (light.state == State::Idle) continue;
        light.graphic->Update(seconds);
        ParticlesWrapper& particles = *light.graphic->particles;
        if (light.state == State::Fading) {
            if (particles.IsFinished()) light.state = State::Idle;
        } else if (light.graphic->EffectorsFinished()) {
            particles.Stop();
            light.state = State::Fading;
        }
    }
}

void HintEffects::Draw(Lumo::Graphics& graphics) const {
    for (const Light& light : lights)
        if (light.state != State::Idle) light.graphic->Draw(graphics);
}

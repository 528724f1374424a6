#include "game/search/charge/ManaFlask.h"

#include "game/boards/InterfaceGraphics.h"
#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/MoveAlongSplineEffector.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/search/charge/Charge.h"
#include "game/shell/Tarvik2App.h"

constexpr float cHintStartTime = 2, cTrailTime = 1.2f;

ManaFlask::ManaFlask(Tarvik2App& app, const XmlNode& element)
    : app(app),
      corner(ReadXmlIntPair(element, "x", "y")),
      liquid(element),
      flyingModel(element.GetChild("FlyingMana").GetString("path")) {
    for (const char* name : {"Kolba", "Screws"})
        if (const auto image = LoadAppImageDefault(element.GetChild(name).GetString("path")))
            glass.push_back({image, ReadXmlIntPair(element.GetChild(name), "x", "y")});

    const XmlNode flying = element.GetChild("FlyingMana");
    flightTime = std::clamp(flying.GetFloat("time"), 0.0f, 10.0f);
    emitInterval = flying.GetFloat("threshold");
    for (XmlNode way = flying.GetChild("Spline"); way.IsValid(); way.Next())
        ways.emplace_back().LoadFile(way.GetString("path"));

    const XmlNode start = element.GetChild("StartHint");
    const Rect inside = liquid.GetRect();
    burst.Load(start, {corner.x + inside.x + inside.width / 2, corner.y + inside.y + ReadCoordinate(start, "y")});
    if (start.HasAttribute("path2")) trail.Load(start.GetString("path2"), cHintStartTime, {});
}

void ManaFlask::GiveBonus(Point from) {
    app.Sounds->Play("magic_add");
    bonusTimes.push_back(clock + flightTime);
    if (clock >= nextEmission && !ways.empty()) EmitFlyingMana(from);
}

void ManaFlask::EmitFlyingMana(Point from) {
    nextEmission = clock + emitInterval;
    im::NaturalCubicSpline way = ways[size_t(RandomBelow(int(ways.size())))];
    way.AddPoint(from, true, false);
    flights.emplace_back(new graphic::ParticleGraphic(flyingModel))
        ->AddEffector(new graphic::MoveAlongSplineEffector({0, flightTime}, way, 0, -1));
}

void ManaFlask::ApplyPenalty() {
    app.Sounds->Play("magic_dec");
    Charge(app).PenaliseClicks();
}

void ManaFlask::PlayHintStart(Point button) {
    burst.Restart();
    trail.MoveTo({-100, -100});
    trail.Restart();
    trailStart = button;
    hintStartLeft = cHintStartTime;
}

void ManaFlask::Update(float seconds) {
    clock += seconds;
    for (; !bonusTimes.empty() && bonusTimes.front() <= clock; bonusTimes.pop_front()) Charge(app).RewardFind();
    liquid.Update(seconds, std::clamp(app.Mana / app.ManaMax, 0.0f, 1.0f));
    UpdateHintStart(seconds);
    for (const auto& flight : flights) {
        flight->Update(seconds);
        if (flight->EffectorsFinished()) flight->particles->Stop();
    }
    std::erase_if(flights, [](const auto& flight) { return flight->particles->IsFinished(); });
}

void ManaFlask::UpdateHintStart(float seconds) {
    if (hintStartLeft > 0 && (hintStartLeft -= seconds) < cTrailTime) {
        burst.Stop();
        const FloatPoint place = LerpPoint(Point(), trailStart, hintStartLeft / cTrailTime);
        trail.MoveTo({int(place.x), int(place.y)});
    }
    burst.Update(seconds);
    trail.Update(seconds);
}

void ManaFlask::Draw(const Lumo::Graphics& graphics) {
    InterfaceGraphics tinted(graphics, app.GlobalTint);
    tinted.SetColor(Color::White);
    tinted.Translate(corner.x, corner.y);
    liquid.Draw(tinted);
    for (const auto& [image, place] : glass) tinted.DrawImage(image.Get(), place.x, place.y);
}

void ManaFlask::DrawParticles(Lumo::Graphics& graphics) const {
    burst.Draw(graphics);
    trail.Draw(graphics);
    for (const auto& flight : flights) flight->Draw(graphics);
}

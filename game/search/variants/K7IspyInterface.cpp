#include "game/search/variants/K7IspyInterface.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/nodes/ImageGraphic.h"
#include "game/graphic/text/NonScaledText.h"
#include "game/ispy/Level.h"
#include "game/shell/BaseApp.h"

static std::vector<Point> ReadWay(const XmlNode& element) {
    im::NaturalCubicSpline spline;
    if (element.HasAttribute("path")) spline.LoadFile(element.GetString("path"));
    return spline.GetPoints();
}

void K7IspyInterface::Load(XmlFile& interfaceFile) {
    Interface::Load(interfaceFile);
    LoadFlights(interfaceFile);
    LoadBanner(interfaceFile.GetChild("HintMode"));
}

void K7IspyInterface::LoadFlights(XmlFile& interfaceFile) {
    const XmlNode effect = interfaceFile.GetChild("FindEffect");
    if (effect.HasAttribute("particles")) foundLook.trail = CreateParticlesFromXml(effect, "particles");
    foundLook.trailDelay = effect.GetFloat("particle_delay");
    foundLook.flySize = effect.GetFloat("fly_size");
    for (XmlNode way = effect.GetChild("Spline"); way.IsValid(); way.Next()) {
        const int area = way.GetInt("area");
        if (area >= 1 && area <= int(areas.size()))
            areas[size_t(area - 1)] = {ReadWay(way), std::clamp(way.GetFloat("time"), 0.1f, 10.0f)};
        else TellProblem(way, "the area must be one of 1 to 9");
    }
    tail = ReadWay(interfaceFile.GetChild("Kolba").GetChild("FlyingMana").GetChild("Spline"));
}

void K7IspyInterface::LoadBanner(const XmlNode& element) {
    if (!element.IsValid()) return;
    const XmlNode back = element.GetChild("Bg"), words = element.GetChild("Text");
    const auto picture = MakeImageGraphic(back.GetString("path"));
    picture->SetTopLeft(ReadFloatCoordinate(back, "x"), ReadFloatCoordinate(back, "y"));
    const auto text =
        Lumo::MakeRef<graphic::NonScaledText>(app.LoadCachedFont(element.GetChild("Font").GetString("path")));
    text->SetText(ReadLocalizedAttribute(*app.TextTable, words, "text"));
    text->SetColor(ReadColorAttribute(words, "color"));
    text->SetCenter(picture->center.x, picture->center.y);
    banner = {picture, text};
    pulseAlpha = std::clamp(element.GetChild("PulseEffect").GetFloat("alpha"), 0.0f, 255.0f);
    pulseTime = element.GetChild("PulseEffect").GetFloat("time");
}

Point K7IspyInterface::GetPointer() const { return {app.widgetManager->lastMouseX, app.widgetManager->lastMouseY}; }

void K7IspyInterface::SetHintMode(bool on) {
    if (on == std::exchange(hintMode, on)) return;
    for (const auto& piece : banner) piece->ClearEffectors();
}

// Flights.

std::unique_ptr<ispy::FoundData> K7IspyInterface::CreateFoundData(ispy::Object& object) {
    if (hasOwnFindEffect) return Interface::CreateFoundData(object);
    if (object.noRemove) return std::make_unique<ispy::FoundData>(object);
    return std::make_unique<K7FoundEffect>(object, foundLook, PlanFlight(object), leftovers);
}

K7FoundEffect::Flight K7IspyInterface::PlanFlight(ispy::Object& object) const {
    const FloatPoint from = object.level->LevelToScreen(object.CurrentStateLayer()->graphic->GetMiddle()),
                     to = GetFoundTarget(object);
    const Point start{TruncateToInt(from.x), TruncateToInt(from.y)}, target{int(to.x), int(to.y)};
    const bool isOnScreen = Rect(0, 0, app.width, app.height).Contains(start.x, start.y);
    FlightArea area = isOnScreen ? areas[size_t(start.y * 3 / app.height * 3 + start.x * 3 / app.width)] : FlightArea();
    if (area.way.empty())
        area.way = {{(start.x + target.x) / 2, (start.y + target.y) / 2}};  // a curve needs three points
    im::NaturalCubicSpline path;
    for (const std::vector<Point>& points : {{start}, area.way, {target}, tail}) path.AddPoints(points, false);
    path.Rebuild();
    return {path, path.GetLengthOfSegments(int(area.way.size()) + 1), area.seconds};
}

// Time and drawing.

void K7IspyInterface::Update(float seconds) {
    Interface::Update(seconds);
    UpdateAlways(seconds);
    if (!hintMode) return;
    for (const auto& piece : banner) {
        if (piece->EffectorsFinished()) {
            piece->AddEffector(new graphic::AlphaEffector({pulseTime / 2, pulseTime}, pulseAlpha, 255));
            piece->AddEffector(new graphic::AlphaEffector({0, pulseTime / 2}, 255, pulseTime > 0 ? pulseAlpha : 255));
        }
        piece->Update(seconds);
    }
}

void K7IspyInterface::UpdateAlways(float seconds) {
    leftovers.Update(seconds);
    leftovers.RemoveFinished();
}

void K7IspyInterface::DrawFound(Lumo::Graphics& graphics) {
    Interface::DrawFound(graphics);
    for (const auto& piece : banner)
        if (hintMode) piece->Draw(graphics);
    leftovers.Draw(graphics);
}

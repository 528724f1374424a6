#include "game/boards/panels/InterfaceScore.h"

#include <algorithm>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/panels/ScoreSheet.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/MoveEffector.h"
#include "game/graphic/effectors/Swell.h"
#include "game/graphic/text/ScaledImageText.h"
#include "game/shell/BaseApp.h"

static Fonts::Entry ReadScoreStyle(BaseApp& app, const XmlNode& element) {
    if (!element.IsValid()) return app.FontTable->Get(Fonts::Numbers);
    return {app.LoadCachedFont(element.GetString("font")), ReadColorAttribute(element, "color")};
}

static Lumo::Ref<graphic::Graphic> MakeScoreText(const Fonts::Entry& style) {
    const Lumo::Ref<graphic::Graphic> text = new graphic::ScaledImageText(style.font);
    text->SetColor(style.color);
    return text;
}

InterfaceScore::InterfaceScore(BaseApp& app, const std::string& layoutPath) : app(app) {
    XmlFile look("interface/interface_score.xml"), layout(layoutPath);
    text = MakeScoreText(ReadScoreStyle(app, look.GetChild("Interface")));
    center = ReadXmlFloatPair(layout.GetChild("score"), "x", "y");
    gainStyle = ReadScoreStyle(app, look.GetChild("InGame"));
    if (look.HasChild("InGameParticles")) gainModel = LoadAutoStopParticles(look.GetChild("InGameParticles"));
    if (look.HasChild("Particles")) scoreModel = LoadAutoStopParticles(look.GetChild("Particles"));
}

int InterfaceScore::GetScore() {
    if (!score) SetScore(app.Profiles->GetCurrent().score);
    return *score;
}

void InterfaceScore::SetScore(int points) {
    score = points;
    text->SetText(StrFormat("%.7d", points));
    text->SetCenter(center.x, center.y);
}

void InterfaceScore::AddScore(int points, int x, int y) {
    SetScore(LimitScore(int64_t(GetScore()) + points));
    text->SetEffector(graphic::Swell({0, 0.3f}, 2, 1));
    text->AddEffector(graphic::Swell({0.3f, 0.6f}, 1, 1.5f));
    text->AddEffector(graphic::Swell({0.6f, 0.9f}, 1.5f, 1));
    LetGainRise(points, float(x), float(y));
    if (gainModel) gainParticles.AddCopy(*gainModel, float(x), float(y));
    if (scoreModel) scoreParticles.AddCopy(*scoreModel, center.x, center.y);
}

void InterfaceScore::LetGainRise(int points, float x, float y) {
    constexpr float rise = 70, highest = 30;
    const Lumo::Ref<graphic::Graphic> gain = MakeScoreText(gainStyle);
    gain->SetText(StrFormat("+%d", points));
    gain->AddEffector(new graphic::AlphaEffector({1, 2}, 255, 0));
    gain->AddEffector(
        new graphic::MoveEffector({0, 2}, x, y, x, std::max(y - rise, highest), new graphic::modifiers::SinExpand));
    flyingTexts.push_back(gain);
}

void InterfaceScore::Update(float seconds) {
    std::erase_if(flyingTexts, [](const auto& gain) { return gain->EffectorsFinished(); });
    BaseApp::UpdateGraphicsEffectors(flyingTexts, seconds);
    text->UpdateEffectors(seconds);
    for (ParticlesWrapperVector* particles : {&gainParticles, &scoreParticles}) {
        particles->RemoveFinished();
        particles->Update(seconds);
    }
}

void InterfaceScore::FinishEffects() {
    text->FinishEffectors();
    flyingTexts.clear();
    gainParticles.Clear();
    scoreParticles.Clear();
}

void InterfaceScore::Draw(Lumo::Graphics& graphics) {
    GetScore();
    text->Draw(graphics);
    scoreParticles.Draw(graphics);
}

void InterfaceScore::DrawGains(Lumo::Graphics& graphics) {
    gainParticles.Draw(graphics);
    for (const auto& gain : flyingTexts) gain->Draw(graphics);
}

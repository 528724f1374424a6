#include "game/menus/movies/Subtitles.h"

#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/shell/BaseApp.h"

void Subtitles::ReadStyle(BaseApp& app, const XmlNode& font) {
    if (font.HasAttribute("path")) node->font = app.LoadCachedFont(font.GetString("path"));
    if (font.HasAttribute("color")) node->SetColor(ReadColorAttribute(font, "color"));
    if (font.HasAttribute("time_appear")) appearTime = font.GetFloat("time_appear");
    if (font.HasAttribute("time_disappear")) disappearTime = font.GetFloat("time_disappear");

    const XmlNode rect = font.GetChild("rect");
    if (rect.HasAttribute("w")) node->maxWidth = std::max(ReadCoordinate(rect, "w"), 0);
    if (rect.HasAttribute("x")) corner = ReadXmlFloatPair(rect, "x", "y");
    if (rect.HasAttribute("align")) node->justification = rect.GetInt("align");
}

void Subtitles::ReadLines(BaseApp& app, const XmlNode& texts) {
    for (XmlNode text = texts.GetChild("Text"); text.IsValid(); text.Next())
        lines.push_back({app.TextTable->Get(text.GetString("text")), ReadStartEnd(text)});
}

std::optional<size_t> Subtitles::FindCurrent(float time) const {
    for (size_t i = 0; i < lines.size(); ++i)
        if (lines[i].window.start <= time && time < lines[i].window.end) return i;
    return {};
}

std::optional<size_t> Subtitles::FindNext(float time) const {
    for (size_t i = 0; i < lines.size(); ++i)
        if (time < lines[i].window.start) return i;
    return {};
}

void Subtitles::SetText(const std::string& text) {
    node->ClearEffectors();
    node->SetText(text);
    node->SetTopLeft(corner.x, corner.y);
}

void Subtitles::ShowAt(float time) {
    const auto current = FindCurrent(time);
    if (!current) return;
    Line& line = lines[*current];
    if (!std::exchange(line.shown, true)) {
        SetText(line.text);
        node->AddEffector(new graphic::AlphaEffector({0, appearTime}, 0, 255));
    }
    if (IsFading(line, time) && !std::exchange(line.fading, true))
        node->AddEffector(new graphic::AlphaEffector({0, disappearTime}, 255, 0));
}

std::optional<float> Subtitles::Jump(float time) {
    const auto current = FindCurrent(time), next = FindNext(time);
    if (current) {
        lines[*current].shown = lines[*current].fading = true;
        Clear();
    }
    if (next) return lines[*next].window.start;
    return current ? std::optional(lines[*current].window.end) : std::nullopt;
}

bool Subtitles::AreOver(float time) const {
    const auto current = FindCurrent(time);
    return !FindNext(time) && (!current || IsFading(lines[*current], time));
}

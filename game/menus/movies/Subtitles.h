#pragma once
#include <optional>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/text/ScaledMultilineImageTextFixedWidth.h"

class BaseApp;

// The lines under a film: each fades in at its time, once, and out again. Times are the film's, in seconds.
class Subtitles {
public:
    void ReadStyle(BaseApp& app, const XmlNode& font);  // what the element does not name stays as it is
    void ReadLines(BaseApp& app, const XmlNode& texts);

    void ShowAt(float time);
    void Update(float seconds) { node->Update(seconds); }
    void Draw(Lumo::Graphics& graphics) { node->Draw(graphics); }
    void Clear() { SetText(""); }

    // Cuts the present line off. Returns when the next line starts or, after the last, when the one cut off would have
    // ended; nothing without either.
    std::optional<float> Jump(float time);
    bool AreOver(float time) const;  // no line is to come, and the last one is fading or gone
    std::string GetShownText() const { return node->color.alpha > 0 ? node->GetText() : ""; }

private:
    struct Line {
        std::string text;
        graphic::TimeWindow window;
        bool shown = false, fading = false;
    };

    std::optional<size_t> FindCurrent(float time) const;
    std::optional<size_t> FindNext(float time) const;
    bool IsFading(const Line& line, float time) const { return line.window.end - disappearTime <= time; }
    void SetText(const std::string& text);

    std::vector<Line> lines;
    Lumo::Ref<graphic::ScaledMultilineImageTextFixedWidth> node =
        new graphic::ScaledMultilineImageTextFixedWidth(nullptr);
    FloatPoint corner;
    float appearTime = 0, disappearTime = 0;
};

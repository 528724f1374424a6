#include "game/frame/sphere/MessageQueue.h"

#include <cmath>
#include <numbers>

#include "game/frame/sphere/WandLayer.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

static int BaselineAround(int middle, const Lumo::Font& font) {
    return middle - font.GetHeight() / 2 + font.GetAscent();
}

static void WriteFrom(Lumo::Graphics& graphics, Lumo::Font& font, const std::string& text, int left, int middle) {
    graphics.SetFont(&font);
    graphics.DrawString(text, left, BaselineAround(middle, font));
}

static void WriteAround(Lumo::Graphics& graphics, Lumo::Font& font, const std::string& text, Point middle) {
    WriteFrom(graphics, font, text, middle.x - font.StringWidth(text) / 2, middle.y);
}

MessageQueue::MessageQueue(BaseApp& app, const XmlNode& element)
    : waits{element.GetFloat("wait_min"), element.GetFloat("wait_max")},
      time(element.GetFloat("time") > 0.01f ? element.GetFloat("time") : 1),
      glowColor(ReadColorAttribute(element, "glow_color")) {
    if (!element.IsValid()) return;
    font = app.GetCachedFont(element.GetString("font"));
    textFont = app.GetCachedFont(element.GetString("text_font"));
    if (element.HasAttribute("glow_font")) glowFont = app.GetCachedFont(element.GetString("glow_font"));
    place = {ReadCoordinate(element, "x"), BaselineAround(ReadCoordinate(element, "y"), *font)};
}

void MessageQueue::StartWait() {
    waiting = true;
    nextWait = RandomWithin(waits);
    timer = 0;
}

void MessageQueue::Silence() {
    silenced = true;
    if (messages.size() > 1) messages.resize(1);
}

void MessageQueue::PostCounts(bool fadeIn) {
    if (provider) Post(provider->GetLeftCountText(), provider->GetTotalCountText(), fadeIn);
}

void MessageQueue::Post(const std::string& left, const std::string& total, bool fadeIn) {
    if (!provider || left.empty() || silenced) return;
    if (messages.size() > 1) {
        if (messages.back().left == left) return;
        messages.resize(1);
    }
    messages.push_back({left, total});
    pulse = fadeIn;
    if (waiting) timer = 0;
    waiting = false;
}

void MessageQueue::Update(float seconds, bool mayPost) {
    if (!provider || !font || (waiting && !mayPost)) return;
    timer += seconds;
    if (waiting) {
        if (timer > nextWait) PostCounts(true);
        return;
    }
    if (timer <= (messages.size() > 1 ? time / 2 : time)) return;
    messages.pop_front();
    timer = 0;
    if (messages.empty()) StartWait();
}

int MessageQueue::GetAlpha() const {
    const float angle = FloatRange{0, time}.Progress(timer) * std::numbers::pi_v<float>;
    return int(255 * (pulse ? std::sin(angle) : std::cos(angle / 2)));
}

void MessageQueue::Draw(Lumo::Graphics& tinted, Point corner) const {
    if (!glowFont) return;
    const Point middle{corner.x + place.x, corner.y + place.y};
    if (!caption.empty()) {
        tinted.SetColor(glowColor);
        WriteAround(tinted, *glowFont, caption, middle);
    } else if (!waiting) {
        tinted.SetColor({glowColor.red, glowColor.green, glowColor.blue, GetAlpha()});
        DrawCounts(tinted, middle, messages.front());
    }
}

void MessageQueue::DrawCounts(Lumo::Graphics& tinted, Point middle, const Message& message) const {
    if (middleText.empty()) return WriteAround(tinted, *glowFont, message.left, middle);
    const int leftWidth = glowFont->StringWidth(message.left) + 5;
    const int middleWidth = textFont->StringWidth(middleText) + 10;
    const int start = middle.x - (leftWidth + middleWidth + glowFont->StringWidth(message.total)) / 2;
    WriteFrom(tinted, *glowFont, message.left, start, middle.y);
    WriteFrom(tinted, *textFont, middleText, start + leftWidth, middle.y);
    WriteFrom(tinted, *glowFont, message.total, start + leftWidth + middleWidth, middle.y);
}

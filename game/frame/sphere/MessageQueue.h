#pragma once
#include <deque>
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "game/frame/sphere/CountProvider.h"
#include "game/graphic/Numbers.h"

class BaseApp;

// The sphere's words: "3 of 12" for a moment, now and then or when asked; or a steady caption.
class MessageQueue {
public:
    MessageQueue(BaseApp& app, const XmlNode& element);

    void StartWait();
    void Post(const std::string& left, const std::string& total, bool fadeIn);
    void PostCounts(bool fadeIn);  // the provider's
    void Silence();                // for good; what is shown still fades
    bool IsSilenced() const { return silenced; }
    std::string GetShownCount() const { return waiting || messages.empty() ? "" : messages.front().left; }

    void Update(float seconds, bool mayPost);
    void Draw(Lumo::Graphics& tinted, Point corner) const;

    const CountProvider* provider = nullptr;
    std::string middleText;  // between the two counts; without it only the first is shown
    std::string caption;     // in place of all messages

private:
    struct Message {
        std::string left, total;
    };
    int GetAlpha() const;
    void DrawCounts(Lumo::Graphics& tinted, Point middle, const Message& message) const;

    FloatRange waits;
    float time;  // that one message stays
    Lumo::Ref<Lumo::Font> font, glowFont, textFont;
    Color glowColor;
    Point place;

    std::deque<Message> messages;
    bool waiting = true, pulse = false, silenced = false;
    float timer = 0, nextWait = 0;
};

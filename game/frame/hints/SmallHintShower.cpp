#include "game/frame/hints/SmallHintShower.h"

#include "game/graphic/Numbers.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/Colorized.h"
#include "game/shell/BaseApp.h"

namespace ispy {

constexpr float cSlideInTime = 0.3f;

template <class T> static T Unless(const T& absent, const T& value, const T& instead) {
    return value == absent ? instead : value;
}

SmallHintShower::SmallHintShower(BaseApp& app, const XmlNode& node)
    : app(app),
      font(app.LoadCachedFont(Unless<std::string>("", node.GetString("font"), "./fonts/welcome_Roman20Bold.txt"))),
      color(Unless(Color::Black, ReadColorAttribute(node, "color"), Color::White)),
      background(Unless(Color::Black, ReadColorAttribute(node, "bg_color"), Color(0, 0, 0, 160))),
      left(node.GetInt("w") == 0 ? 50 : ReadCoordinate(node, "x")),
      width(Unless(0, ReadCoordinate(node, "w"), app.width - 100)),
      topMargin(Unless(0, ReadCoordinate(node, "top"), 10)),
      bottomMargin(Unless(0, ReadCoordinate(node, "bottom"), 10)),
      sound(node.GetString("sound")),
      hideTime(node.GetFloat("time") == 0 ? 3.75f : node.GetFloat("hide_time")),
      showTime(Unless(0.0f, node.GetFloat("time"), 5.0f)) {}

void SmallHintShower::Show(const std::string& newText, const void* newOwner) {
    if (newText.empty()) return;
    if (newText != text) app.Sounds->Play(sound);
    age = text.empty() ? 0 : cSlideInTime;
    text = newText;
    owner = newOwner;
}

void SmallHintShower::HideFor(const void* someOwner) {
    if (someOwner != owner) return;
    owner = nullptr;
    age = std::max(age, hideTime);
}

void SmallHintShower::Update(float seconds) {
    age += seconds;
    if (age > showTime) Clear();
}

float SmallHintShower::GetShownShare() const {
    if (age < cSlideInTime) return age / cSlideInTime;
    return age < hideTime ? 1 : 1 - FloatRange{hideTime, showTime}.Progress(age);
}

void SmallHintShower::Draw(Lumo::Graphics& graphics) const {
    if (text.empty()) return;
    graphics.SetFont(font.Get());
    const float share = GetShownShare();
    const int height = topMargin + graphics.GetWordWrappedHeight(width, text) + bottomMargin;
    const int top = -int(float(height) * (1 - share));
    graphics.SetColor(background);
    graphics.FillRect(0, top, app.width, height);
    graphic::Colorized colorized(graphics,
                                 {color.red, color.green, color.blue, share < 1 ? int(share * 255) : color.alpha});
    graphics.WriteWordWrapped({left, top + topMargin, width, height}, text, -1, 0);
}

}

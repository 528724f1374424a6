#include "game/boards/CommonMenuWidget.h"

#include <algorithm>

#include "framework/app/basics/Helpers.h"
#include "game/boards/FourStateButton.h"
#include "game/boards/StepSeconds.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/ColorizeEffector.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

namespace {

constexpr Color cClear{0, 0, 0, 0}, cDimmed{0, 0, 0, 160};

}

CommonMenuWidget::CommonMenuWidget(BaseApp& app)
    : app(app),
      slideTime(app.WindowAnimationTime),
      dimLayer(new graphic::FillRectGraphic(0, 0, app.width, app.height)) {
    constexpr Point sides[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
    slideSide = sides[CRand() % 4];
    FadeDimLayer(cClear, cDimmed);
}

CommonMenuWidget::~CommonMenuWidget() = default;

void CommonMenuWidget::FadeDimLayer(const Color& from, const Color& to) {
    dimLayer->SetEffector(new graphic::ColorizeEffector({0, app.WindowAnimationTime}, from, to));
}

void CommonMenuWidget::OnAttached(Lumo::WidgetManager* newManager) {
    Widget::OnAttached(newManager);
    if (closing) FadeDimLayer(cClear, cDimmed);
    closing = closed = closeOnFocus = false;
}

void CommonMenuWidget::Update() {
    MarkDirty();
    UpdateSlide();
}

void CommonMenuWidget::UpdateSlide() {
    Widget::Update();
    dimLayer->UpdateEffectors(cStepSeconds);
    const float farthest = app.WindowAnimationTime;
    slideTime = closing ? std::min(slideTime + cStepSeconds, farthest) : std::max(slideTime - cStepSeconds, 0.0f);
    Resize(x, y, width, height);  // takes the children along
    if (closing && slideTime >= farthest) Close();
}

void CommonMenuWidget::StartClose() {
    closing = true;
    FadeDimLayer(cDimmed, cClear);
}

void CommonMenuWidget::Close() {
    if (closed) return;
    closed = true;
    OnClosed();
}

void CommonMenuWidget::GotFocus() {
    Widget::GotFocus();
    if (closeOnFocus) Close();
}

void CommonMenuWidget::LostFocus() {
    Widget::LostFocus();
    if (closing) closeOnFocus = true;
}

void CommonMenuWidget::LoadBackground(const std::string& path) {
    background = LoadAppImageDefault(path);
    boxWidth = background ? background->GetWidth() : 0;
    boxHeight = background ? background->GetHeight() : 0;
}

void CommonMenuWidget::DrawBackground(Lumo::Graphics& graphics) {
    dimLayer->Draw(graphics);
    const Point origin = GetOrigin();
    if (background) graphics.DrawImage(background.Get(), origin.x, origin.y);
}

Point CommonMenuWidget::GetSlideOffset() const {
    const float progress = slideTime / app.WindowAnimationTime, part = progress * progress;
    return {int(part * float(slideSide.x) * float(app.width)), int(part * float(slideSide.y) * float(app.height))};
}

Point CommonMenuWidget::GetOrigin() const {
    const Point offset = GetSlideOffset();
    return {offset.x + width / 2 - boxWidth / 2, offset.y + height / 2 - boxHeight / 2};
}

void CommonMenuWidget::PlaceWidget(Lumo::Widget& child, int childX, int childY) {
    const Point origin = GetOrigin();
    child.Resize(origin.x + childX, origin.y + childY, child.width, child.height);
}

std::unique_ptr<FourStateButton> CommonMenuWidget::LoadImageButton(const XmlNode& element, int id,
                                                                   const std::string& labelId, Point& position) {
    const XmlNode images = element.GetChild("path");
    auto whereIs = [&](const char* attribute) { return element.HasAttribute(attribute) ? element : images; };
    ButtonDesc desc;
    desc.normal = LoadAppImageDefault(images.GetString("normal"));
    desc.hover = LoadAppImageDefault(images.GetString("hover"));
    desc.pressed = LoadAppImageDefault(images.GetString("pressed"));
    desc.disabled = LoadAppImageDefault(images.GetString(images.HasAttribute("disabled") ? "disabled" : "normal"));
    const XmlNode colored = whereIs("color");
    desc.color = desc.disabledColor =
        colored.HasAttribute("color") ? ReadColorAttribute(colored, "color") : app.Buttons->color;
    const Lumo::Ref<Lumo::ImageFont> font = app.GetCachedFont(whereIs("font").GetString("font"));
    desc.font = font == app.DefaultFont && app.Buttons->font ? app.Buttons->font : font;
    desc.label = app.TextTable->Get(labelId);
    position = ReadXmlIntPair(element, "x", "y");
    return NewFourStateButton(id, this, desc);
}

#include "game/menus/ConfirmDialog.h"

#include "game/boards/FourStateButton.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

namespace {
enum Answers { Yes = 0, No = 1 };
}

ConfirmDialog::ConfirmDialog(BaseApp& app, const std::string& layout, CommonMenuWidget* listener, Buttons buttons)
    : CommonMenuWidget(app), listener(listener), fallbackAnswer(buttons == OkOnly ? Yes : No) {
    hasAlpha = true;
    XmlFile file(layout);
    LoadBackground(file.GetChild("Background").GetString("path"));
    ok = LoadButton(file, "ok_button", Yes, "BUTTON_YES");
    if (buttons == OkAndCancel) cancel = LoadButton(file, "cancel_button", No, "BUTTON_NO");
    XmlNode text = file.GetChild("QuestionText");
    if (text.IsValid()) question = app.TextTable->Get(text.GetString("text"));
    font = app.LoadCachedFont(text.GetString("font"));
    textColor = ReadColorAttribute(text, "font_color");
    textRect = ReadXmlRect(text, "x", "y", "width", "height");
    app.PlayEffectSound("pause");
}

ConfirmDialog::~ConfirmDialog() = default;

void ConfirmDialog::DismissQuestionsOf(CommonMenuWidget& listener) {
    const std::list<Lumo::Widget*> shown = listener.manager->children;
    for (Lumo::Widget* widget : shown) {
        auto* dialog = dynamic_cast<ConfirmDialog*>(widget);
        if (dialog && dialog->listener == &listener && !dialog->closing) dialog->ConfirmDialog::OnClosed();
    }
}

ConfirmDialog::PlacedButton ConfirmDialog::LoadButton(XmlFile& layout, const char* name, int id,
                                                      const char* usualLabel) {
    XmlNode element = layout.GetChild(name);
    if (!element.IsValid()) return {};
    PlacedButton made;
    std::string label = element.HasAttribute("label") ? element.GetString("label") : usualLabel;
    made.button = LoadImageButton(element, id, label, made.place);
    return made;
}

void ConfirmDialog::OnAttached(Lumo::WidgetManager* newManager) {
    CommonMenuWidget::OnAttached(newManager);
    for (PlacedButton* placed : {&ok, &cancel})
        if (placed->button) newManager->AddWidget(placed->button.get());
}

void ConfirmDialog::OnDetached(Lumo::WidgetManager* oldManager) {
    for (PlacedButton* placed : {&cancel, &ok})
        if (placed->button) oldManager->RemoveWidget(placed->button.get());
    CommonMenuWidget::OnDetached(oldManager);
}

void ConfirmDialog::Resize(int newX, int newY, int newWidth, int newHeight) {
    CommonMenuWidget::Resize(newX, newY, newWidth, newHeight);
    for (PlacedButton* placed : {&ok, &cancel})
        if (placed->button) PlaceButton(*placed->button, placed->place.x, placed->place.y);
}

void ConfirmDialog::Update() {
    CommonMenuWidget::Update();
    if (closing || CanBeAnswered()) return;
    Answer(fallbackAnswer);
    OnClosed();
}

bool ConfirmDialog::CanBeAnswered() const {
    auto isThere = [](const PlacedButton& placed) { return placed.button && placed.button->normalImage; };
    return isThere(ok) || isThere(cancel);
}

void ConfirmDialog::Draw(Lumo::Graphics& graphics) {
    DrawBackground(graphics);
    constexpr int fontSpacing = -1, centered = 0;
    const Point origin = GetOrigin();
    const Rect place{origin.x + textRect.x, origin.y + textRect.y, textRect.width, textRect.height};
    graphics.SetFont(font.Get());
    graphics.SetColor(textColor);
    graphics.WriteWordWrapped(place, question, fontSpacing, centered);
}

void ConfirmDialog::ButtonReleased(int id) {
    if (!closing && !IsSliding()) Answer(id);
}

void ConfirmDialog::Answer(int id) {
    StartClose();
    if (id == Yes) listener->OnConfirmOk();
    else listener->OnConfirmCancel();
}

void ConfirmDialog::OnClosed() {
    manager->RemoveWidget(this);
    app.SafeDeleteWidget(this);
}

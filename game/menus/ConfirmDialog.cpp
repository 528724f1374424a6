#include "game/menus/ConfirmDialog.h"

#include <algorithm>
#include <vector>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/FourStateButton.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

namespace {
enum Answers { Yes = 0, No = 1 };

// With more rows at `middle`. They mirror those that follow it, to and fro within `reach`, so that no seam shows.
Lumo::Ref<Lumo::DDImage> MakeTaller(Lumo::DDImage& picture, int middle, int reach, int more) {
    const int width = picture.GetWidth(), height = picture.GetHeight() + more;
    std::vector<uint32_t> pixels;
    for (int y = 0; y < height; ++y) {
        const int intoNew = std::min(y - middle, middle + more - y);
        const int kept = y < middle ? y : y - more, mirrored = middle + reach - std::abs(intoNew % (2 * reach) - reach);
        const uint32_t* row = picture.GetBits() + ptrdiff_t(intoNew < 0 ? kept : mirrored) * width;
        pixels.insert(pixels.end(), row, row + width);
    }
    auto taller = Lumo::MakeRef<Lumo::DDImage>(picture.mDisplay);
    taller->SetBits(pixels.data(), width, height);
    taller->mTextureFlags = picture.mTextureFlags;
    return taller;
}
}

ConfirmDialog::ConfirmDialog(BaseApp& app, const std::string& layout, CommonMenuWidget* listener, Buttons buttons)
    : CommonMenuWidget(app),
      listener(listener),
      listenerLifeSign(listener->GetLifeSign()),
      fallbackAnswer(buttons == OkOnly ? Yes : No) {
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
    const Lumo::Ref<Lumo::Image> picture = made.button->normalImage;
    if (!picture) return made;
    const Rect atRest{(app.width - boxWidth) / 2 + made.place.x, (app.height - boxHeight) / 2 + made.place.y,
                      picture->GetWidth(), picture->GetHeight()};
    if (!atRest.Intersection({0, 0, app.width, app.height}).IsEmpty()) return made;
    TellProblem(element, "the button lies outside the screen");
    return {};
}

void ConfirmDialog::OnAttached(Lumo::WidgetManager* newManager) {
    CommonMenuWidget::OnAttached(newManager);
    for (PlacedButton* placed : {&ok, &cancel}) {
        if (!placed->button) continue;
        placed->button->zOrder = zOrder;
        newManager->AddWidget(placed->button.get());
    }
}

void ConfirmDialog::OnDetached(Lumo::WidgetManager* oldManager) {
    for (PlacedButton* placed : {&cancel, &ok})
        if (placed->button) oldManager->RemoveWidget(placed->button.get());
    CommonMenuWidget::OnDetached(oldManager);
}

void ConfirmDialog::Resize(int newX, int newY, int newWidth, int newHeight) {
    CommonMenuWidget::Resize(newX, newY, newWidth, newHeight);
    if (question != fittedQuestion) GrowToFitQuestion();
    for (PlacedButton* placed : {&ok, &cancel})
        if (placed->button) PlaceButton(*placed->button, placed->place.x, placed->place.y);
}

// The picture gets taller beside the text, as far as the screen allows; what lies below moves down.
void ConfirmDialog::GrowToFitQuestion() {
    fittedQuestion = question;
    const Rect paper = textRect.Intersection({0, 0, boxWidth, boxHeight});
    const int reach = paper.height / 4, middle = paper.y + paper.height / 2;
    if (reach <= 0) return;
    Lumo::Graphics measure;
    measure.SetFont(font.Get());
    const int lacking = measure.GetWordWrappedHeight(textRect.width, question) - textRect.height;
    const int more = std::min(lacking, app.height - boxHeight);
    overflows = lacking > more;
    if (more <= 0) return;
    background = MakeTaller(*background, middle, reach, more);
    boxHeight += more;
    textRect.height += more;
    for (PlacedButton* placed : {&ok, &cancel})
        if (placed->place.y > middle) placed->place.y += more;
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
    if (const int line = font->GetLineSpacing(); overflows && line > 0)
        graphics.ClipRect(place.x, place.y, place.width, place.height / line * line);
    graphics.SetFont(font.Get());
    graphics.SetColor(textColor);
    graphics.WriteWordWrapped(place, question, fontSpacing, centered);
}

void ConfirmDialog::ButtonReleased(int id) {
    if (!closing && !IsSliding()) Answer(id);
}

void ConfirmDialog::Answer(int id) {
    StartClose();
    if (listenerLifeSign.expired()) return;
    if (id == Yes) listener->OnConfirmOk();
    else listener->OnConfirmCancel();
}

void ConfirmDialog::OnClosed() {
    manager->RemoveWidget(this);
    app.SafeDeleteWidget(this);
}

#include "game/menus/dialogs/ConfirmDialog.h"

#include <algorithm>
#include <vector>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/FourStateButton.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

namespace {
enum Answers { Yes = 0, No = 1 };

// Adds `more` rows at `middle`. They repeat the `reach` rows below it, forwards and backwards by turns, so that no seam
// shows.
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

ConfirmDialog::ConfirmDialog(BaseApp& app, const std::string& layout, CommonMenuWidget* asker, Buttons buttons)
    : LayoutDialog(app),
      listener(asker ? asker : this),
      listenerLifeSign(listener->GetLifeSign()),
      fallbackAnswer(buttons == OkOnly ? Yes : No) {
    XmlFile file(layout);
    LoadPicture(file, "pause");
    AddAnswer(file.GetChild("ok_button"), Yes, "BUTTON_YES");
    if (buttons == OkAndCancel) AddAnswer(file.GetChild("cancel_button"), No, "BUTTON_NO");

    XmlNode text = file.GetChild("QuestionText");
    if (text.IsValid()) question = app.TextTable->Get(text.GetString("text"));
    font = app.LoadCachedFont(text.GetString("font"));
    textColor = ReadColorAttribute(text, "font_color");
    textRect = ReadXmlRect(text, "x", "y", "width", "height");
}

void ConfirmDialog::AddAnswer(const XmlNode& element, int id, const char* usualLabel) {
    AddButton(element, id, element.HasAttribute("label") ? element.GetString("label") : usualLabel);
}

void ConfirmDialog::DismissQuestionsOf(CommonMenuWidget& listener) {
    const std::list<Lumo::Widget*> shown = listener.manager->children;
    for (Lumo::Widget* widget : shown) {
        auto* dialog = dynamic_cast<ConfirmDialog*>(widget);
        if (dialog && dialog->listener == &listener && !dialog->closing) dialog->ConfirmDialog::OnClosed();
    }
}

void ConfirmDialog::Resize(int newX, int newY, int newWidth, int newHeight) {
    if (question != fittedQuestion) GrowToFitQuestion();
    LayoutDialog::Resize(newX, newY, newWidth, newHeight);
}

// The picture is stretched where the text is, as far as the screen allows; whatever is below moves down.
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
    for (PlacedControl& button : controls)
        if (button.place.y > middle) button.place.y += more;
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

void ConfirmDialog::OnButton(int id) {
    Tell(id);
    StartClose();
}

void ConfirmDialog::Tell(int answer) {
    if (!listenerLifeSign.expired()) answer == Yes ? listener->OnConfirmOk() : listener->OnConfirmCancel();
}

#include "game/boards/dialogs/BoardDialog.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "game/shell/BaseApp.h"

BoardDialog::BoardDialog(BaseApp& app) : CommonMenuWidget(app) { hasAlpha = true; }

void BoardDialog::LoadPictureAndFireworks(XmlFile& layout) {
    LoadBackground(layout.GetChild("Background").GetString("path"));
    fireworks.Load(layout.GetChild("Particles"));
}

FourStateButton& BoardDialog::LoadButton(const XmlNode& element, int id, const std::string& labelId) {
    Point place;
    std::unique_ptr<FourStateButton> button = LoadImageButton(element, id, labelId, place);
    if (!button->normalImage && element.IsValid()) TellProblem(element, "the button has no picture");
    return AddButton(std::move(button), place);
}

FourStateButton& BoardDialog::AddButton(std::unique_ptr<FourStateButton> button, Point place) {
    button->PlaceAt(0, 0);
    if (buttons.empty()) button->zOrder = 1;  // nothing may cover the way on
    AddWidget(button.get());
    buttons.push_back({std::move(button), place});
    return *buttons.back().button;
}

void BoardDialog::Show(Lumo::WidgetManager* newManager, std::function<void()> reaction) {
    if (!newManager || buttons.empty() || !buttons.front().button->normalImage) return reaction();
    whenClosed = std::move(reaction);
    Resize(0, 0, app.width, app.height);
    newManager->AddWidget(this);
    OnShown();
}

Point BoardDialog::GetCorner() const {
    const Point slide = GetSlideOffset();
    return {position.x + slide.x, position.y + slide.y};
}

void BoardDialog::Resize(int newX, int newY, int newWidth, int newHeight) {
    CommonMenuWidget::Resize(newX, newY, newWidth, newHeight);
    const Point slide = GetSlideOffset();
    for (const auto& [button, place] : buttons) {
        const Rect rest = ClampRectInto({position.x + place.x, position.y + place.y, button->width, button->height},
                                        {0, 0, width, height});
        button->Move(rest.x + slide.x, rest.y + slide.y);
    }
}

void BoardDialog::Draw(Lumo::Graphics& graphics) {
    fireworks.Draw(graphics);
    if (background) graphics.DrawImage(background.Get(), GetCorner().x, GetCorner().y);
}

void BoardDialog::OnClosed() {
    if (!manager) return;
    manager->RemoveWidget(this);
    std::exchange(whenClosed, nullptr)();
}

#include "game/menus/dialogs/LayoutDialog.h"

#include <algorithm>

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/FourStateButton.h"
#include "game/shell/BaseApp.h"

LayoutDialog::LayoutDialog(BaseApp& app) : CommonMenuWidget(app) { hasAlpha = true; }

void LayoutDialog::LoadPicture(XmlFile& layout, const std::string& openingSound) {
    LoadBackground(layout.GetChild("Background").GetString("path"));
    app.PlayEffectSound(openingSound);
}

FourStateButton* LayoutDialog::AddButton(const XmlNode& element, int id, const std::string& labelId) {
    if (!element.IsValid()) return nullptr;
    Point place;
    std::unique_ptr<FourStateButton> button = LoadImageButton(element, id, labelId, place);
    if (!button->normalImage) return nullptr;
    const Rect rect(place.x, place.y, button->normalImage->GetWidth(), button->normalImage->GetHeight());
    const Rect screen((boxWidth - app.width) / 2, (boxHeight - app.height) / 2, app.width, app.height);
    if (RectsIntersect(rect, screen)) return AddControl(std::move(button), rect);
    TellProblem(element, "the button lies outside the screen");
    return nullptr;
}

Point& LayoutDialog::PlaceOf(const Lumo::Widget& control) {
    return std::ranges::find_if(controls, [&](const PlacedControl& each) { return each.widget.get() == &control; })
        ->place;
}

void LayoutDialog::OnAttached(Lumo::WidgetManager* newManager) {
    CommonMenuWidget::OnAttached(newManager);
    for (const PlacedControl& control : controls) {
        control.widget->zOrder = zOrder;
        newManager->AddWidget(control.widget.get());
    }
    // What is held is let go, and that is no click: the mouse has left it.
    newManager->RecheckMouseOver();
    newManager->SendPendingMouseUps();
}

void LayoutDialog::OnDetached(Lumo::WidgetManager* oldManager) {
    for (const PlacedControl& control : controls) oldManager->RemoveWidget(control.widget.get());
    CommonMenuWidget::OnDetached(oldManager);
}

void LayoutDialog::Resize(int newX, int newY, int newWidth, int newHeight) {
    CommonMenuWidget::Resize(newX, newY, newWidth, newHeight);
    for (const PlacedControl& control : controls) PlaceWidget(*control.widget, control.place.x, control.place.y);
}

void LayoutDialog::Update() {
    CommonMenuWidget::Update();
    if (closing || HasWayOut()) return;
    OnNoWayOut();
    StartClose();
    OnClosed();
}

void LayoutDialog::ButtonReleased(int id) {
    if (TakesButtons()) OnButton(id);
}

void LayoutDialog::OnClosed() {
    if (parent) parent->RemoveWidget(this);
    app.widgetManager->PopModal(this);
    app.SafeDeleteWidget(this);
}

void OpenDialog(BaseApp& app, std::unique_ptr<CommonMenuWidget> dialog) {
    dialog->Resize(0, 0, app.width, app.height);
    app.widgetManager->AddWidget(dialog.release());
}

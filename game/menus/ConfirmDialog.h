#pragma once
#include <memory>
#include <string>

#include "framework/app/xml/XmlFile.h"
#include "game/boards/CommonMenuWidget.h"

// Asks the player something, over the screen or dialog that wants to know, and closes itself once that has heard.
class ConfirmDialog : public CommonMenuWidget {
public:
    enum Buttons { OkOnly, OkAndCancel };

    // The listener hears OnConfirmOk or OnConfirmCancel, once, if it is still there.
    ConfirmDialog(BaseApp& app, const std::string& layout, CommonMenuWidget* listener, Buttons buttons = OkAndCancel);
    ~ConfirmDialog() override;
    static void DismissQuestionsOf(CommonMenuWidget& listener);  // unanswered, when it leaves the screen

    void OnAttached(Lumo::WidgetManager* manager) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    using Widget::Resize;
    void Resize(int x, int y, int width, int height) override;
    void Update() override;
    void Draw(Lumo::Graphics& graphics) override;
    void ButtonReleased(int id) override;
    void OnClosed() override;

protected:
    CommonMenuWidget* listener;
    std::string question;

private:
    struct PlacedButton {
        std::unique_ptr<FourStateButton> button;  // null: the player cannot answer so
        Point place;
    };
    PlacedButton LoadButton(XmlFile& layout, const char* element, int id, const char* usualLabel);
    void GrowToFitQuestion();
    bool CanBeAnswered() const;
    void Answer(int id);

    std::weak_ptr<void> listenerLifeSign;
    PlacedButton ok, cancel;
    std::string fittedQuestion;
    bool overflows = false;  // it is too long even for a dialog as high as the screen
    Rect textRect;           // from the picture's corner
    Lumo::Ref<Lumo::Font> font;
    Color textColor;
    int fallbackAnswer;  // when the layout offers nothing to press
};

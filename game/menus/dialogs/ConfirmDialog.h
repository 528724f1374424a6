#pragma once
#include <memory>
#include <string>

#include "framework/display/Font.h"
#include "game/menus/dialogs/LayoutDialog.h"

// Asks the player something, over the screen or dialog that wants to know, and closes itself once that has heard.
class ConfirmDialog : public LayoutDialog {
public:
    enum Buttons { OkOnly, OkAndCancel };

    // The listener hears OnConfirmOk or OnConfirmCancel, once, if it is still there. Without one the dialog itself
    // does.
    ConfirmDialog(BaseApp& app, const std::string& layout, CommonMenuWidget* listener, Buttons buttons = OkAndCancel);
    static void DismissQuestionsOf(CommonMenuWidget& listener);  // unanswered, when it leaves the screen

    using LayoutDialog::Resize;
    void Resize(int x, int y, int width, int height) override;
    void Draw(Lumo::Graphics& graphics) override;

protected:
    bool HasWayOut() const override { return !controls.empty(); }

    std::string question;

private:
    void AddAnswer(const XmlNode& element, int id, const char* usualLabel);
    void GrowToFitQuestion();
    void OnButton(int id) override;
    void OnNoWayOut() override { Tell(fallbackAnswer); }
    void Tell(int answer);

    CommonMenuWidget* listener;
    std::weak_ptr<void> listenerLifeSign;
    int fallbackAnswer;  // when the layout offers nothing to press

    std::string fittedQuestion;
    bool overflows = false;  // it is too long even for a dialog as high as the screen
    Rect textRect;           // from the picture's corner
    Lumo::Ref<Lumo::Font> font;
    Color textColor;
};

#pragma once
#include <memory>
#include <string>

#include "framework/display/Font.h"
#include "game/menus/dialogs/LayoutDialog.h"

// Asks the player a question for the screen or dialog beneath it, passes the answer on and closes itself.
class ConfirmDialog : public LayoutDialog {
public:
    enum Buttons { OkOnly, OkAndCancel };

    // The listener's OnConfirmOk or OnConfirmCancel is called once, if it is still there. Without a listener, the
    // dialog's own is called.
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
    bool overflows = false;  // the question is too long even for a dialog as tall as the screen
    Rect textRect;           // from the picture's corner
    Lumo::Ref<Lumo::Font> font;
    Color textColor;
};

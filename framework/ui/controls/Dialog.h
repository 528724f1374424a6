#pragma once
#include <climits>
#include <memory>
#include <optional>
#include <string>

#include "framework/app/basics/Ref.h"
#include "framework/display/Font.h"
#include "framework/display/images/Image.h"
#include "framework/ui/Insets.h"
#include "framework/ui/Widget.h"
#include "framework/ui/controls/ButtonListener.h"
#include "framework/ui/controls/DialogButton.h"

namespace Lumo {

class DialogListener;

// A framed panel that can be dragged: a header, a wrapped text, a footer line and up to two buttons. Open and close it
// with LumoAppBase::AddDialog and KillDialog.
class Dialog : public Widget, public ButtonListener {
public:
    enum ButtonMode { NoButtons = 0, YesNo = 1, OkCancel = 2, FooterButton = 3 };
    enum ButtonId { YesId = 1000, NoId = 1001 };
    static constexpr int NoResult = INT_MAX;

    // Without a frame image it looks plain; so do its buttons without theirs.
    Dialog(const Ref<Image>& frameImage, const Ref<Image>& buttonImage, int id, bool modal, const std::string& header,
           const std::string& body, const std::string& footer, int buttonMode);
    ~Dialog() override;

    virtual void SetButtonFont(Font* font);
    virtual void SetHeaderFont(Font* font);
    virtual void SetLinesFont(Font* font);
    virtual int GetPreferredHeight(int width);
    virtual bool IsModal() const { return modal; }
    virtual int WaitForResult(bool autoKill = true);  // the released button's id; NoResult when the dialog went away

    using Widget::MouseDown;
    using Widget::MouseUp;
    using Widget::Resize;
    using Widget::SetColor;
    void SetColor(int index, const Color& color) override;
    void Resize(int x, int y, int width, int height) override;
    void OnAttached(WidgetManager* manager) override;
    void OnDetached(WidgetManager* manager) override;
    void ZOrderChanged() override;
    void Draw(Graphics& graphics) override;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void MouseDrag(int x, int y) override;
    void MouseUp(int x, int y, int button, int clickCount) override;
    void ButtonPressed(int buttonId) override;
    void ButtonReleased(int buttonId) override;

    enum DialogColor { HeaderColor, BodyColor, FooterColor, ButtonColor, ButtonHoverColor, FillColor, OutlineColor };

    DialogListener* listener;  // at first the application
    Ref<Image> frameImage;
    std::unique_ptr<DialogButton> yesButton, noButton;  // on the screen they stand beside the dialog, not in it
    std::string header, footer, body;
    int buttonMode;
    Ref<Font> headerFont, bodyFont;
    int bodyAlignment = 0;
    int bodyLineSpacingOffset = 0;
    int buttonHeight;
    Insets frameInsets;                    // the frame inside the dialog
    Insets contentInsets{24, 24, 24, 24};  // text and buttons inside the frame
    int spaceAfterHeader = 10;
    int id;
    bool modal;
    int buttonGap = 8;
    int buttonSideInset = 0;

    int result = NoResult;  // the button that was released

protected:
    void EnsureFonts();

private:
    template <class Action> void ForEachButton(Action action);
    int ContentLeft() const { return frameInsets.left + contentInsets.left; }
    int ContentWidth(int dialogWidth) const;
    void DrawPlainFrame(Graphics& graphics);

    bool dragging = false;
    Point dragPoint;
    // Outlives the dialog for the caller that waits for its result.
    std::shared_ptr<std::optional<int>> lastResult = std::make_shared<std::optional<int>>();
};

}

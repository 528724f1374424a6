#pragma once
#include "game/boards/talk/DialogFrame.h"
#include "game/boards/talk/PopUpBox.h"
#include "game/boards/talk/TypingSound.h"

class BaseApp;

// A speech box: as large as its line and its buttons need, beside the speaker.
class DialogFrameDiag : public PopUpBox {
public:
    // The buttons belong to whoever shows the box.
    class ReadyForButtonsHandler {
    public:
        virtual void OnReadyForButtons() = 0;  // once, when the box has popped in
        virtual Point GetButtonsSize() const { return {}; }

    protected:
        ~ReadyForButtonsHandler() = default;
    };

    DialogFrameDiag(BaseApp& app, const DialogFrame& frame, const BoxStyle& style, Lumo::Widget* owner,
                    ReadyForButtonsHandler* buttonsHandler);

    Point PlaceArrow() const;  // the corner of its tail
    void FinishTyping() override;
    void Update() override;

private:
    void Layout(const DialogFrame& frame);
    Point MeasureText(bool hasButtons) const;
    void CallForButtons();

    BaseApp& app;
    ReadyForButtonsHandler* buttonsHandler;
    bool vertical;
    TypingSound typingSound;
};

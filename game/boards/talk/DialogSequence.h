#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/boards/FourStateButton.h"
#include "game/boards/talk/Characters.h"
#include "game/boards/talk/DialogArrowWidget.h"
#include "game/boards/talk/DialogBackground.h"
#include "game/boards/talk/DialogButtonsHandler.h"
#include "game/boards/talk/DialogFrameDiag.h"
#include "game/boards/talk/DialogInfo.h"
#include "game/boards/talk/ShownBoxes.h"
#include "game/boards/talk/SkipOffer.h"
#include "game/boards/talk/SpeechButtons.h"
#include "game/boards/talk/ToolTipSequenceHandler.h"

// The talk of a board: people walk on and say their lines, one for each click. While a dialog plays, this widget covers
// its container and takes the mouse. DialogLoading.cpp holds how it is built, DialogSequence.cpp how it plays.
class DialogSequence : public Lumo::Widget,
                       public Lumo::ButtonListener,
                       private CharactersHandler,
                       private DialogFrameDiag::ReadyForButtonsHandler {
public:
    explicit DialogSequence(BaseApp& app);
    ~DialogSequence() override;

    // The cast first, then the dialogs. An index is -1 for a name that is not known.
    void InitCharacters(const XmlNode& element);
    void LoadDialog(const XmlNode& sequence);
    int LoadFromStory(const std::string& name);  // only once for each name, whatever its case
    int FindDialog(const std::string& name) const;
    bool HasDialog(const std::string& name) const { return FindDialog(name) >= 0; }
    int GetDialogCount() const { return int(dialogs.size()); }
    std::string GetDialogName(int index) const;

    // False when there is nothing to say; the handler then hears nothing.
    bool Play(Lumo::WidgetContainer* container, int index, ToolTipSequenceHandler* handler, bool screenshotMode,
              bool fadeBackgrounds);
    void Stop();                                          // at once; the handler hears nothing
    bool IsPlaying() const { return parent != nullptr; }  // until the handler is told
    bool IsShowing() const;                               // not all lines have been said
    bool IsFinished() const;                              // they have, and all has left the screen
    bool IsBusy() const { return boxes.GetLast() != nullptr; }
    bool IsTyping() const { return boxes.IsTyping(); }
    void FinishTyping() { boxes.FinishTyping(); }
    const DialogFrame* CurrentFrame() const;
    const Characters& GetCharacters() const { return *characters; }

    // The board calls Draw between its game and its panels; the widget tree does not.
    void Draw(Lumo::Graphics& graphics) override;
    void DrawAll(Lumo::ModalFlagState&, Lumo::Graphics&) override {}
    void Update() override;
    using Widget::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
    void ButtonReleased(int id) override;

    DialogButtonsHandler* buttonsHandler = nullptr;
    ButtonDesc skipButtonDesc;
    std::unique_ptr<FourStateButton> skipButton;  // never null

private:
    enum class Phase { Idle, Walking, Swapping, Talking, Closing };
    static constexpr int SkipId = 0;

    void LoadSkipButton(const XmlNode& element);

    // From line to line.
    void Advance();
    const DialogFrame* GetNextFrame() const;  // null after the last one
    bool StaysInGroup() const;                // so its boxes do
    bool StartSwap(const DialogFrame& next);
    bool StartWalk(const DialogFrame& next);
    void OnCastAtRest();
    void ShowNextFrame();
    void ShowFrame(const DialogFrame& line, bool activateSpeaker);
    void Detach();

    // The end.
    void Skip();
    void StartClosing();
    void OnFinished();

    bool WaitsForButton() const;  // a click elsewhere does nothing
    void PlaySound(const std::string& name);
    void StopVoice();

    void OnAppeared() override { OnCastAtRest(); }
    void OnLeft() override { OnCastAtRest(); }
    void OnReadyForButtons() override;
    Point GetButtonsSize() const override;

    BaseApp& app;
    std::vector<DialogInfo> dialogs;
    std::unique_ptr<Characters> characters;  // never null
    BoxStyle style;

    Phase phase = Phase::Idle;
    int dialogIndex = 0, groupIndex = -1, frameIndex = -1;
    ToolTipSequenceHandler* handler = nullptr;
    BaseCharacter* swappedOut = nullptr;
    std::string voice;  // that is heard

    DialogBackground background{app};
    MagicWindow magicWindow;
    Lumo::Ref<graphic::Graphic> clickAnywhere;
    ShownBoxes boxes;
    std::unique_ptr<DialogArrowWidget> arrow;
    SpeechButtons buttons;
    SkipOffer skipOffer{app, LockDialogFrame};
};

Lumo::Ref<graphic::Graphic> LoadClickAnywhere(const XmlNode& element);  // the picture that says so; it may be empty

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
// its container and takes the mouse. DialogLoading.cpp builds it, DialogSequence.cpp plays it.
class DialogSequence : public Lumo::Widget,
                       public Lumo::ButtonListener,
                       private CharactersHandler,
                       private DialogFrameDiag::ReadyForButtonsHandler {
public:
    explicit DialogSequence(BaseApp& app);
    ~DialogSequence() override;

    // Load the cast first, then the dialogs. The index of an unknown name is -1.
    void InitCharacters(const XmlNode& element);
    void LoadDialog(const XmlNode& sequence);
    int LoadFromStory(const std::string& name);  // loads each name only once, whatever its case
    int FindDialog(const std::string& name) const;
    bool HasDialog(const std::string& name) const { return FindDialog(name) >= 0; }
    int GetDialogCount() const { return int(dialogs.size()); }
    std::string GetDialogName(int index) const;

    // Returns false, and never calls the handler, when there is nothing to say.
    bool Play(Lumo::WidgetContainer* container, int index, ToolTipSequenceHandler* handler, bool screenshotMode,
              bool fadeBackgrounds);
    void Stop();                                          // at once, without calling the handler
    bool IsPlaying() const { return parent != nullptr; }  // until the handler is called
    bool IsShowing() const;                               // some lines are still to come
    bool IsFinished() const;                              // all has been said, and the screen is clear again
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
    bool StaysInGroup() const;                // then its boxes stay, too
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
    std::string voice;  // the sound that is playing

    DialogBackground background{app};
    MagicWindow magicWindow;
    Lumo::Ref<graphic::Graphic> clickAnywhere;
    ShownBoxes boxes;
    std::unique_ptr<DialogArrowWidget> arrow;
    SpeechButtons buttons;
    SkipOffer skipOffer{app, LockDialogFrame};
};

Lumo::Ref<graphic::Graphic> LoadClickAnywhere(const XmlNode& element);  // the prompt to do so; it may be empty

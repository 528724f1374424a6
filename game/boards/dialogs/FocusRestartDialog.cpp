#include "game/boards/dialogs/FocusRestartDialog.h"

#include "game/boards/StepSeconds.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/BaseApp.h"

FocusRestartDialog::FocusRestartDialog(BaseApp& app, const std::string& layoutPath) : BoardDialog(app) {
    slideTime = 0;
    XmlFile layout(layoutPath);
    LoadPictureAndFireworks(layout);
    position = ReadXmlIntPair(layout.GetChild("Background"), "x", "y");

    const XmlNode look = layout.GetChild("buttons");
    auto addButton = [&](const char* element, ButtonId id, const char* label) {
        Point unused;
        const Point onScreen = ReadXmlIntPair(look.GetChild(element), "x", "y");
        AddButton(LoadImageButton(look, id, label, unused), {onScreen.x - position.x, onScreen.y - position.y});
    };
    addButton("continue", ContinueId, "BUTTON_CONTINUE");
    addButton("tryagain", TryAgainId, "BUTTON_TRYAGAIN");

    auto readText = [&](const XmlNode& element) {
        return TextBlock::InStyleOf(app, layout.GetChild("Text1"), ReadXmlRect(element, "x", "y", "w", "h"),
                                    ReadLocalizedAttribute(*app.TextTable, element, "text"));
    };
    texts = {readText(layout.GetChild("Text1")), readText(layout.GetChild("Text2"))};
}

void FocusRestartDialog::Update() {
    fireworks.Update(cStepSeconds);
    BoardDialog::Update();
}

void FocusRestartDialog::Draw(Lumo::Graphics& graphics) {
    BoardDialog::Draw(graphics);
    for (const TextBlock& text : texts) text.Draw(graphics, GetCorner());
}

void FocusRestartDialog::ButtonReleased(int id) { id == ContinueId ? OnClosed() : app.RestartLevel(); }

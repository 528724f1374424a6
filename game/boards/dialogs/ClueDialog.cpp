#include "game/boards/dialogs/ClueDialog.h"

#include "game/boards/StepSeconds.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/shell/BaseApp.h"

ClueDialog::ClueDialog(BaseApp& app, const std::string& layoutPath, const std::string& picturePath,
                       const std::string& textId)
    : BoardDialog(app), picture(LoadAppImageDefault(picturePath)) {
    XmlFile layout(layoutPath);
    LoadPictureAndFireworks(layout);
    LoadButton(layout.GetChild("continue_button"), 0, "BUTTON_CONTINUE");
    const XmlNode style = layout.GetChild("Text");
    text = TextBlock::InStyleOf(app, style, ReadXmlRect(style, "x", "y", "w", "h"), app.TextTable->Get(textId));
    app.LoadEffectSound("sounds/clue_found.ogg", "clue_found");
}

void ClueDialog::OnShown() { app.PlayEffectSound("clue_found"); }

void ClueDialog::Update() {
    fireworks.Update(cStepSeconds, closing);
    BoardDialog::Update();
}

void ClueDialog::Draw(Lumo::Graphics& graphics) {
    BoardDialog::Draw(graphics);
    if (picture) graphics.DrawImage(picture.Get(), GetCorner().x, GetCorner().y);
    text.Draw(graphics, GetCorner());
}

void ClueDialog::ButtonReleased(int) {
    if (!closing) StartClose();
}

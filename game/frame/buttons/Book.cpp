#include "game/frame/buttons/Book.h"

#include "game/frame/FrameCommand.h"
#include "game/frame/InPlay.h"

Book::Book(BaseApp& app, const XmlNode& element, Lumo::ButtonListener* listener)
    : AnimatedButton(app, CommandNone, listener) {
    AnimatedButton::Load(element);
    sparks.Load(element.GetChild("Effect"), GetMiddle());
}

void Book::MouseDown(int mouseX, int mouseY, int button, int clickCount) {
    AnimatedButton::MouseDown(mouseX, mouseY, button, clickCount);
    PlayPressedOnce();
    if (IsCurrentBoardInPlay(app)) app.ShowJournal();
}

#pragma once
#include "game/frame/buttons/AnimatedButton.h"

// Opens the journal.
class Book : public AnimatedButton {
public:
    Book(BaseApp& app, const XmlNode& element, Lumo::ButtonListener* listener);

    using AnimatedButton::MouseDown;
    void MouseDown(int x, int y, int button, int clickCount) override;
};

#pragma once

namespace Lumo {

// Hears the buttons of dialogs.
class DialogListener {
public:
    virtual ~DialogListener() = default;
    virtual void DialogButtonPressed(int /*dialogId*/, int /*buttonId*/) {}
    virtual void DialogButtonReleased(int /*dialogId*/, int /*buttonId*/) {}
};

}

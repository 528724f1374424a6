#pragma once

namespace Lumo {

// Is notified when the buttons of dialogs are pressed and released.
class DialogListener {
public:
    virtual ~DialogListener() = default;
    virtual void DialogButtonPressed(int /*dialogId*/, int /*buttonId*/) {}
    virtual void DialogButtonReleased(int /*dialogId*/, int /*buttonId*/) {}
};

}

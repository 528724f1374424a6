#pragma once

// Hears the buttons of a speech box, before the dialog goes on.
class DialogButtonsHandler {
public:
    virtual void OnNext() {}
    virtual void OnYes() {}
    virtual void OnNo() {}

protected:
    ~DialogButtonsHandler() = default;
};

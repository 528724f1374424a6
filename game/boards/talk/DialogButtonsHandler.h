#pragma once

// Called for the buttons of a speech box, before the dialog continues.
class DialogButtonsHandler {
public:
    virtual void OnNext() {}
    virtual void OnYes() {}
    virtual void OnNo() {}

protected:
    ~DialogButtonsHandler() = default;
};

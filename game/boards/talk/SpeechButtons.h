#pragma once
#include <memory>

#include "game/boards/FourStateButton.h"
#include "game/boards/talk/DialogFrame.h"

class XmlFile;

// The buttons in the lower right corner of a speech box: Next, or Yes and No.
class SpeechButtons {
public:
    enum Id { NextId = 10, YesId = 11, NoId = 12 };

    void Load(BaseApp& app, XmlFile& style, Lumo::ButtonListener* listener);
    bool Exist() const { return next != nullptr; }  // not without a picture

    Point GetSize(DialogFrame::Buttons kind) const;
    void Show(DialogFrame::Buttons kind, const Rect& box, Lumo::WidgetContainer& container);
    void Hide();

private:
    std::unique_ptr<FourStateButton> next, yes, no;
};

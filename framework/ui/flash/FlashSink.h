#pragma once
#include "platform/swf/control/FlashControl.h"

namespace Lumo {

class FlashWidget;

// Passes on what a widget's control has to say.
class FlashSink : public platform::FlashEvents {
public:
    explicit FlashSink(FlashWidget& widget) : widget(widget) {}

    void FSCommand(const std::string& command, const std::string& arguments) override;
    void Problem(const std::string& movie, const std::string& problem) override;

private:
    FlashWidget& widget;
};

}

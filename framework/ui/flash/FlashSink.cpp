#include "framework/ui/flash/FlashSink.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/ui/flash/FlashWidget.h"

namespace Lumo {

void FlashSink::FSCommand(const std::string& command, const std::string& arguments) {
    if (widget.listener) widget.listener->FlashCommand(widget.id, command, arguments);
}

void FlashSink::Problem(const std::string& movie, const std::string& problem) { TellProblem(movie, problem); }

}

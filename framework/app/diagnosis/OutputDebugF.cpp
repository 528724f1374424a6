#include "framework/app/basics/Helpers.h"
#include "platform/window/Boxes.h"

void OutputDebugF(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    platform::DebugOutput(VStrFormat(format, arguments));
    va_end(arguments);
}

#pragma once
#include <cstdlib>
#include <memory>
#include <string>

#include "platform/window/Boxes.h"

// What the two music libraries have in common.
namespace Lumo {

[[noreturn]] inline void EndForLibrary(const std::string& message) {
    platform::MessageBox(nullptr, message, "Error", platform::BoxStop);
    std::exit(0);
}

// All users share one instance. Without the library the program ends with a message.
template <class Library> std::shared_ptr<Library> AcquireLibrary(const std::string& name) {
    static std::weak_ptr<Library> shared;
    auto library = shared.lock();
    if (!library) {
        library = std::make_shared<Library>();
        if (!library->module) EndForLibrary("Can't find " + name + ".");
        shared = library;
    }
    return library;
}

}

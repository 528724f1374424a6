#pragma once
#include <stdexcept>

namespace Lumo {

// A resource was asked for that is unknown or not loaded.
struct ResourceManagerException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}

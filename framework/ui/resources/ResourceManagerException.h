#pragma once
#include <stdexcept>

namespace Lumo {

// Thrown when a requested resource is unknown or not loaded.
struct ResourceManagerException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

}

#pragma once
#include <string>

// Whose tasks the sphere counts.
class CountProvider {
public:
    virtual std::string GetLeftCountText() const { return ""; }
    virtual std::string GetTotalCountText() const { return ""; }

protected:
    ~CountProvider() = default;
};

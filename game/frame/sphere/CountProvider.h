#pragma once
#include <string>

// Supplies the counts that the sphere shows.
class CountProvider {
public:
    virtual std::string GetLeftCountText() const { return ""; }
    virtual std::string GetTotalCountText() const { return ""; }

protected:
    ~CountProvider() = default;
};

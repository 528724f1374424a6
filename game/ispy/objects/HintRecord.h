#pragma once
#include <string>
#include <vector>

namespace ispy {

// When hints must not point at an object, and what they say instead.
struct HintRecord {
    struct Entry {
        std::string message, condition;
    };

    std::vector<Entry> entries;
    std::string unlocked;
    bool byDefault = false;
};

}

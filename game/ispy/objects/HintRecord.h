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
    std::string enablement;  // while it does not hold, hints pass the object over
    bool byDefault = false;
};

}

#pragma once
#include <cstdint>
#include <string>

// Finds out whether the program already runs for this player, and speaks to the copy that does.
namespace platform {

class Instance {
public:
    // Locks the file `name` in `folder`, which is made when missing. The system releases it when the program ends.
    Instance(const std::string& folder, const std::string& name);
    ~Instance();
    Instance(const Instance&) = delete;
    Instance& operator=(const Instance&) = delete;

    bool IsFirst() const { return first; }
    // Posts a registered message to all windows of the first copy.
    bool Notify(unsigned message, uintptr_t wParam, intptr_t lParam) const;

private:
    void Listen();

    std::string name;
    int folder = -1;
    int lock = -1;
    int listener = -1;
    bool first = true;
};

}

#pragma once
#include <cstdint>
#include <stdexcept>

namespace swf {

// Thrown when a film is broken; never leaves the player.
struct Broken : std::runtime_error {
    using runtime_error::runtime_error;
};

// A few bytes of a film can ask for any amount of time or memory, so all work is paid from one of these.
class Allowance {
public:
    Allowance(int64_t amount, const char* complaint) : amount(amount), complaint(complaint) {}

    void Spend(int64_t cost) {
        spent += cost;
        if (spent > amount) throw Broken(complaint);
    }
    int64_t Spent() const { return spent; }

private:
    int64_t amount, spent = 0;
    const char* complaint;
};

}

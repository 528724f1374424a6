#pragma once
#include <string>
#include <vector>

namespace ispy {

// A scene's named timers, each of which fires after a random delay.
class Timers {
public:
    void Start(const std::string& name, float shortest, float longest, bool repeat);  // restarts one of that name
    void Stop(const std::string& name);
    std::vector<std::string> Advance(float seconds);  // the names of those that fire

private:
    struct Timer {
        std::string name;
        float shortest, longest;
        bool repeat;
        double due = 0;
    };

    void Arm(Timer& timer) const;

    std::vector<Timer> timers;
    double clock = 0;
};

}

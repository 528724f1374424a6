#include "game/ispy/Timers.h"

#include <algorithm>

#include "game/graphic/Numbers.h"

namespace ispy {

void Timers::Start(const std::string& name, float shortest, float longest, bool repeat) {
    const auto found = std::ranges::find(timers, name, &Timer::name);
    Timer& timer = found == timers.end() ? timers.emplace_back() : *found;
    timer = {name, shortest, longest, repeat};
    Arm(timer);
}

void Timers::Stop(const std::string& name) {
    std::erase_if(timers, [&](const Timer& timer) { return timer.name == name; });
}

std::vector<std::string> Timers::Advance(float seconds) {
    clock += seconds;
    std::vector<std::string> fired;
    for (auto timer = timers.begin(); timer != timers.end();) {
        const bool fires = timer->due < clock;
        if (fires) fired.push_back(timer->name);
        if (fires && timer->repeat) Arm(*timer);
        timer = fires && !timer->repeat ? timers.erase(timer) : timer + 1;
    }
    return fired;
}

void Timers::Arm(Timer& timer) const {
    timer.due = clock + Lerp(timer.shortest, timer.longest, float(RandomBelow(10000)) * 0.0001f);
}

}

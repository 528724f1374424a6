#pragma once
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"

namespace ispy {

// Starts or stops a timer.
class TimerAction : public Action {
    void Read(const XmlNode& node) override {
        id = node.GetString("id");
        shortest = node.GetFloat("time");
        longest = ReadFloat(node, "time_max", shortest);
        repeat = node.GetBool("multi");
        stop = node.GetBool("stop");
    }

    void Run() override { stop ? GetLevel().timers.Stop(id) : GetLevel().timers.Start(id, shortest, longest, repeat); }

    std::string id;
    float shortest = 0, longest = 0;
    bool repeat = false, stop = false;
};

}

#pragma once
#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/Level.h"
#include "game/ispy/SceneReaders.h"

namespace ispy {

// Opens or closes a close-up.
class SublocationAction : public Action {
public:
    explicit SublocationAction(const std::string& location = "", bool show = true) : location(location), show(show) {}

private:
    void Read(const XmlNode& node) override {
        location = node.GetString("location");
        show = ReadBool(node, "show", true);
    }

    void Run() override {
        if (GetLevel().FindSubLocation(location)) GetLevel().OpenSubLocation(location, show);
        else TellProblem(place, "there is no close-up \"" + location + "\"");
    }

    std::string location;
    bool show;
};

}

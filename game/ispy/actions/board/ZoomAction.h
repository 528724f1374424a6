#pragma once
#include <algorithm>
#include <memory>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/SceneReaders.h"
#include "game/ispy/SceneServices.h"
#include "game/ispy/actions/board/ISpyZoomActionHandler.h"

namespace ispy {

// Has the board magnify a part of the screen for a while.
class ZoomAction : public Action {
    void Read(const XmlNode& node) override {
        source = ReadSceneRect(node, "source");
        destination = ReadSceneRect(node, "dest");
        seconds = ReadWaitingTime(node, "time", 0);
        holdSeconds = ReadWaitingTime(node, "delay", 0);
        if (!HasSource()) TellProblem(node, "a zoom needs a \"source\" with width and height");
        if (node.HasChild("Action") || node.HasChild("Click"))
            handler = std::make_unique<ISpyZoomActionHandler>(*owner, node);
    }

    void Run() override {
        if (HasSource()) SceneServices::Current()->Zoom(source, destination, seconds, holdSeconds, handler.get());
    }

    bool HasSource() const { return source.width > 0 && source.height > 0; }

    Rect source, destination;
    float seconds = 0, holdSeconds = 0;
    std::unique_ptr<ISpyZoomActionHandler> handler;
};

}

#pragma once
#include <memory>
#include <utility>
#include <vector>

#include "framework/app/LumoAppBase.h"
#include "game/boards/talk/PopUpBox.h"

// The boxes that are on the screen together, the newest last. A click on one of them may remove them all.
class ShownBoxes {
public:
    explicit ShownBoxes(Lumo::LumoAppBase& app) : app(app) {}
    ~ShownBoxes() { Clear(); }

    void Add(std::unique_ptr<PopUpBox> box, Lumo::WidgetContainer& container) {
        container.AddWidget(boxes.emplace_back(std::move(box)).get());
    }
    void Clear() {
        for (auto& box : std::exchange(boxes, {})) {
            LeaveParent(*box);
            app.SafeDeleteWidget(box.release());
        }
    }

    PopUpBox* GetLast() const { return boxes.empty() ? nullptr : boxes.back().get(); }
    bool IsTyping() const { return GetLast() && GetLast()->IsTyping(); }
    void FinishTyping() {
        if (GetLast()) GetLast()->FinishTyping();
    }

private:
    Lumo::LumoAppBase& app;
    std::vector<std::unique_ptr<PopUpBox>> boxes;
};

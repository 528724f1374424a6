#pragma once
#include <functional>
#include <string>

#include "game/graphic/nodes/Graphic.h"

class BaseApp;

// The hint or shuffle button of a minigame, with the number of uses that are left. Its board passes the mouse on.
class MinigameInterfaceHint {
public:
    static constexpr int cUses = 3;

    // `use` returns whether it has helped; only then is it counted.
    MinigameInterfaceHint(BaseApp& app, const std::string& kind, std::function<bool()> use);

    void SetCount(int uses);
    int GetCount() const { return count; }
    Rect GetRect() const { return normalPicture->GetRect(); }

    void MouseMove(int x, int y);
    void MouseDown(int x, int y);
    void Draw(Lumo::Graphics& graphics);

    bool disabled = false;  // whatever its count

private:
    bool IsUsable() const { return count > 0 && !disabled; }

    BaseApp& app;
    std::function<bool()> use;
    bool shuffles;
    bool hover = false;
    int count = 0;
    Lumo::Ref<graphic::Graphic> normalPicture, hoverPicture, disabledPicture, countText;
};

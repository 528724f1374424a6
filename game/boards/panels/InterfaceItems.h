#pragma once
#include <string>

#include "game/graphic/nodes/Graphic.h"

class BaseApp;

// How many of a minigame's items are found: "03/12". The "items" element of its owner's layout places it.
class InterfaceItems {
public:
    InterfaceItems(BaseApp& app, const std::string& layoutPath);

    void Draw(Lumo::Graphics& graphics);
    std::string GetDigits() const;

    int found = 0, total = 0;

private:
    Lumo::Ref<graphic::Graphic> text;
    FloatPoint center;
};

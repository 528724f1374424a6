#pragma once
#include <string>

#include "framework/ui/Widget.h"
#include "game/shell/levels/LevelFactory.h"

class BaseApp;

// Shows how one screen gives way to the next. It lies over the new screen, which waits until it has finished. This one
// is over at once.
class BoardSwitchEffectBase : public Lumo::Widget {
public:
    explicit BoardSwitchEffectBase(BaseApp& app) : app(app) {}

    virtual bool CanSwitch(Lumo::Widget* newBoard, const std::string& name);
    virtual void StartSwitch(Board newBoard);
    virtual bool AcceptsBoard(Lumo::Widget*, const std::string&) { return true; }
    virtual bool Prepare() { return true; }  // the old screen is still there; false: switch without the effect
    virtual void Finish();

    void UpdatePartial(float) override { Finish(); }

protected:
    BaseApp& app;
};

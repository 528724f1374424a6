#pragma once
#include "game/ispy/Level.h"

namespace ispy {

// A scene larger than the screen. Its board moves the view.
class ScrollingLevel : public Level {
public:
    ScrollingLevel();

    void Draw(Lumo::Graphics& graphics) override;
    Layer* LayerAt(int x, int y) const override { return Level::LayerAt(x + scrollX, y + scrollY); }
    Layer* LayerInRect(const Rect& rect) const override;
    FloatPoint LevelToScreen(FloatPoint point) const override {
        return {point.x - float(scrollX), point.y - float(scrollY)};
    }
    FloatPoint ScreenToLevel(FloatPoint point) const override {
        return {point.x + float(scrollX), point.y + float(scrollY)};
    }

    int scrollX = 0, scrollY = 0;
    int viewWidth, viewHeight;  // for the board

protected:
    void LoadLayout(XmlFile& file, XmlFile& meta) override;
};

}

#include <gtest/gtest.h>

#include "framework/ui/WidgetManager.h"
#include "game/frame/WidgetSlides.h"
#include "tests/player/EmptyStage.h"
#include "tests/player/Player.h"

class Slides : public testing::Test {
protected:
    Slides() { widget->Resize(800, 500, 100, 40); }

    SampleGame game;
    Player player{game, cEmptyStage};
    WidgetSlides slides{player.App()};
    std::unique_ptr<Lumo::Widget> widget = std::make_unique<Lumo::Widget>();
};

TEST_F(Slides, AWidgetThatTurnsBackStillKnowsItsPlace) {
    slides.Start(*widget, WidgetSlides::In, true);
    slides.Update(0.5f);
    slides.Start(*widget, WidgetSlides::In, true);
    EXPECT_EQ(widget->x, (1024 + 800) / 2);
    EXPECT_NE(widget->manager, nullptr);

    slides.Start(*widget, WidgetSlides::Out, true);
    slides.Update(1);
    EXPECT_EQ(widget->GetRect(), Rect(800, 500, 100, 40));
    EXPECT_FALSE(widget->visible);
    EXPECT_EQ(widget->manager, nullptr);
}

TEST_F(Slides, AWidgetMayDieOnItsWay) {
    slides.Start(*widget, WidgetSlides::Out, true);
    widget.reset();
    slides.Update(0.1f);
    EXPECT_TRUE(slides.IsIdle());
}

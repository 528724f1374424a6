#include "GameTest.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/CursorFlight.h"
#include "game/boards/FourStateButton.h"
#include "platform/window/Window.h"

using ButtonTest = GameTest;

TEST_F(ButtonTest, ReadsItsLookFromAnElement) {
    MakePicture("plate", 120, 40, 0xFF102030);
    folder.Write("cfg.xml", "<Texts path='texts.xml'/>");
    folder.Write("texts.xml", "<text id='GO' value='Set sail'/>");
    app.LoadConfig();
    folder.Write("buttons.xml",
                 "<Full normal_image='plate' pressed_image='plate' text='GO' color='FF8000FF' disabled_color='zz0000ff'"
                 " offset='5;-3' xy='7, 9, 11'/><Empty/>");
    XmlFile file("buttons.xml");

    ButtonDesc full = ReadButtonDesc(app, file.GetChild("Full"));
    EXPECT_EQ(full.label, "Set sail");
    EXPECT_EQ(full.color, Color(255, 128, 0, 255));
    EXPECT_EQ(full.disabledColor, Color::Black);
    EXPECT_EQ(full.labelOffset, Point(5, -3));
    EXPECT_EQ(full.position, Point(7, 9));
    EXPECT_FALSE(full.hover);
    EXPECT_NE(full.normal, full.pressed);
    auto button = CreateFourStateButton(3, &app, full);
    EXPECT_EQ(button->GetRect(), Rect(7, 9, 120, 40));

    ButtonDesc empty = ReadButtonDesc(app, file.GetChild("Empty"));
    EXPECT_TRUE(empty.label.empty());
    EXPECT_TRUE(empty.font);
    EXPECT_EQ(CreateFourStateButton(3, &app, empty)->GetRect(), Rect(0, 0, 0, 0));
}

TEST_F(ButtonTest, SoundsAndShowsTheHandUnderTheMouse) {
    MakePicture("plate", 120, 40, 0xFF102030);
    ButtonDesc desc;
    desc.normal = app.GetImage("plate");
    auto button = CreateFourStateButton(3, &app, desc);
    app.widgetManager->AddWidget(button.get());
    app.widgetManager->MouseMove(60, 20);
    EXPECT_EQ(app.sounds->heard, "buttonhover ");
    EXPECT_EQ(app.cursorNum, 13);
    app.widgetManager->MouseDown(60, 20, 1);
    EXPECT_EQ(app.sounds->heard, "buttonhover buttonclick ");
    EXPECT_EQ(app.cursorNum, 14);
    app.widgetManager->MouseUp(60, 20, 1);
    app.widgetManager->MouseMove(300, 300);
    EXPECT_EQ(app.cursorNum, 0);
    button.reset();
    EXPECT_EQ(app.widgetManager->GetWidgetAt(60, 20), nullptr);
}

TEST_F(ButtonTest, ColoursItsLabelByWhetherItCanBePressed) {
    FourStateButton button(0, &app, Color(1, 2, 3), Color(4, 5, 6));
    Lumo::Graphics nowhere;
    button.Draw(nowhere);
    EXPECT_EQ(button.GetColor(FourStateButton::HoverLabelColor), Color(1, 2, 3));
    button.SetDisabled(true);
    button.Draw(nowhere);
    EXPECT_EQ(button.GetColor(FourStateButton::LabelColor), Color(4, 5, 6));
    button.SetDisabled(false);
    button.Draw(nowhere);
    EXPECT_EQ(button.GetColor(FourStateButton::LabelColor), Color(1, 2, 3));
}

TEST_F(ButtonTest, CursorFliesToTheMiddleAndIsFreeAgain) {
    platform::SetPointerPosition({5, 7});
    CursorFlight flight(app);
    flight.Start();
    flight.Start();
    EXPECT_EQ(app.CursorPinCount, 1);
    EXPECT_EQ(flight.GetCurrent(), Point(5, 7));
    int steps = 0;
    for (; flight.IsRunning(); ++steps) flight.Update(0.01f);
    EXPECT_NEAR(steps, 151, 1);
    EXPECT_EQ(app.CursorPinCount, 0);
    EXPECT_NEAR(platform::PointerPosition().x, 400, 110);
    EXPECT_NEAR(platform::PointerPosition().y, 300, 110);
}

TEST_F(ButtonTest, ABoardThatGoesDuringTheFlightFreesTheCursor) {
    { CursorFlight(app).Start(); }
    EXPECT_EQ(app.CursorPinCount, 0);
}

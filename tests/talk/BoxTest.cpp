#include "framework/app/xml/XmlFile.h"
#include "framework/ui/WidgetManager.h"
#include "game/boards/tips/ToolTipArrow.h"
#include "tests/talk/Stage.h"

using Boxes = Stage;

TEST(VisibleCharacters, AreNotTheColourTags) {
    const std::pair<const char*, int> cases[] = {{"", 0}, {"^FF0000^ab", 2}, {"a^^b", 3}, {"ab^FF", 2}, {"né^", 2}};
    for (auto [text, count] : cases) EXPECT_EQ(CountVisibleCharacters(text), count) << text;
}

TEST_F(Boxes, ASpeechBoxStaysOnTheScreenAndItsTailAtTheAnchor) {
    Open("<Nothing/>");
    const auto place = [&](Point anchor, int xoff, bool vertical) {
        DialogFrame frame;
        frame.text = "The fleet is still out.";
        frame.widthLimit = 550;
        frame.anchor = anchor;
        frame.xoff = xoff;
        frame.vertical = vertical;
        const DialogFrameDiag box(player->App(), frame, {0, 0, {20, 20, 20, 20}}, nullptr, nullptr);
        return std::array{box.x, box.y, box.PlaceArrow().x, box.PlaceArrow().y, box.width, box.height};
    };
    const int width = place({}, 0, true)[4], height = place({}, 0, true)[5];
    EXPECT_EQ(place({350, 250}, 400, true), (std::array{290, 174 - height, 320, 157, width, height}));
    EXPECT_EQ(place({780, 250}, 0, false), (std::array{840 - width, 321, 750, 241, width, height}));
    EXPECT_EQ(place({20, 30}, 0, true), (std::array{0, 0, 15, height - 17, width, height}));
    EXPECT_EQ(place({1010, 250}, 400, false), (std::array{1024 - width, 321, 964, 241, width, height}));
}

TEST_F(Boxes, TypingTakesItsTimeForEachLetter) {
    Open("<Nothing/>");
    for (auto [delay, steps] : {std::pair{0.1f, 50}, {0.0f, 30}}) {
        PopUpBox box(nullptr, {}, "^FF0000^ab", {0.3f, delay, {}}, nullptr, {});
        int step = 0;
        for (; box.IsTyping(); ++step) box.Update();
        EXPECT_NEAR(step, steps, 1);
    }
}

TEST_F(Boxes, ATooltipStandsOnItsSideOfThePointAndLetsTheMouseThrough) {
    Open("<Nothing/>");
    ToolTipHolder holder(player->App());
    holder.Load("interface/tutorial.xml");
    using enum ToolTipSide;
    const struct {
        ToolTipSide side;
        Point point, box, arrow;
    } cases[] = {{Top, {10, 100}, {0, 136}, {30, 89}},
                 {Top, {900, 100}, {660, 136}, {872, 89}},
                 {Bottom, {1000, 700}, {724, 543}, {964, 646}},
                 {Left, {500, 0}, {160, 0}, {443, 21}},
                 {Right, {500, 767}, {541, 648}, {495, 693}}};
    for (const auto& one : cases) {
        holder.Clear();
        holder.Show(nullptr, one.side, "A hint", board->manager, false, {300, 120}, one.point);
        const Lumo::Widget *box = player->Find<PopUpBox>(), *arrow = player->Find<BoxArrow>();
        EXPECT_EQ(box->GetRect(), Rect(one.box.x, one.box.y, 300, 120));
        EXPECT_EQ((Point{arrow->x, arrow->y}), one.arrow);
        player->Move(Player::CenterOf(*arrow));
        EXPECT_EQ(board->manager->over, board);
    }
    holder.ShowChained(nullptr, Left, "More", board->manager, false, {200, 120}, {5, -7});
    EXPECT_EQ(player->Find<PopUpBox>()->GetRect(), Rect(294, 641, 200, 120));
}

TEST_F(Boxes, AMinigamesArrowIsCutFromItsStrip) {
    Open(R"(<Arrow path="interface/btn_normal" length="3" ox="10" oy="40"/>)");
    XmlFile file("stage.xml");
    ToolTipArrow arrow;
    LoadToolTipArrow(file.GetChild("Arrow"), arrow);
    arrow.PointAt(300, 200);
    EXPECT_EQ(arrow.frames.size(), 3u);
    EXPECT_EQ(arrow.GetRect(), Rect(290, 160, 50, 44));
    EXPECT_TRUE(arrow.needCursorChange);
}

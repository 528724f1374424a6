#include <gmock/gmock.h>

#include "framework/ui/flash/FlashWidget.h"
#include "platform/system/Modules.h"
#include "tests/FilmFiles.h"
#include "tests/player/EmptyStage.h"
#include "tests/player/Player.h"

namespace widget_test {

using namespace film_files;
using namespace testing;
using platform::Box;
using Mouse = platform::FlashControl::Mouse;

// A widget at 10, 20 within another at 100, 200, above the running game.
class FlashWidgetTest : public Test, public Lumo::FlashListener {
protected:
    FlashWidgetTest() {
        const Bytes square = Shape(1, Solid(0xFFFF0000), Square(0, 0, 20)) + Place(1, 1) + Times(5, cShow);
        game.Write(
            "a.swf",
            Film{square + Place(1, 0, Move(50, 0)) + Actions(Command("say", "hello")) + Times(20, cShow)}.Make());
    }
    void Show() {
        flash = std::make_unique<Lumo::FlashWidget>();
        flash->id = 7;
        flash->listener = this;
        flash->backgroundColor = {0, 255, 0};
        flash->Resize(10, 20, 100, 100);
        holder.Resize(100, 200, 300, 300);
        holder.AddWidget(flash.get());
        player.App().widgetManager->AddWidget(&holder);
    }
    uint32_t Pixel(int x, int y) { return player.Look()->GetBits()[(220 + y) * 1024 + 110 + x] & 0xFFFFFF; }

    void FlashAnimationEnded(int id) override { heard.push_back("end of " + std::to_string(id)); }
    void FlashCommand(int, const std::string& command, const std::string& arguments) override {
        heard.push_back(command + " " + arguments);
    }

    SampleGame game;
    Player player{game, cEmptyStage};
    Lumo::Widget holder;
    std::unique_ptr<Lumo::FlashWidget> flash;
    std::vector<std::string> heard;
};

TEST_F(FlashWidgetTest, PlaysOverItsBackgroundAndReportsCommandsAndTheEndOnce) {
    Show();
    ASSERT_TRUE(flash->StartAnimation("a.swf"));
    EXPECT_EQ(flash->GetVariable("_root._totalframes"), "25");
    EXPECT_THAT((std::array{Pixel(5, 5), Pixel(55, 5)}), ElementsAre(0xFF0000, 0x00FF00));
    player.Wait(0.5f);
    EXPECT_THAT((std::array{Pixel(5, 5), Pixel(55, 5)}), ElementsAre(0x00FF00, 0xFF0000));
    player.Wait(1);
    flash->PauseAnimation();
    flash->UnpauseAnimation();
    player.Wait(1);
    EXPECT_EQ(flash->GetCurrentFrame(), 24);
    EXPECT_THAT(heard, ElementsAre("say hello", "end of 7"));

    EXPECT_FALSE(flash->StartAnimation("none.swf"));
    EXPECT_THAT(player.TakeErrors(), HasSubstr("none.swf: the film is missing"));
}

TEST_F(FlashWidgetTest, ButtonsFollowTheMouseAndRunTheirActionsOnRelease) {
    const Bytes shapes = Shape(1, Solid(0xFFFF0000), Square(0, 0, 20)) + Shape(2, Solid(0xFF0000FF), Square(0, 0, 20)) +
                         Shape(3, Solid(0xFFFFFFFF), Square(0, 0, 20)) + Shape(4, Solid(0), Square(0, 0, 40)) +
                         Sprite(5, Place(1, 4) + cShow);
    const std::vector<Bytes> parts{ButtonPart(1, 1), ButtonPart(2, 2), ButtonPart(4, 3), ButtonPart(8, 5)};
    const Bytes onRelease = Command("say", "hello") + GoTo(2);
    for (const Bytes& button : {Button(6, parts, onRelease), NewerButton(6, parts, onRelease)}) {
        const Bytes waiting = Place(1, 6, Move(50, 50)) + cShow + Actions(cStop) + cShow;
        game.Write("b.swf", Film{shapes + button + waiting + Remove(1) + cShow}.Make());
        heard.clear();
        Show();
        flash->StartAnimation("b.swf");
        player.Wait(0.2f);
        const auto looks = [&] { return std::pair(Pixel(55, 55), player.App().RequestedCursor); };
        const Point inside{110 + 85, 220 + 85}, outside{110 + 10, 220 + 10};
        player.Move(outside);
        EXPECT_EQ(looks(), std::pair(0xFF0000u, 0));
        player.Move(inside);
        EXPECT_EQ(looks(), std::pair(0x0000FFu, 1));
        player.Press(inside);
        EXPECT_EQ(looks(), std::pair(0xFFFFFFu, 1));
        player.Move(outside);
        EXPECT_EQ(looks(), std::pair(0xFF0000u, 0));
        player.Release(outside);
        player.Drag(outside, inside);
        EXPECT_EQ(flash->GetCurrentFrame(), 1);  // only a click counts
        player.Click(inside);
        EXPECT_EQ(flash->GetCurrentFrame(), 2);
        EXPECT_EQ(looks(), std::pair(0x00FF00u, 0));
        EXPECT_THAT(heard, ElementsAre("end of 7", "say hello"));
        player.App().widgetManager->RemoveWidget(&holder);
        holder.RemoveWidget(flash.get());
    }
    EXPECT_EQ(player.TakeErrors(), "");
}

TEST_F(FlashWidgetTest, PausesCountAndSoDoesAnInactiveApplication) {
    player.App().active = false;
    Show();
    flash->PauseAnimation();
    ASSERT_TRUE(flash->StartAnimation("a.swf"));
    player.App().active = true;
    player.Wait(0.5f);
    EXPECT_EQ(flash->GetCurrentFrame(), 0);
    flash->UnpauseAnimation();
    player.Wait(0.1f);
    const int frame = flash->GetCurrentFrame();
    EXPECT_GT(frame, 0);

    player.App().active = false;
    player.Wait(2);
    EXPECT_EQ(flash->GetCurrentFrame(), frame);
    EXPECT_THAT(heard, IsEmpty());
    player.App().active = true;
    player.Wait(2);
    EXPECT_THAT(heard, Contains("end of 7"));
}

TEST_F(FlashWidgetTest, WithoutTheControlItShowsItsBackgroundAndEndsAtOnce) {
    platform::ReplacedSymbol missing("flash.ocx");
    Show();
    EXPECT_TRUE(flash->StartAnimation("a.swf"));
    player.Click(*flash);
    EXPECT_THAT(heard, ElementsAre("end of 7"));
    EXPECT_EQ(flash->GetCurrentFrame(), -1);
    EXPECT_EQ(Pixel(5, 5), 0x00FF00u);
}

// Paints one colour, wants the hand cursor, and records the mouse events that it gets.
struct FakeControl : platform::FlashControl {
    static std::unique_ptr<FlashControl> Create(platform::FlashSite& newSite, platform::FlashEvents&) {
        site = &newSite;
        told.clear();
        return std::make_unique<FakeControl>();
    }
    void SetObjectRect(const Box&) override {}
    void SetQuality(const std::string&) override {}
    void SetMovie(const std::string&) override {}
    bool Play() override { return true; }
    void StopPlay() override {}
    void Rewind() override {}
    void GotoFrame(int) override {}
    void Advance(float) override {}
    bool IsPlaying() const override { return true; }
    int CurrentFrame() const override { return 0; }
    std::string GetVariable(const std::string&) const override { return ""; }
    void Draw(uint32_t* pixels, const Box& part) override {
        for (int y = part.y; y < part.y + part.height; ++y) std::fill_n(pixels + y * 100 + part.x, part.width, paint);
    }
    void OnMouse(Mouse event, int x, int y) override { told.push_back({event, x, y}); }
    bool WantsHandCursor() const override { return true; }

    static inline platform::FlashSite* site;
    static inline uint32_t paint;
    static inline std::vector<std::tuple<Mouse, int, int>> told;
};

TEST_F(FlashWidgetTest, RepaintsTheUnionOfWhatIsInvalidAndPassesOnTheLeftButton) {
    platform::ReplacedSymbol fake("flash.ocx", "CreateControl", reinterpret_cast<void*>(FakeControl::Create));
    Show();
    FakeControl::paint = 0xFF111111;
    player.Look();
    FakeControl::paint = 0xFF222222;
    for (const Box box : {Box{120, 230, 5, 5}, Box{150, 260, 5, 5}}) FakeControl::site->InvalidateRect(&box);
    EXPECT_THAT((std::array{Pixel(9, 9), Pixel(10, 10), Pixel(44, 10), Pixel(45, 44)}),
                ElementsAre(0x111111, 0x222222, 0x222222, 0x111111));

    player.Click({150, 250}, Player::Right);
    EXPECT_THAT(FakeControl::told, Each(FieldsAre(Mouse::Move, 150, 250)));
    player.Drag({150, 250}, {160, 260});
    EXPECT_THAT(FakeControl::told, IsSupersetOf({std::tuple(Mouse::Down, 150, 250), std::tuple(Mouse::Drag, 160, 260),
                                                 std::tuple(Mouse::Up, 160, 260)}));
    EXPECT_EQ(player.App().RequestedCursor, 1);
    player.Move({300, 400});
    EXPECT_EQ(player.App().RequestedCursor, 0);
}

}

#include "tests/frame/DummyBoards.h"
#include "tests/player/EmptyStage.h"

class HintFlight : public WithDummy {
protected:
    HintFlight() {
        game.Write("start.xml", R"(<NaturalCubicSpline><Point x="0" y="0"/><Point x="50" y="0"/><Point x="100" y="0"/>
                                   </NaturalCubicSpline>)");
        game.Write("circle.xml", R"(<NaturalCubicSpline><Point x="0" y="0"/><Point x="79" y="0"/><Point x="79" y="79"/>
                                    </NaturalCubicSpline>)");
        player = std::make_unique<Player>(game, cEmptyStage);
    }
    HintEffects Load(const std::string& start, const std::string& circle, int speed) {
        XmlFile file;
        const XmlNode element = file.AddChild("HintEffects");
        element.SetAttribute("qspotSplinePath", start);
        element.SetAttribute("circleSplinePath", circle);
        element.SetAttribute("kolbaToObjParticles", "ps/frame/hint_light.ps");
        element.SetIntAttribute("manaOffsetPerSecond", speed);
        return HintEffects(element);
    }
    static std::vector<Point> AfterStart(const im::NaturalCubicSpline& path) {
        return {path.GetPoints().begin() + 3, path.GetPoints().end()};
    }
};

TEST_F(HintFlight, APathLeadsToItsTargetAndRoundIt) {
    const HintEffects flight = Load("start.xml", "circle.xml", 100);
    using Points = std::vector<Point>;
    EXPECT_EQ(AfterStart(flight.BuildPath({350, 0}, 0, 90, 90)), (Points{{350, 0}}));
    EXPECT_EQ(AfterStart(flight.BuildPath({500, 0}, 0, 90, 90)), (Points{{232, 0}, {364, 0}, {500, 0}}));
    EXPECT_EQ(AfterStart(flight.BuildPath({200, 0}, 2, 160, 80)),
              (Points{{200, 0}, {358, 0}, {358, 79}, {200, 0}, {358, 0}, {358, 79}}));
}

TEST_F(HintFlight, ItRunsUntilTheLastSparkIsGoneAndCanBeHurried) {
    HintEffects flight = Load("start.xml", "circle.xml", 100);
    const auto after = [&](int steps) {
        while (steps-- > 0) flight.Update(0.01f);
        return std::pair(flight.IsFlying(), flight.IsRunning());
    };
    flight.StartFlight({900, 0}, 0, 0, 0);
    EXPECT_EQ(after(200), std::pair(true, true));
    flight.Hurry(100);
    EXPECT_EQ(after(95), std::pair(true, true));
    EXPECT_EQ(after(10), std::pair(false, true));
    EXPECT_EQ(after(100), std::pair(false, false));
}

TEST_F(HintFlight, NoneStartsThatCouldNotEnd) {
    const struct {
        const char *start, *circle;
        int speed;
        bool flies;
    } cases[] = {
        {"", "circle.xml", 100, false}, {"start.xml", "circle.xml", 0, false}, {"start.xml", "start.xml", 100, true}};
    for (const auto& [start, circle, speed, flies] : cases) {
        HintEffects flight = Load(start, circle, speed);
        flight.StartParticleFlight({200, 0}, {300, 0}, 90, 90);
        flight.StartFlightTo({200, 0}, {300, 0}, 90, 90);
        EXPECT_EQ(flight.IsRunning(), flies);
        for (int i = 0; i < 1000; ++i) flight.Update(0.01f);
        EXPECT_FALSE(flight.IsRunning());
    }
}

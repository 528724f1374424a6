#pragma once
#include "game/boards/finish/Banner.h"

// The notice that time is up. It stays on the screen.
class TimeUpEffect {
public:
    explicit TimeUpEffect(Point center) : banner(UnfoldBanner("interface/time_up", center)) {}

    void Update(float seconds) { banner->UpdateEffectors(seconds); }
    void Draw(Lumo::Graphics& graphics) { banner->Draw(graphics); }
    bool IsFinished() const { return banner->EffectorsFinished(); }

private:
    Lumo::Ref<graphic::Graphic> banner;
};

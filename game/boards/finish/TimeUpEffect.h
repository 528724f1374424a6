#pragma once
#include "game/boards/finish/Banner.h"

// The notice that the time is over. It stays.
class TimeUpEffect {
public:
    explicit TimeUpEffect(Point center) : banner(UnfoldBanner("interface/time_up", center)) {}

    void Update(float seconds) { banner->UpdateEffectors(seconds); }
    void Draw(Lumo::Graphics& graphics) { banner->Draw(graphics); }
    bool IsFinished() const { return banner->EffectorsFinished(); }

private:
    Lumo::Ref<graphic::Graphic> banner;
};

#pragma once
#include <algorithm>
#include <vector>

#include "game/graphic/Numbers.h"
#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Makes its node swell and shrink about its middle, whatever point it turns about. The sizes are spread evenly over the
// window; afterwards the node has its own size again.
class PulseEffector : public Effector {
public:
    PulseEffector(const TimeWindow& window, const std::vector<float>& sizes) : Effector(window), sizes(sizes) {}
    Lumo::Ref<Effector> Clone() const override { return new PulseEffector(*this); }

    void SetTarget(Graphic* node) override {
        Effector::SetTarget(node);
        ownScale = {node->scaleX, node->scaleY};
    }
    void ReplaceTarget(Graphic* old, Graphic* now) override {
        if (target == old && !now && started) SetSize(1);
        Effector::ReplaceTarget(old, now);
    }

protected:
    void Apply() override {
        const float place = GetLinearProgress() * float(sizes.size() - 1);
        const size_t next = std::min(size_t(place) + 1, sizes.size() - 1);
        SetSize(Lerp(sizes[next - 1], sizes[next], place - float(next - 1)));
    }

private:
    void SetSize(float size) {
        target->SetScaleX(ownScale.x * size);
        target->SetScaleY(ownScale.y * size);
        target->swell = size;
    }

    std::vector<float> sizes;
    FloatPoint ownScale;
};

}

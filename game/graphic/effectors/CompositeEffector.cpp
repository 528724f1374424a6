#include "game/graphic/effectors/CompositeEffector.h"

#include <algorithm>
#include <numbers>
#include <string>

#include "framework/app/basics/Helpers.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/AlphaEffector.h"
#include "game/graphic/effectors/AnimationEffector.h"
#include "game/graphic/effectors/RelativeMoveEffector.h"
#include "game/graphic/effectors/RotateEffector.h"
#include "game/graphic/effectors/ScaleAdvEffector.h"

namespace graphic {

namespace {

Effector* ReadAnimation(const XmlNode& node) { return new AnimationEffector(ReadStartEnd(node), node.GetFloat("fps")); }

// Leads to a place, wherever the node comes from.
class PlaceStep : public RelativeMoveEffector {
public:
    using RelativeMoveEffector::RelativeMoveEffector;
    Lumo::Ref<Effector> Clone() const override { return new PlaceStep(*this); }

protected:
    FloatPoint GetWay() const override {
        return SubtractPoints(GetCurrentPoint(), path->FindPlaceWithout(step, *target));
    }
};

template <class Step> Effector* ReadMove(const XmlNode& node) {
    FloatPoint from = ReadXYPair("src", node), to = ReadXYPair("dst", node);
    return new Step(ReadStartEnd(node), ReadCurveModifier(node), from.x, from.y, to.x, to.y);
}

Effector* ReadScale(const XmlNode& node) {
    FloatPoint from = ReadXYPair("src", node), to = ReadXYPair("dst", node);
    return new ScaleAdvEffector(ReadStartEnd(node), from.x, to.x, from.y, to.y, ReadCurveModifier(node));
}

Effector* ReadRotate(const XmlNode& node) {
    auto radians = [&node](const char* name) { return node.GetFloat(name) * std::numbers::pi_v<float> / 180; };
    return new RotateEffector(ReadStartEnd(node), radians("src"), radians("dst"));
}

Effector* ReadAlpha(const XmlNode& node) {
    return new AlphaEffector(ReadStartEnd(node), float(node.GetInt("src")), float(node.GetInt("dst")));
}

struct CompositePart {
    const char* name;
    Effector* (*read)(const XmlNode&);
};

constexpr CompositePart cCompositeParts[] = {
    {"animation", ReadAnimation},
    {"move", ReadMove<RelativeMoveEffector>},
    {"move_abs", ReadMove<PlaceStep>},
    {"scale", ReadScale},
    {"rotate", ReadRotate},
    {"alpha", ReadAlpha},
};

}

void CompositeEffector::LoadEffect(const XmlNode& element) {
    timeout = element.GetFloat("timeout");
    timeoutMax = timeout + element.GetFloat("timeoutrand");
    for (XmlNode effect = element.GetChild("Effect"); effect.IsValid(); effect.Next()) {
        const std::string name = effect.GetString("name");
        const auto part = std::ranges::find(cCompositeParts, name, &CompositePart::name);
        if (part != std::end(cCompositeParts)) AddChild(part->read(effect));
        else TellProblem(effect, "a composite effect has no part \"" + name + "\"");
    }
}

void CompositeEffector::AddChild(const Lumo::Ref<Effector>& child) {
    children.push_back(child);
    UpdateEnd();
}

void CompositeEffector::UpdateEnd() {
    float longest = 0;
    for (const auto& child : children) longest = std::max(longest, child->window.end);
    window.end = window.start + longest;
}

Lumo::Ref<Effector> CompositeEffector::Clone() const {
    Lumo::Ref<CompositeEffector> clone = new CompositeEffector(*this);
    clone->time = 0;
    clone->active = true;
    clone->started = false;
    const auto path = std::make_shared<MovePath>();
    int steps = 0;
    for (auto& child : clone->children) {
        child = child->Clone();
        child->time = 0;
        child->active = true;
        if (auto* move = dynamic_cast<RelativeMoveEffector*>(child.Get())) move->FollowPath(path, steps++);
    }
    clone->UpdateEnd();
    // Only the window waits: the children start at once.
    float pause = timeout + Rand(timeoutMax - timeout);
    clone->window.start += pause;
    clone->window.end += pause;
    return clone;
}

void CompositeEffector::SetTarget(Graphic* node) {
    Effector::SetTarget(node);
    for (const auto& child : children) child->SetTarget(node);
}

void CompositeEffector::ReplaceTarget(Graphic* old, Graphic* now) {
    Effector::ReplaceTarget(old, now);
    for (const auto& child : children) child->ReplaceTarget(old, now);
}

void CompositeEffector::Update(float seconds) {
    time += seconds;
    Effector::Process();
    for (const auto& child : children) child->Update(seconds);
}

// The node calls it once when it takes the effector, and may be drawn before the first step.
void CompositeEffector::Process() {
    Effector::Process();
    for (const auto& child : children) child->Process();
}

// Of its own steps, one that lasts longer goes on when the newer one has ended.
void CompositeEffector::GiveWayTo(const Effector& newer) {
    const bool isOwn = std::ranges::count(children, &newer, &Lumo::Ref<Effector>::Get) > 0;
    for (const auto& child : children)
        if (!isOwn || child->window.end <= newer.window.end) child->GiveWayTo(newer);
}

}

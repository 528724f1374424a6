#pragma once
#include <algorithm>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/effectors/Effector.h"

namespace graphic {

// Several effectors run as one effect, as designers describe them in data files. A loaded one is a prototype: play it
// by giving a clone to a node. The clone counts as finished a random pause after its last effector has ended.
class CompositeEffector : public Effector {
public:
    CompositeEffector() : Effector({0, 10}) {}
    Lumo::Ref<Effector> Clone() const override;

    void LoadEffect(const XmlNode& element);
    void AddChild(const Lumo::Ref<Effector>& child);
    float GetLongestTime() const { return window.end + std::max(timeout, timeoutMax); }  // of any clone

    void SetTarget(Graphic* node) override;
    void ReplaceTarget(Graphic* old, Graphic* now) override;
    void Update(float seconds) override;
    void Process() override;
    void GiveWayTo(const Effector& newer) override;

private:
    void UpdateEnd();

    std::vector<Lumo::Ref<Effector>> children;
    float timeout = 0;  // seconds, the shortest and the longest pause
    float timeoutMax = 0;
};

}

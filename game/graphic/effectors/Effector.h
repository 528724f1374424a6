#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/app/basics/RefCounted.h"
#include "game/graphic/effectors/TimeWindow.h"

namespace graphic {

class Graphic;

// Changes one thing about its node over a window of time. The node that has it steps it and drops it when it has ended.
class Effector : public Lumo::RefCounted {
public:
    explicit Effector(const TimeWindow& window = {}) : window(window) {}
    Effector(const Effector& other);  // acts on nothing until a node takes it
    virtual Lumo::Ref<Effector> Clone() const { return new Effector(*this); }

    virtual void SetTarget(Graphic* node) { target = node; }
    // Moves on to another node, or lets go of one that dies, without starting again.
    virtual void ReplaceTarget(Graphic* old, Graphic* now);

    virtual void Update(float seconds);
    virtual void Process();  // acts for the present time; without a target only the clock runs
    virtual bool IsFinished() const { return !active && HasEnded(); }
    virtual bool HasStarted() const { return window.start <= time; }
    // Ends if the newer one, which is just beginning, changes the same thing. The node keeps its present state.
    virtual void GiveWayTo(const Effector& newer);

    Graphic* target = nullptr;  // not owned: the node owns the effector
    TimeWindow window;
    float time = 0;
    bool active = true;
    bool started = false;

protected:
    virtual void Apply() {}
    virtual void OnStart() {}  // before the first Apply within the window; a step across all of it skips this
    virtual void OnFinish() {}
    virtual bool IsReplacedBy(const Effector& /*newer*/) const { return false; }

    // 0 at the window's start, 1 at its end, and beyond when endless.
    float GetLinearProgress() const;
    void Finish();

private:
    bool HasEnded() const { return !(time < window.end); }  // also for a file's "nan"
};

}

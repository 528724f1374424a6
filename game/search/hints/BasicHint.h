#pragma once

namespace Lumo {
class Graphics;
}

namespace ispy {

class Interface;
class Object;

// Points the player at one object, until that is found. The play interface owns one at a time, and drops it when it has
// ended.
class BasicHint {
public:
    BasicHint(Interface& play, Object& target) : play(play), target(target) {}
    BasicHint(const BasicHint&) = delete;
    BasicHint& operator=(const BasicHint&) = delete;
    virtual ~BasicHint() = default;

    virtual void MouseMove(int /*x*/, int /*y*/) {}
    virtual bool ClaimsCursor() { return false; }
    virtual void Update(float /*seconds*/) {}
    virtual void Draw(Lumo::Graphics&) {}
    virtual void OnObjectFound(Object* object) { ended |= object == &target; }
    bool HasEnded() const { return ended; }

    Interface& play;
    Object& target;

protected:
    bool ended = false;
};

}

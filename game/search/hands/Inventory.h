#pragma once
#include "framework/display/geometry/FloatPoint.h"

namespace ispy {

class Level;
class Object;

// What the play interface asks of the panel that holds the player's items.
class Inventory {
public:
    virtual ~Inventory() = default;
    void InitFromLevel(const Level& level);

    virtual FloatPoint GetTargetPoint(const Object& item) = 0;  // where a found one flies, on the screen
    virtual void AddObject(Object& item) = 0;
    virtual void AddInitialItem(Object& item) { AddObject(item); }
    virtual Object* RemoveObject(Object& item) = 0;  // the one that takes its place in the hand, if any
    virtual void DropUnusable() {}

    // The item in the hand.
    virtual Object* GetHeldObject() const = 0;
    virtual void ShowHeldCursor(bool /*inScene*/) {}
    virtual void ReturnHeldToSlot(Object& /*replacement*/) {}
    virtual void ReleaseHeld() = 0;
};

}

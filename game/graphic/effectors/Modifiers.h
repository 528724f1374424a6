#pragma once
#include "framework/app/basics/Ref.h"
#include "framework/app/basics/RefCounted.h"

class XmlNode;

// A piece of the cosine between the angles a and b, stretched so that it runs from 0 to 1 as t does. Beyond that it
// stays at 1.
float CosInterpolate(float t, float a, float b);
float CosEaseInOut(float t);
float EaseOutIn(float t);  // fast at both ends, resting in the middle

// Curves that make an effector start or end softly. They have no state, so effectors share them.
namespace graphic::modifiers {

class BaseModifier : public Lumo::RefCounted {
public:
    virtual float Apply(float t) const { return t; }
    virtual Lumo::Ref<BaseModifier> Clone() const { return new BaseModifier(*this); }
};

// Slow, then fast.
class SinExpand : public BaseModifier {
public:
    float Apply(float t) const override;
    Lumo::Ref<BaseModifier> Clone() const override { return new SinExpand(*this); }
};

// Fast, then slow.
class SinDiminish : public BaseModifier {
public:
    float Apply(float t) const override;
    Lumo::Ref<BaseModifier> Clone() const override { return new SinDiminish(*this); }
};

// Slow at both ends.
class FullArc : public BaseModifier {
public:
    float Apply(float t) const override { return CosEaseInOut(t); }
    Lumo::Ref<BaseModifier> Clone() const override { return new FullArc(*this); }
};

}

// The curve that an element's "func" names; null, which is linear, for any other word.
Lumo::Ref<graphic::modifiers::BaseModifier> ReadCurveModifier(const XmlNode& element);

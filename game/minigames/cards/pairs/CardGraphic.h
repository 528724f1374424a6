#pragma once
#include <memory>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/effectors/Modifiers.h"
#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"

// A playing card with two sides. It turns over, and grows and sparkles while it is selected. Its place is its centre.
class CardGraphic {
public:
    CardGraphic(const XmlNode& element, int value, const ParticlesWrapper& selectedModel,
                const ParticlesWrapper& turnEndModel);

    bool HasPictures() const { return face->HasImage() && back->HasImage(); }
    int GetValue() const { return value; }

    // Place.
    void SetPosition(FloatPoint position);
    FloatPoint GetPosition() const { return GetShown().center; }
    Rect GetRect() const { return GetShown().GetRect(); }
    Rect GetRestingRect(Point position) const;  // as it would lie there, neither turning nor selected
    void MoveTo(FloatPoint target, float seconds, const Lumo::Ref<graphic::modifiers::BaseModifier>& curve);

    // Sides.
    void SetFaceUp(bool up);  // at once
    void Flip(float delay);
    void TurnTo(bool up);  // flips, unless that side is up or about to be
    bool IsFaceUp() const { return faceUp; }

    void SetSelected(bool on);
    bool IsSelected() const { return selected; }

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;
    bool IsIdle() const;
    void FinishAnimations();
    void StopParticles();

private:
    graphic::Graphic& GetShown() const { return faceUp ? *face : *back; }
    graphic::Graphic& GetHidden() const { return faceUp ? *back : *face; }
    void UpdateTurn();

    Lumo::Ref<graphic::Graphic> face, back;
    float flopTime, baseScale, selectedScale;
    int value;
    bool faceUp = false, selected = false;
    Lumo::Ref<graphic::Effector> narrowing, widening;  // the halves of a turn that are still to end
    std::unique_ptr<ParticlesWrapper> selectedParticles, turnEndParticles;
};

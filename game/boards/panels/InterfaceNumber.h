#pragma once
#include <memory>

#include "game/graphic/nodes/Graphic.h"
#include "game/graphic/particles/ParticlesWrapper.h"

class BaseApp;

// A number on the score sheet.
class InterfaceNumber {
public:
    explicit InterfaceNumber(BaseApp& app);

    void SetValue(int value) { text->SetText(std::to_string(value)); }
    std::string GetText() const { return text->GetText(); }
    void Pulse();  // it drops into its place, with a burst
    void Bump();   // it swells for a moment
    void StopBurst();
    bool IsAtRest() const { return text->EffectorsFinished(); }

    void SetCenter(Point center);
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);

private:
    Lumo::Ref<graphic::Graphic> text;
    std::unique_ptr<ParticlesWrapper> burst;  // may be null
};

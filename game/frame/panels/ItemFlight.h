#pragma once
#include "framework/app/basics/Ref.h"
#include "game/graphic/particles/ParticlesWrapper.h"

// Wipes one picture away to the right and reveals another behind it, while a trail of sparks runs along.
// (K7FoundEffect is the flight of a found thing.)
class ItemFlight {
public:
    explicit ItemFlight(const XmlNode& element);

    void Start(const Lumo::Ref<Lumo::Image>& out, const Lumo::Ref<Lumo::Image>& in, Point corner);
    bool IsRunning() const { return running; }  // until the last spark is gone
    bool Update(float seconds);                 // whether it runs on
    void Draw(Lumo::Graphics& graphics) const;
    void Clear();

private:
    float GetProgress() const;

    ParticlesWrapper trail;
    FloatPoint from, to;
    float duration;

    Lumo::Ref<Lumo::Image> outImage, inImage;
    Point place;
    float elapsed = 0;
    bool running = false;
};

#pragma once
#include <memory>
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"

class ParticlesAutoStopWrapper;

// The burst with which a button calls attention to itself. It rests until it is restarted; one that was never loaded
// does nothing.
class Sparks {
public:
    Sparks();
    ~Sparks();

    void Load(const XmlNode& element, Point place);  // from "path" and "stop"; nothing without the element
    void Load(const std::string& path, float stopTime, Point place);
    void MoveTo(Point place);

    void Restart();
    void Stop();  // sparks in the air burn out
    void Kill();
    bool IsEmitting() const;

    void Update(float seconds);
    void Draw(const Lumo::Graphics& graphics) const;  // also beyond the widget's edge

private:
    std::unique_ptr<ParticlesAutoStopWrapper> particles;
};

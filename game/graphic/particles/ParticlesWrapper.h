#pragma once
#include <memory>
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "framework/display/Graphics.h"
#include "game/graphic/particles/ParticleSystem.h"

// A particle effect, loaded from its file: burst, trail, glow. Its owner steps and draws it. A file that cannot be read
// gives an effect without particles.
class ParticlesWrapper {
public:
    explicit ParticlesWrapper(const std::string& path);
    ParticlesWrapper(const ParticlesWrapper& other);  // emits, and has no particles yet
    ParticlesWrapper& operator=(const ParticlesWrapper&) = delete;
    virtual ~ParticlesWrapper() = default;
    virtual std::unique_ptr<ParticlesWrapper> Clone() const { return std::make_unique<ParticlesWrapper>(*this); }

    virtual void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

    // Emission. Living particles run out by themselves.
    void Stop();
    void Resume();
    void SetMaxParticles(int count);  // of each emitter, until the next Resume
    void KillParticles() { system.KillParticles(); }
    void Reset();  // plays from the beginning
    bool IsStopped() const { return stopped; }
    virtual bool IsFinished() const { return stopped && !system.HasParticles(); }

    // Place.
    void MoveTo(float x, float y) { system.SetPosition(x, y); }
    void MoveWithParticles(float x, float y);  // the emitters within the system, and all living particles
    void AddRectOutlinePoints(int x, int y, int width, int height);  // where the first emitter's particles may be born

    ParticleSystem system;
    float time = 0;  // seconds since the beginning

private:
    std::vector<int> savedMaxParticles;  // as the file says, for each emitter
    bool stopped = false;
};

void MoveParticlesTo(ParticlesWrapper& particles, int x, int y);
void CenterParticlesOnScreen(ParticlesWrapper& particles);  // takes its place as relative to the screen's middle

std::unique_ptr<ParticlesWrapper> CreateParticlesFromXml(const XmlNode& node, const std::string& attribute);

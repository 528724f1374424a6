#pragma once
#include <array>

#include "game/search/feedback/K7FoundEffect.h"
#include "game/search/hands/Interface.h"

// The hands of the game's own boards: found things fly in curves, and a banner asks which task a hint is for.
class K7IspyInterface : public ispy::Interface {
public:
    using Interface::Interface;
    void Load(XmlFile& interfaceFile) override;

    void SetHintMode(bool on);

    void Update(float seconds) override;
    void UpdateAlways(float seconds) override;
    void DrawFound(Lumo::Graphics& graphics) override;

protected:
    std::unique_ptr<ispy::FoundData> CreateFoundData(ispy::Object& object) override;
    K7FoundEffect::Flight PlanFlight(ispy::Object& object) const;
    Point GetPointer() const;  // also while it is over a panel

    K7FoundEffect::Look foundLook;
    ParticlesWrapperVector leftovers;

private:
    // From each ninth of the screen, things fly to the panels by a different way.
    struct FlightArea {
        std::vector<Point> way;
        float seconds = 1;
    };

    void LoadFlights(XmlFile& interfaceFile);
    void LoadBanner(const XmlNode& element);

    std::array<FlightArea, 9> areas;
    std::vector<Point> tail;

    std::vector<Lumo::Ref<graphic::Graphic>> banner;
    float pulseAlpha = 255, pulseTime = 0;
    bool hintMode = false;
};

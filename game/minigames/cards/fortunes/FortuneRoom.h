#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/graphic/animation/Shaker.h"
#include "game/graphic/particles/ParticlesAutoStopWrapper.h"
#include "game/minigames/cards/StillPicture.h"
#include "game/minigames/cards/fortunes/EffectTemplates.h"
#include "game/minigames/cards/fortunes/FortunePlace.h"
#include "game/minigames/cards/fortunes/TextBox.h"

class PlayerProfile;
class XmlFile;

// The room with its three places. The one that the mouse touched last sparkles and is described.
class FortuneRoom {
public:
    FortuneRoom(BaseApp& app, XmlFile& level, const EffectTemplates& templates);

    void ReadLocks(PlayerProfile& player);
    bool IsLocked(FortunePlace place) const { return locks[size_t(place)].locked; }
    Rect GetRect(FortunePlace place) const { return locks[size_t(place)].rect; }

    std::optional<FortunePlace> HitLock(int x, int y) const;  // outside all places, the hovered one
    void MouseMove(int x, int y);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    struct Lock {
        Rect rect;
        std::string text;
        Rect textRect;
        std::string opener;
        StillPicture picture;
        std::unique_ptr<ParticlesWrapper> hoverEffect;
        std::optional<Shaker> shaker{};
        bool locked = true;
    };

    void LoadLocks(BaseApp& app, const XmlNode& element, const EffectTemplates& templates);
    void LoadShakers(const XmlNode& element);

    StillPicture back, frame, scroll, hand;
    ParticlesWrapperVector effects;
    std::vector<Lock> locks;
    std::optional<FortunePlace> hovered;
    TextBox description;
    std::unique_ptr<ParticlesAutoStopWrapper> changeParticles;
};

#pragma once
#include <string>

namespace graphic {

// What the scene graph asks of the game around it. One instance serves everybody; while there is none, all is silent.
class GameServices {
public:
    GameServices() { current = this; }
    GameServices(const GameServices&) = delete;
    GameServices& operator=(const GameServices&) = delete;
    virtual ~GameServices() { current = nullptr; }
    static GameServices* Current() { return current; }

    virtual bool LoadEffectSound(const std::string& path, const std::string& name) = 0;
    virtual void PlayEffectSound(const std::string& name) = 0;
    virtual bool IsEyeCandyOn() const = 0;  // the player's wish; what a scene cannot do without is drawn anyway

private:
    inline static GameServices* current = nullptr;
};

}

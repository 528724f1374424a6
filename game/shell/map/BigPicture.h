#pragma once
#include "game/boards/aids/TextBlock.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/shell/map/Progress.h"

namespace levelmap {

// The chosen level, large. A click on it starts the level, unless that is locked.
class BigPicture {
public:
    BigPicture(BaseApp& app, const XmlNode& element, const Progress& progress);

    void SetLevel(const LevelDesc& page);
    const LevelDesc* GetLevel() const { return shown; }
    void SetClueMode(bool on);

    bool IsClickable(Point point) const;
    bool StartsAnew() const;  // a trick that is done is played from its first part
    void Hover(Point point);

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);

private:
    struct State {
        TextBlock words;
        Color tint;
    };

    State ReadState(const XmlNode& element) const;
    const State* GetState() const;  // null while the level waits to be played

    BaseApp& app;
    const Progress& progress;
    FloatPoint center, namePlace;
    Lumo::Ref<graphic::Graphic> name;
    std::unique_ptr<ParticlesWrapper> hoverParticles;
    State locked, completed;
    const LevelDesc *shown = nullptr, *previous = nullptr;
    bool clueMode = false;
};

}

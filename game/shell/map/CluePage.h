#pragma once
#include "game/boards/aids/TextBlock.h"
#include "game/graphic/particles/TParticlesWrapperVector.h"
#include "game/shell/map/Progress.h"

namespace levelmap {

// What the completed levels have brought to light, one clue at a time.
class CluePage {
public:
    CluePage(BaseApp& app, const XmlNode& element, const Progress& progress);

    void ShowClue(int index);  // ignores numbers outside the list
    int GetIndex() const { return current; }
    int GetCount() const { return int(clues.size()); }
    std::string CurrentClueLevel() const { return clues.empty() ? "" : clues[size_t(current)].level; }

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);

private:
    struct ClueDesc {
        std::string level, text;
        Lumo::Ref<graphic::Graphic> picture;
    };

    std::vector<ClueDesc> clues;
    int current = 0;
    float age = 0, pictureTime, textTime;
    TextBlock words;
    Lumo::Ref<graphic::Graphic> number;
    FloatPoint numberPlace;
    ParticlesAutoStopWrapperVector sparks;
};

}

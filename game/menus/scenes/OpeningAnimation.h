#pragma once
#include <map>
#include <vector>

#include "game/ispy/Level.h"

// Borrows a scene for a while, to play on it with layers, objects and actions of its own. Meanwhile the scene's own
// objects and effectors rest.
class OpeningAnimation {
public:
    OpeningAnimation(ispy::Level& level, const XmlNode& element);
    bool IsEmpty() const;

    void Start() { ispy::RunActions(actions, level.levelObject); }
    void Update(float seconds) { timeLeft -= seconds; }
    bool IsOver() const { return timeLeft <= 0; }
    void GiveSceneBack();  // as it was

private:
    void LoadLayer(const XmlNode& element);

    ispy::Level& level;
    float timeLeft;
    std::vector<ispy::Object*> heldObjects;
    std::map<ispy::Layer*, graphic::Graphic> savedLayerStates;
    std::vector<ispy::Layer*> hiddenLayers, createdLayers;
    std::vector<ispy::Object*> createdObjects;
    ispy::ActionList actions;
};

#pragma once
#include <vector>

#include "framework/app/xml/XmlNode.h"

namespace ispy {

class HoverHighlight;
class ISpyTaskShower;
class Level;
class Object;

// Now and then makes something glow that can be clicked and has not been tried yet.
class AutoHighlights {
public:
    AutoHighlights(const XmlNode& node, HoverHighlight& highlight);
    void CollectHandPointObjects(const Level& level,
                                 const ISpyTaskShower* tasks);  // skips things to find: they are a hint's job

    void Update(float seconds, const Level& played);
    void StartPause();
    void Forget(Object& object);

private:
    Object* Pick(const Level& played) const;

    HoverHighlight& highlight;
    std::vector<Object*> candidates;
    float idleDelay, playDelay;
    float countdown;
    bool glowing = false;
};

}

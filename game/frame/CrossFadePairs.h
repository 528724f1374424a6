#pragma once
#include <map>
#include <string>

#include "framework/app/xml/XmlNode.h"
#include "game/graphic/nodes/Graphic.h"

// Pairs of pictures by name. The first of a pair shows until it fades, within a second, into the second. No board of
// this game uses it.
class CrossFadePairs {
public:
    void Load(const std::string& key, const XmlNode& first, const XmlNode& second, FloatPoint offset);
    void Clear() { pairs.clear(); }
    FloatPoint GetPosition(const std::string& key) const;  // the first picture's; zeros for an unknown name

    void StartFade(const std::string& key);
    bool IsIdle() const;
    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics) const;

private:
    struct Pair {
        Lumo::Ref<graphic::Graphic> first, second;
    };
    std::map<std::string, Pair> pairs;
};

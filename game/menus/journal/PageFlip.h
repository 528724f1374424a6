#pragma once
#include <vector>

#include "framework/app/xml/XmlNode.h"

namespace ispy {
class Layer;
class Level;
}

// The leaf that is seen to turn: layers of the journal's scene, each blended into the next.
class PageFlip {
public:
    void Load(const XmlNode& layout, ispy::Level& scene);

    void Start(bool forward, bool isFast);  // a fast one turns several leaves, without the delay
    void Update(float seconds);
    void Stop();

private:
    float GetPassTime() const { return float(frames.size()) / speed; }
    void ShowFrames();
    void ShowFrame(int index, int alpha);
    void HideFrames();

    std::vector<ispy::Layer*> frames;
    float speed = 10;  // frames a second
    float delay = 0;

    int passesLeft = 0;  // including the one that runs
    bool isForward = true;
    float delayLeft = 0;
    float time = 0;
};

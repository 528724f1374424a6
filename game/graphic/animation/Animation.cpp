#include "game/graphic/animation/Animation.h"

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/pictures/AppImage.h"

Animation::Animation(const std::string& path) {
    XmlFile file(path);
    for (const XmlNode& node : GetLeadingChildren(file.GetChild("Frames"), "Frame")) {
        Lumo::Ref<Lumo::Image> image = LoadAppImageDefault(node.GetChild("image").GetString("file"));
        Point place = ReadXmlIntPair(node.GetChild("pos"), "x", "y");
        if (image) frames.push_back({image, place.x, place.y});
    }
    for (const XmlNode& node : GetLeadingChildren(file.GetChild("Sequences"), "Sequence")) {
        Sequence& sequence = sequences.emplace_back();
        sequence.fps = node.GetInt("fps");
        sequence.name = node.GetString("name");
        for (const XmlNode& step : GetLeadingChildren(node, "image")) sequence.steps.push_back(step.GetInt("idx"));
    }
}

void Animation::Play(const std::string& name, bool loop) {
    finishNotified = false;
    for (Sequence& sequence : sequences) {
        if (sequence.name != name) continue;
        current = &sequence;
        current->elapsed = 0;
        looping = loop;
    }
}

void Animation::Update(float seconds) {
    if (!current) return;
    if (current->IsFinished()) {
        if (looping) current->elapsed = 0;
        if (finishedHandler && !finishNotified) {
            finishNotified = true;
            finishedHandler->AnimationFinished();
        }
    }
    current->elapsed += seconds;
}

int Animation::GetFrameIndex() const {
    return current && !current->steps.empty() ? current->steps[current->GetFrameIndex()] : 0;
}

const Frame* Animation::GetFrame(int index) const {
    return frames.empty() ? nullptr : &frames[std::clamp(index, 0, int(frames.size()) - 1)];
}

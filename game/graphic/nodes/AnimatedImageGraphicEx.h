#pragma once
#include "game/graphic/nodes/AnimatedImageGraphic.h"

namespace graphic {

// Plays frames of different sizes cut from one sheet. Each has a registration point, and all of these are drawn at the
// same place; the node's centre is the centre of the box that holds every frame.
class AnimatedImageGraphicEx : public AnimatedImageGraphic {
public:
    struct FrameRect {
        Rect sheetRect;
        Point registration;  // inside the frame
    };

    explicit AnimatedImageGraphicEx(const std::string& sequenceFile) { LoadSequence(sequenceFile); }

    void Draw(Lumo::Graphics& graphics) override;
    void ReverseFrames() override;
    int GetFrameIndex() const override { return currentFrame; }
    Lumo::Image* GetImage() const override;  // as it is seen: the present frame, in the box of all frames
    Lumo::Image* GetCurrentImage() const override { return frames.empty() ? nullptr : frames.front().Get(); }
    int GetWidth() const override { return frameRects.empty() ? 1 : bounds.width; }
    int GetHeight() const override { return frameRects.empty() ? 1 : bounds.height; }

    std::vector<FrameRect> frameRects;
    Rect bounds;

protected:
    int GetFrameCount() const override { return int(frameRects.size()); }
    void TimeChanged() override { currentFrame = GetCurrentIndex(); }

private:
    void LoadSequence(const std::string& path);
    void MeasureBounds();

    mutable std::vector<Lumo::Ref<Lumo::Image>> seenFrames;  // those that GetImage has made so far
    int currentFrame = 0;
    Point sheetRegistration;
    Point boundsCenter;
};

}

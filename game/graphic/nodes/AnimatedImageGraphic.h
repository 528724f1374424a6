#pragma once
#include <vector>

#include "game/graphic/nodes/Graphic.h"

namespace graphic {

// Plays pictures one after another. A rate of 0 or less stands still.
class AnimatedImageGraphic : public Graphic {
public:
    enum BlendMode { NoBlend = 0, CrossFade = 1, Blend3 = 2 };  // how neighbouring frames mix

    virtual void AddFrame(const Lumo::Ref<Lumo::Image>& image);  // null is ignored
    virtual void ReverseFrames();

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override;

    void SetFps(float rate) override { fps = rate; }
    void Play() override;
    void Stop() override { stopped = true; }
    void Resume() { stopped = false; }
    void SetFrame(int index);

    int GetCurrentIndex() const;  // -1 without frames
    virtual int GetFrameIndex() const { return 0; }
    virtual Lumo::Image* GetCurrentImage() const;
    float GetFrameDuration() const { return 1 / fps; }
    float GetLength() const { return GetFrameDuration() * float(GetFrameCount()); }
    bool IsAtEnd() const { return GetLength() <= time; }

    Lumo::Image* GetImage() const override { return GetCurrentImage(); }
    bool HasImage() const override { return !frames.empty(); }
    int GetWidth() const override;  // 1 x 1 without frames
    int GetHeight() const override;

    std::vector<Lumo::Ref<Lumo::Image>> frames;
    float time = 0;
    float fps = 1;
    bool stopped = false;
    bool once = false;  // stays on its last frame instead of starting over
    int blendMode = NoBlend;

protected:
    virtual int GetFrameCount() const { return int(frames.size()); }
    virtual void TimeChanged() {}  // also just before a looping animation starts over

private:
    struct Blend {
        int previous, current, next;
        float fraction;  // of the way from the current frame to the next
    };
    Blend GetBlendFrames() const;
    void DrawFrame(Lumo::Graphics& graphics, int index, int alpha, float shift) const;
};

}

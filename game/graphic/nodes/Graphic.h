#pragma once
#include <string>
#include <vector>

#include "framework/app/basics/Ref.h"
#include "framework/app/basics/RefCounted.h"
#include "framework/display/Graphics.h"
#include "game/graphic/effectors/Effector.h"

namespace graphic {

// A node: a picture, text or animation that a board shows beside its widgets. It has a place, a colour, a scale and an
// angle, and effectors that change them over time. There are no parent nodes: places are those of the drawing context.
class Graphic : public Lumo::RefCounted {
public:
    Graphic() = default;
    Graphic(const Graphic& other) = default;  // shares the effectors, which go on acting on the other node
    Graphic& operator=(const Graphic&) = delete;
    ~Graphic() override;

    // The owner calls Update at every step and Draw when it draws.
    virtual void Update(float seconds) { UpdateEffectors(seconds); }
    virtual void Draw(Lumo::Graphics&) {}
    virtual void ReleaseResources() {}

    // Place. The centre leads: the top left corner follows it and the scaled size.
    virtual void SetCenter(float x, float y);
    virtual void SetTopLeft(float x, float y);
    virtual void SetOffset(float x, float y) { offset = {x, y}; }  // added wherever the node is drawn
    virtual FloatPoint GetOffset() const { return offset; }
    FloatPoint GetPosition() const;  // centre with offset
    FloatPoint GetMiddle() const;    // where the picture's middle is seen: turning about a pivot moves it
    FloatPoint GetTopLeft() const;   // with offset
    Rect GetRect() const;
    void UpdateTopLeft();
    void CopyPlacement(const Graphic& source);  // to where the other one is drawn
    virtual void CopyTo(Graphic& destination);  // everything but the picture; the effectors move over

    // Size and turn.
    virtual int GetWidth() const { return 0; }
    virtual int GetHeight() const { return 0; }
    virtual void SetScale(float scale);
    virtual void SetScaleX(float scale);
    virtual void SetScaleY(float scale);
    virtual void SetAngle(float radians);       // kept within one turn
    void SetPivotFromCenter(float x, float y);  // turns and scales about this point of the picture
    bool IsScaled() const;
    bool IsTransformed() const;  // scaled or turned enough to be seen
    Transform2D GetTransform() const { return GetTransformAt(0, 0); }
    Transform2D GetTransformAt(float x, float y) const;

    // Colour: it tints the picture, and its alpha is the node's opacity.
    virtual void SetColor(const Color& newColor) { color = newColor; }
    virtual void SetAlpha(int alpha) { color.alpha = alpha; }

    // Effectors.
    void AddEffector(const Lumo::Ref<Effector>& effector);  // acts at once when its window begins at 0
    void SetEffector(const Lumo::Ref<Effector>& effector);  // in place of all others
    void RemoveEffector(const Lumo::Ref<Effector>& effector);
    void ClearEffectors();
    void UpdateEffectors(float seconds);
    bool EffectorsFinished() const;  // endless ones don't count
    void FinishEffectors();          // brings the running ones to their end

    // What only some kinds have: a picture, frames, a text (UTF-8).
    virtual Lumo::Image* GetImage() const { return nullptr; }
    virtual bool HasImage() const { return false; }
    virtual void SetFps(float) {}
    virtual void Play() {}  // from the first frame
    virtual void Stop() {}  // on the present frame
    virtual void SetText(const std::string&) {}
    virtual std::string GetText() const { return ""; }
    virtual void SetTextW(const std::wstring& text);
    virtual std::wstring GetTextW() const;

    std::vector<Lumo::Ref<Effector>> effectors;
    FloatPoint center;
    FloatPoint topLeft;
    FloatPoint moved;  // the sum of its movements; taking over another node's state is none
    FloatPoint offset;
    FloatPoint pivot;
    Color color = Color::White;
    float scaleX = 1;
    float scaleY = 1;
    float swell = 1;  // the part of its scale that is about its middle instead of its pivot
    float angle = 0;

private:
    void MoveCenterTo(FloatPoint place);
};

}

#pragma once
#include "game/graphic/characters/BaseCharacter.h"
#include "game/graphic/nodes/Graphic.h"

// A character with one still picture, which effectors bring in, tint and take away.
class Character : public BaseCharacter {
public:
    Character(const std::string& imagePath, float scale);

    void Update(float seconds) override;
    void Draw(Lumo::Graphics& graphics) override { still->Draw(graphics); }

    void Appear() override;
    void Leave() override;
    void Activate() override;
    void Deactivate() override;
    void FadeIn(float seconds) override;
    void FadeOut(float seconds) override;
    void FinishTransition() override;
    bool IsIdle() const override { return still->EffectorsFinished(); }
    bool IsAppearing() const override { return appearing; }
    bool IsLeaving() const override { return leaving; }

    void ShowNow() override;
    void HideNow() override;
    void Reset() override;

    bool IsAtShownPosition() const override;
    bool IsInactiveColour() const override { return still->color == inactiveColor; }
    FloatPoint GetPivot() const override;

    Lumo::Ref<graphic::Graphic> still;  // never null

protected:
    void LoadStill(const std::string& path);
    virtual void OnTransition(bool /*started*/) {}

private:
    bool IsOnStage() const;
    void BeginTransition();
    void EndTransition();
    void ScaleTo(float seconds, float fromX, float toX, float fromY, float toY);
    void TintTo(const graphic::TimeWindow& window, const Color& tint);

    float scale;  // at full size
    bool inTransition = false;
    bool appearing = false;
    bool leaving = false;
};

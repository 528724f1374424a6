#pragma once
#include <memory>
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"
#include "game/boards/talk/CharactersHandler.h"
#include "game/graphic/characters/BaseCharacter.h"

class ParticlesWrapper;

// The cast of a dialog: its people walk on, step forward to speak, and walk off. An index that names nobody does
// nothing.
class Characters {
public:
    Characters(const XmlNode& element, CharactersHandler* handler);
    virtual ~Characters();

    void Update(float seconds);
    void Draw(Lumo::Graphics& graphics);

    // Who is who.
    int GetCount() const { return int(cast.size()); }
    int IndexOf(const std::wstring& name) const;  // GetCount() for an unknown name
    bool IsOnLeft(const std::wstring& name) const;
    BaseCharacter* Get(int index) const;
    BaseCharacter* GetActive() const { return Get(activeIndex); }

    // Moves.
    void ResetAll();                    // everybody off the stage
    void SetActiveHideNear(int index);  // walks on; whoever stands in that place leaves
    void SetActive(int index);          // steps forward, and the others back
    void SetActiveIndex(int index);     // nobody moves
    void SwapActive(float seconds, const std::string& particleFile, int index);
    void DimAll();
    void HideOthers(int index);
    void HideAll();
    void FinishMoves();

    bool AnyBusy() const;
    bool AnyAppearing() const;
    bool AnyLeaving() const;
    bool AreAllGone() const { return hiding && !AnyBusy(); }

    // What lies behind them.
    Color backgroundColor;
    int blurCoef = 0, blurDark = 0;

private:
    std::vector<std::unique_ptr<BaseCharacter>> cast;
    CharactersHandler* handler;
    int activeIndex = -1;
    bool speakerChanged = false;
    bool hiding = false;
    std::unique_ptr<ParticlesWrapper> swapParticles;
};

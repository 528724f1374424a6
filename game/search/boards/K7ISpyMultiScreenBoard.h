#pragma once
#include "game/graphic/nodes/FillRectGraphic.h"
#include "game/ispy/wide/MultiScreenLevel.h"
#include "game/search/boards/K7ISpyBoard.h"

// A search through several pages. When the list asks for nothing more on the page in view, the scene grows dark,
// somebody says a word, and it scrolls on to the next page that has something left.
class K7ISpyMultiScreenBoard : public K7ISpyBoard {
public:
    using K7ISpyBoard::K7ISpyBoard;

    void Update() override;
    void UpdatePartial(float steps) override;
    void SetUpdatePaused(bool paused) override;
    void OnDetached(Lumo::WidgetManager* manager) override;
    void DrawGame(Lumo::Graphics& graphics) override;
    bool DebugKey(int key) override;  // the keypad's minus empties the list, its plus fills it anew

    ispy::MultiScreenLevel& GetPages() const { return static_cast<ispy::MultiScreenLevel&>(*level); }
    bool IsTurning() const { return turning; }

private:
    std::unique_ptr<ispy::Level> CreateLevel(const std::string& kind) override;
    void LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) override;

    bool IsPageDone() const;
    void StartTurn();
    void EndTurn();
    void FadeOverlay(float from, float to);

    static constexpr int cStepsBetweenChecks = 100;
    int stepsToCheck = cStepsBetweenChecks;
    bool turning = false;  // until both the scroll and its dialog are over

    std::string scrollDialog;
    float fadeAlpha = 0, fadeTime = 0;
    Lumo::Ref<graphic::FillRectGraphic> overlay;  // null while the scene is bright
};

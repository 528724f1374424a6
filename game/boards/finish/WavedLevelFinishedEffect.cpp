#include "game/boards/finish/WavedLevelFinishedEffect.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"

std::unique_ptr<WavedLevelFinishedEffect> WavedLevelFinishedEffect::Load(const std::string& path) {
    XmlFile file(path);
    const auto grid = Lumo::MakeRef<WavedGrid>(file.GetChild("Effect"));
    if (grid->CanFinish()) return std::make_unique<WavedLevelFinishedEffect>(grid);
    if (file.IsLoaded()) TellProblem(path, "the effect never ends: it needs Effects, and waves that start and end");
    return nullptr;
}

void WavedLevelFinishedEffect::Update(float seconds) {
    constexpr float longest = 20;  // whatever the file says: the level waits for it
    grid->UpdateWaves(seconds);
    if (grid->IsFinished() || (time += seconds) > longest) running = false;
}

#include "game/search/generic/ISpySoundBoard.h"

#include "game/shell/BaseApp.h"

ISpySoundBoard::ISpySoundBoard(BaseApp& app, const std::string& levelFile, const std::string& interfaceFile,
                               const std::string& tutorialFile)
    : ISpySlotBoard(app, levelFile, tutorialFile) {
    LoadLevel("", levelFile, interfaceFile);
}

ISpySoundBoard::~ISpySoundBoard() {
    for (const auto& [name, path] : soundPaths)
        if (!app.Sounds->IsUsed(name)) app.Sounds->Unload(name);
}

std::unique_ptr<ISpyObjectShower> ISpySoundBoard::CreatePanel(XmlFile& interfaceFile) {
    return std::make_unique<ISpyObjectPics>(interfaceFile);
}

void ISpySoundBoard::LoadBoardXml(const std::string& kind, XmlFile& meta, XmlFile& interfaceFile) {
    ISpySlotBoard::LoadBoardXml(kind, meta, interfaceFile);
    for (XmlNode sound = meta.GetChild("Sounds").GetChild("Sound"); sound.IsValid(); sound.Next())
        if (level->FindObject(sound.GetString("id"))) soundPaths[sound.GetString("id")] = sound.GetString("path");
}

void ISpySoundBoard::MouseDown(int mouseX, int mouseY, int clickCode) {
    ISpySlotBoard::MouseDown(mouseX, mouseY, clickCode);
    const std::optional<int> slot = FindPressedSlot(mouseX, mouseY, clickCode);
    const ispy::Object* object = slot ? static_cast<const ISpyObjectPics&>(GetPanel()).GetObject(*slot) : nullptr;
    if (object) PlaySoundOf(*object);
}

// The previous board is destroyed only after this one is built, and may take the same sound with it.
void ISpySoundBoard::PlaySoundOf(const ispy::Object& object) {
    const auto path = soundPaths.find(object.name);
    if (path != soundPaths.end() && !app.Sounds->IsLoaded(object.name))
        app.Sounds->LoadSound(path->second, object.name);
    app.Sounds->Play(object.name);
}

#include <strings.h>

#include <algorithm>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/boards/talk/DialogSequence.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/nodes/NonScaledImageGraphic.h"
#include "game/shell/BaseApp.h"
#include "platform/files/Files.h"

Lumo::Ref<graphic::Graphic> LoadClickAnywhere(const XmlNode& element) {
    Lumo::Ref<graphic::Graphic> picture = new graphic::NonScaledImageGraphic(element.GetString("image"));
    const FloatPoint place = ReadXmlFloatPair(element, "x", "y");
    picture->SetCenter(place.x, place.y);
    return picture;
}

DialogSequence::DialogSequence(BaseApp& app) : app(app), boxes(app) {
    hasAlpha = true;
    InitCharacters({});
    XmlFile file("interface/dialogs.xml");
    style = ReadBoxStyle(file.GetChild("tooltip"));
    arrow = std::make_unique<DialogArrowWidget>(style.animTime);
    LoadSkipButton(file.GetChild("skip_button"));
    clickAnywhere = LoadClickAnywhere(file.GetChild("click_anywhere"));
    buttons.Load(app, file, this);
    magicWindow.LoadStyle(file.GetChild("magic_window"));
}

void DialogSequence::LoadSkipButton(const XmlNode& element) {
    const XmlNode images = element.GetChild("path");
    ButtonDesc& desc = skipButtonDesc;
    desc.normal = LoadAppImageDefault(images.GetString("normal"));
    desc.hover = LoadAppImageDefault(images.GetString("hover"));
    desc.pressed = LoadAppImageDefault(images.GetString("pressed"));
    desc.font = app.Buttons->font;
    desc.color = desc.disabledColor = app.Buttons->color;
    desc.label = app.TextTable->Get(element.HasAttribute("text") ? element.GetString("text") : "BUTTON_SKIP_DIALOG");
    desc.labelOffset = ParseIntPair(element.GetString("offset"));
    desc.position = ReadXmlIntPair(element, "x", "y");
    skipButton = CreateFourStateButton(SkipId, this, desc);
}

void DialogSequence::InitCharacters(const XmlNode& element) {
    CharactersHandler* listener = this;
    characters = std::make_unique<Characters>(element, listener);
}

void DialogSequence::LoadDialog(const XmlNode& sequence) {
    dialogs.push_back(
        {sequence.GetString("name"), magicWindow.ReadLook(sequence), ReadDialogGroups(sequence, *app.TextTable)});
}

int DialogSequence::LoadFromStory(const std::string& name) {
    for (int index = 0; index < GetDialogCount(); ++index)
        if (strcasecmp(dialogs[index].name.c_str(), name.c_str()) == 0) return index;
    const story::Texts::Dialog* lines = story::Texts::Instance().FindDialog(name);
    if (!lines) return -1;

    const std::string extrasPath = "story/story.xml";
    XmlFile extras;
    if (platform::FileExists(extrasPath)) extras.Load(extrasPath);
    XmlNode extra = extras.GetChild("Dialogs").GetChild("Dialog");
    while (extra.IsValid() && extra.GetString("name") != name) extra.Next();

    dialogs.push_back({name, magicWindow.ReadLook(extra), MakeDialogGroups(*lines, *characters)});
    for (const story::DialogLine& line : *lines) {
        if (characters->GetCount() > 0 && !characters->Get(characters->IndexOf(line.character)))
            TellProblem("the dialog \"" + name + "\"",
                        "its level has no character \"" + WideToUtf8(line.character) + "\"");
        for (const std::string& sound : {line.voice, line.swap.secondName})
            if (!sound.empty()) app.Sounds->LoadSound(sound, sound);
    }
    return GetDialogCount() - 1;
}

int DialogSequence::FindDialog(const std::string& name) const {
    const auto found = std::ranges::find(dialogs, name, &DialogInfo::name);
    return found == dialogs.end() ? -1 : int(found - dialogs.begin());
}

std::string DialogSequence::GetDialogName(int index) const {
    return index >= 0 && index < GetDialogCount() ? dialogs[index].name : "";
}

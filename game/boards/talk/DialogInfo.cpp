#include "game/boards/talk/DialogInfo.h"

#include <algorithm>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "game/boards/talk/Characters.h"
#include "game/graphic/XmlReaders.h"
#include "game/shell/texts/Texts.h"

namespace {

DialogFrame::Buttons ParseButtons(const std::string& word) {
    using enum DialogFrame::Buttons;
    return word == "next" ? Next : word == "yesno" ? YesNo : None;
}

DialogFrame ReadDialogFrame(const XmlNode& element, const Texts& texts) {
    DialogFrame frame;
    frame.text = ReadLocalizedAttribute(texts, element, "text");
    frame.speaker = element.GetInt("char");
    frame.anchor = ReadXmlIntPair(element, "x", "y");
    frame.widthLimit = ReadCoordinate(element, "w");
    frame.xoff = ReadCoordinate(element, "xoff");
    frame.mirrored = element.GetBool("mirrored");
    frame.vertical = element.GetBool("vertical");
    frame.solo = element.GetBool("solo");
    const std::string buttons = element.GetString("buttons");
    frame.buttons = ParseButtons(buttons);
    if (!frame.HasButtons() && !buttons.empty()) TellProblem(element, "buttons are \"next\" or \"yesno\"");
    return frame;
}

DialogFrame MakeDialogFrame(const story::DialogLine& line, const Characters& characters) {
    const auto limit = [](int value) { return std::clamp(value, -cCoordinateLimit, cCoordinateLimit); };
    const bool onLeft = characters.IsOnLeft(line.character);
    const bool hasPosition = line.position.x != -1 || line.position.y != -1;
    DialogFrame frame;
    frame.text = line.GetTextUtf8();
    TrimLeft(frame.text);
    frame.speaker = characters.IndexOf(line.character);
    frame.anchor = hasPosition ? Point{limit(line.position.x), limit(line.position.y)} : Point{onLeft ? 350 : 780, 250};
    frame.widthLimit = line.number > 0 ? limit(line.number) : 550;
    frame.xoff = onLeft ? 400 : 0;
    frame.mirrored = line.mirrorHorizontal == -1 ? !onLeft : line.mirrorHorizontal == 1;
    frame.vertical = line.mirrorVertical != 1;
    frame.buttons = ParseButtons(line.GetButtonsUtf8());
    frame.solo = line.solo;
    frame.swap = line.swap;
    frame.sound = line.voice;
    return frame;
}

}

int DialogInfo::CountFrames() const {
    int count = 0;
    for (const DialogFrames& group : groups) count += int(group.frames.size());
    return count;
}

bool DialogInfo::SkipAllowed() const {
    for (const DialogFrames& group : groups)
        if (std::ranges::any_of(group.frames, &DialogFrame::HasButtons)) return false;
    return CountFrames() >= 2;
}

std::vector<DialogFrames> ReadDialogGroups(const XmlNode& sequence, const Texts& texts) {
    std::vector<DialogFrames> groups;
    for (XmlNode element = sequence.GetChild("Frames"); element.IsValid(); element.Next()) {
        DialogFrames& group = groups.emplace_back();
        group.spot = ReadXmlRect(element.GetChild("spot"), "x", "y", "w", "h");
        for (XmlNode frame = element.GetChild("Frame"); frame.IsValid(); frame.Next())
            group.frames.push_back(ReadDialogFrame(frame, texts));
    }
    return groups;
}

std::vector<DialogFrames> MakeDialogGroups(const story::Texts::Dialog& lines, const Characters& characters) {
    std::vector<DialogFrames> groups;
    for (const story::DialogLine& line : lines) groups.push_back({{}, {MakeDialogFrame(line, characters)}});
    return groups;
}

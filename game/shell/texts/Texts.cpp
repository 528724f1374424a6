#include "game/shell/texts/Texts.h"

#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/graphic/Numbers.h"
#include "game/shell/texts/LevelNames.h"

Texts::Texts(const std::string& path, std::function<std::string()> playerName)
    : path(path), playerName(std::move(playerName)) {
    if (path.empty()) return;
    XmlFile file(path);
    for (XmlNode text = file.GetChild("text"); text.IsValid(); text.Next()) {
        const std::string id = text.GetString("id");
        if (!text.HasAttribute("value")) TellProblem(text, "the text \"" + id + "\" has no \"value\"");
        if (id.starts_with("INCORRECT_APPLY")) incorrectApply.push_back(text.GetString("value"));
        texts[id] = text.GetString("value");
    }
}

std::string Texts::Get(const std::string& id) const {
    const auto found = texts.find(id);
    if (found == texts.end()) {
        if (!id.empty()) TellProblem(path, "there is no text \"" + id + "\"");
        return "Undefined text: " + id;
    }
    const std::string player = "%PLAYERNAME%";
    std::string text = found->second;
    const size_t place = text.find(player);
    return place == std::string::npos ? text : text.replace(place, player.size(), playerName());
}

const std::string& Texts::Find(const std::string& id) const { return StringMapFindRef(texts, id); }

std::string Texts::RandomIncorrectApply() const {
    return incorrectApply.empty() ? "" : incorrectApply[size_t(RandomBelow(int(incorrectApply.size())))];
}

void Texts::SetIfPresent(const std::string& id, const std::string& text) {
    const auto found = texts.find(id);
    if (found != texts.end()) found->second = text;
}

std::string ReadLocalizedAttribute(const Texts& texts, const XmlNode& element, const std::string& attribute) {
    return texts.Get(element.GetString(attribute));
}

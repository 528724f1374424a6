#include "game/shell/players/GameProfiles.h"

#include <algorithm>
#include <climits>

#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "game/shell/BaseApp.h"
#include "platform/files/Files.h"

// A save writes each player whole to "N.profile.new", deletes what is left over, and then gives the files their names.
// So after any interruption a ".new" file is newer than any other, and otherwise the lower number is newer.
// A ".new" file may be the only copy of a player: before another player is written under its name, it moves to a
// number beyond the last position. (A ".new.new" file is a write that was cut short, and means nothing.)
namespace {

const char cNew[] = ".new";

// A number in a profile, and where the file holds it.
struct Field {
    const char* element;
    const char* attribute;
    void (*read)(PlayerProfile& profile, const XmlNode& node, const char* attribute);
    void (*write)(const PlayerProfile& profile, const XmlNode& node, const char* attribute);
};

template <auto member> constexpr bool cIsReal = std::is_same_v<decltype(member), std::atomic<float> PlayerProfile::*>;

template <auto member> void Read(PlayerProfile& profile, const XmlNode& node, const char* attribute) {
    if constexpr (cIsReal<member>) profile.*member = node.GetFloat(attribute);
    else profile.*member = node.GetInt(attribute);
}

template <auto member> void Write(const PlayerProfile& profile, const XmlNode& node, const char* attribute) {
    if constexpr (cIsReal<member>) node.SetFloatAttribute(attribute, profile.*member);
    else node.SetIntAttribute(attribute, profile.*member);
}

template <auto member> constexpr Field Number(const char* element, const char* attribute) {
    return {element, attribute, Read<member>, Write<member>};
}

constexpr Field cFields[] = {
    Number<&PlayerProfile::relaxed>("Mode", "relaxed"),
    Number<&PlayerProfile::eyeCandyOff>("Settings", "disable_eyecandies"),
    Number<&PlayerProfile::tipsOff>("Settings", "disable_tips"),
    Number<&PlayerProfile::lastMapPage>("LevelMap", "last_page_index"),
    Number<&PlayerProfile::score>("Score", "value"),
    Number<&PlayerProfile::lastDivination>("LastSeenDivM", "value"),
    Number<&PlayerProfile::objectHints>("Hints", "object"),
    Number<&PlayerProfile::regionHints>("Hints", "region"),
    Number<&PlayerProfile::wandHints>("Hints", "wand"),
    Number<&PlayerProfile::diamonds>("Hints", "diamonds"),
    Number<&PlayerProfile::journalValue>("Journal", "value"),
    Number<&PlayerProfile::journalPage>("Journal", "page"),
    Number<&PlayerProfile::journalShownValue>("Journal", "show_value"),
    Number<&PlayerProfile::timePlayed>("TimePassed", "value"),
};

void WriteFlags(XmlFile& file, const char* element, const char* attribute, const PlayerProfile::Flags& flags) {
    for (const auto& [name, value] : flags) {
        const XmlNode node = file.AddChild(element);
        node.SetAttribute("name", name);
        node.SetBoolAttribute(attribute, value);
    }
}

// A file and the player in it, null when it cannot be read.
struct Found {
    std::string file;
    int number = INT_MAX;
    bool isNew = false;
    std::unique_ptr<PlayerProfile> profile{};
};

// The newest first.
std::vector<Found> ReadFiles(const std::string& folder) {
    std::vector<std::string> paths;
    ListFiles(folder, "profile", paths);
    ListFiles(folder, "new", paths);
    std::vector<Found> found;
    for (const std::string& path : paths) {
        Found one{Lower(path.substr(folder.size()))};
        one.isNew = one.file.ends_with(cNew);
        const std::string name = one.isNew ? StripExtension(one.file) : one.file;
        if (GetExtension(name) != "profile") continue;
        if (!StringToInt(StripExtension(name), one.number)) one.number = INT_MAX;
        one.profile = std::make_unique<PlayerProfile>();
        if (!GameProfiles::ReadProfile(*one.profile, path)) one.profile = nullptr;
        found.push_back(std::move(one));
    }
    std::stable_sort(found.begin(), found.end(),
                     [](const Found& a, const Found& b) { return a.isNew != b.isNew ? a.isNew : a.number < b.number; });
    return found;
}

int FindProblem(const Found& one, const std::vector<Found>& accepted) {
    if (!one.profile) return GameProfiles::UnreadableFile;
    const std::string name = one.profile->GetName();
    if (name.empty()) return GameProfiles::NamelessFile;
    auto hasName = [&](const Found& other) { return other.profile->GetName() == name; };
    return std::any_of(accepted.begin(), accepted.end(), hasName) ? GameProfiles::RepeatedName : 0;
}

}

std::string GameProfiles::FileOf(size_t position) const { return std::to_string(position) + ".profile"; }

void GameProfiles::LoadAll() {
    std::vector<Found> found = ReadFiles(folder), accepted;
    const bool wasInterrupted = !found.empty() && found.front().isNew;
    for (Found& one : found) {
        const int problem = FindProblem(one, accepted);
        const bool isOutdated = wasInterrupted && problem == RepeatedName;
        if (!problem || isOutdated) files.insert(one.file);
        if (!problem) {
            if (one.isNew) newFiles[one.profile.get()] = one.file;
            accepted.push_back(std::move(one));
        } else if (isOutdated) {
            if (one.isNew && !app.DeveloperMode) Delete(one.file);  // it must not outrank a newer one that moves
        } else if (!one.isNew) {
            loadProblems |= problem | (accepted.empty() ? BeforeFirstPlayer : 0);
            SetAside(one.file);
        }
    }
    std::stable_sort(accepted.begin(), accepted.end(), [](auto& a, auto& b) { return a.number < b.number; });
    filesMatch = files.size() == accepted.size();
    for (Found& one : accepted) {
        filesMatch &= one.file == FileOf(profiles.size());
        profiles.push_back(std::move(one.profile));
    }
    if (!filesMatch) SaveAll();
}

// What cannot be read now may be mended by hand later.
void GameProfiles::SetAside(const std::string& file) {
    if (app.DeveloperMode) return;
    std::string aside = file + ".bad";
    for (int i = 2; platform::FileExists(folder + aside); ++i) aside = file + "." + std::to_string(i) + ".bad";
    platform::RenameFile(folder + file, folder + aside);
}

bool GameProfiles::ReadProfile(PlayerProfile& profile, const std::string& path) {
    XmlFile file(path);
    if (!file.IsLoaded()) return false;
    profile.SetName(file.GetChild("PlayerName").GetString("value"));
    for (const Field& field : cFields) field.read(profile, file.GetChild(field.element), field.attribute);
    for (XmlNode level = file.GetChild("LevelCompleted"); level.IsValid(); level.Next())
        profile.SetLevelCompleted(level.GetString("name"), level.GetBool("completed"));
    for (XmlNode help = file.GetChild("HelpSeen"); help.IsValid(); help.Next())
        profile.SetHelpSeen(help.GetString("name"), help.GetBool("seen"));
    return true;
}

bool GameProfiles::WriteProfile(PlayerProfile& profile, const std::string& path) {
    if (app.DeveloperMode) return true;
    if (&profile == current) profile.BankTime();
    XmlFile file;
    file.AddChild("PlayerName").SetAttribute("value", profile.GetName());
    for (const Field& field : cFields) {
        const XmlNode element =
            file.HasChild(field.element) ? file.GetChild(field.element) : file.AddChild(field.element);
        field.write(profile, element, field.attribute);
    }
    WriteFlags(file, "LevelCompleted", "completed", profile.GetCompletedLevels());
    WriteFlags(file, "HelpSeen", "seen", profile.GetHelpSeen());
    return file.SaveAs(path);
}

bool GameProfiles::WriteNew(size_t position) {
    PlayerProfile& profile = *profiles[position];
    const std::string file = FileOf(position) + cNew;
    for (auto& [other, itsFile] : newFiles)
        if (itsFile == file && other != &profile && !MoveOutOfTheWay(itsFile)) return false;
    if (!WriteProfile(profile, folder + file)) return FailToSave(FileOf(position));
    files.insert(file);
    const std::string older = std::exchange(newFiles[&profile], file);
    if (!older.empty() && older != file) {
        platform::FlushFolder(folder);
        Delete(older);
    }
    return true;
}

bool GameProfiles::NameNew(size_t position) {
    if (!Rename(FileOf(position) + cNew, FileOf(position))) return false;
    newFiles.erase(profiles[position].get());
    return true;
}

// This needs no room on the disk.
bool GameProfiles::MoveOutOfTheWay(std::string& file) {
    size_t number = profiles.size();
    while (platform::FileExists(folder + FileOf(number) + cNew)) ++number;
    if (!Rename(file, FileOf(number) + cNew)) return false;
    file = FileOf(number) + cNew;
    platform::FlushFolder(folder);
    return true;
}

bool GameProfiles::Rename(const std::string& from, const std::string& to) {
    if (!platform::RenameFile(folder + from, folder + to)) return FailToSave(to);
    files.erase(from);
    files.insert(to);
    return true;
}

void GameProfiles::Delete(const std::string& file) {
    platform::DeleteFile(folder + file);
    files.erase(file);
}

bool GameProfiles::FailToSave(const std::string& file) {
    TellProblem(platform::NativePath(folder + file), "cannot be written; the player's progress is not saved");
    saveFails = true;
    return false;
}

bool GameProfiles::FinishSave() {
    platform::FlushFolder(folder);
    saveFails = failureIsTold = false;
    return true;
}

bool GameProfiles::TakeSaveFailure() { return saveFails && !std::exchange(failureIsTold, true); }

bool GameProfiles::SaveCurrent() {
    if (app.DeveloperMode) return true;
    if (!filesMatch) return SaveAll();
    const auto found = std::find_if(profiles.begin(), profiles.end(), [&](auto& one) { return one.get() == current; });
    const size_t position = size_t(found - profiles.begin());
    return WriteNew(position) && NameNew(position) && FinishSave();
}

bool GameProfiles::SaveAll() {
    if (app.DeveloperMode) return true;
    filesMatch = false;
    std::set<std::string> wanted;
    for (size_t i = 0; i < profiles.size(); ++i) {
        if (!WriteNew(i)) return false;
        wanted.insert({FileOf(i), FileOf(i) + cNew});
    }
    platform::FlushFolder(folder);
    for (const std::string& file : files)
        if (!wanted.count(file)) platform::DeleteFile(folder + file);
    platform::FlushFolder(folder);
    files = std::move(wanted);
    for (const auto& gone : deleted) newFiles.erase(gone.get());
    for (size_t i = 0; i < profiles.size(); ++i)
        if (!NameNew(i)) return false;
    return filesMatch = FinishSave();
}

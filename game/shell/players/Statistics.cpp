#include "game/shell/players/Statistics.h"

#include "platform/files/Files.h"
#include "platform/system/Time.h"

// The file has no root element: each run only adds lines to it.
Statistics::Statistics(const std::string& folder) {
    const std::string path = folder + "statistics.xml";
    if (platform::RemoveLink(path)) file.open(platform::NativePath(path), std::ios::app);
    file << "<GameStart time=\"" << platform::SecondsSince1970() << "\" />" << std::endl;
}

Statistics::~Statistics() { file << "<GameEnd time=\"" << platform::SecondsSince1970() << "\" />\n"; }

void Statistics::LevelStart(const std::string& newScene) {
    scene = newScene;
    if (IsLevelScene())
        file << "<LevelStart time=\"" << platform::SecondsSince1970() << "\" name=\"" << scene << "\" />" << std::endl;
}

void Statistics::LevelEnd(const LevelResult& level) {
    if (!IsLevelScene()) return;
    file << "<LevelEnd time=\"" << platform::SecondsSince1970() << "\" time_left=\"" << level.timeLeft
         << "\" hints_used=\"" << level.hintsUsed << "\" help_pressed=\"" << level.helpPressed << "\" penalty_count=\""
         << level.penaltyCount << "\" result=\"" << level.result << "\" />" << std::endl;
}

bool Statistics::IsLevelScene() const {
    for (const char* other : {"FT_ROOM", "LEVEL MAP", "SHADOW MOVIE", "CHAT MOVIE", "INTRO MOVIE"})
        if (scene == other) return false;
    return true;
}

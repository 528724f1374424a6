#include "tests/harm/Trials.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <map>

#include "framework/app/xml/XmlFile.h"
#include "tests/player/SampleGame.h"

int GetWideRounds() {
    const char* rounds = std::getenv("ORVESSA_HARM");
    return rounds ? std::max(std::atoi(rounds), 0) : 0;
}

const std::vector<SampleLevel>& GetSampleLevels() {
    static const std::vector<SampleLevel> levels = [] {
        const SampleGame game;
        XmlFile file("levels.xml");
        std::vector<SampleLevel> list;
        for (XmlNode level = file.GetChild("Level"); level.IsValid(); level.Next())
            list.push_back({level.GetString("name"), level.GetString("type"), level.GetString("xml_cfg_path")});
        return list;
    }();
    return levels;
}

static std::string KindOf(const std::filesystem::path& file) {
    if (file.string().ends_with(".ogg.xml")) return ".ogg";
    return *file.begin() == "fonts" && file.extension() == ".txt" ? "font" : file.extension().string();
}

// Of the files that tools make for a single reader, a few stand for all. Sound files are left out, since the tests'
// player does not read them, and so is the game's own log, which is not data.
static std::vector<std::string> ListDataFiles() {
    const std::map<std::string, size_t> few = {{".png", 16}, {".jpg", 2},  {".ps", 4}, {"font", 2},
                                               {".ogg", 0},  {".html", 0}, {"", 0}};
    const SampleGame game;
    std::map<std::string, std::vector<std::string>> byKind;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("."))
        if (const auto file = entry.path().lexically_normal(); !entry.is_directory())
            byKind[KindOf(file)].push_back(file);
    std::vector<std::string> chosen;
    for (auto& [kind, files] : byKind) {
        std::ranges::sort(files);
        const size_t count = few.contains(kind) ? std::min(few.at(kind), files.size()) : files.size();
        for (size_t i = 0; i < count; ++i) chosen.push_back(files[i * files.size() / count]);
    }
    return chosen;
}

const std::vector<std::string>& GetSampleFiles() {
    static const std::vector<std::string> files = ListDataFiles();
    return files;
}

std::string ToTestName(const std::string& text) {
    std::string name = text;
    std::ranges::replace_if(
        name, [](char c) { return !std::isalnum(uint8_t(c)); }, '_');
    return name;
}

void RunApart(const std::function<void()>& trial) {
    constexpr rlim_t mostProcessorSeconds = 240;
    constexpr unsigned mostSeconds = 800;  // for one that waits without working
    constexpr long mostKilobytes = 1500'000;
    std::fflush(nullptr);
    const pid_t child = fork();
    ASSERT_GE(child, 0);
    if (child == 0) {
        const rlimit processor{mostProcessorSeconds, mostProcessorSeconds + 1};
        setrlimit(RLIMIT_CPU, &processor);
        alarm(mostSeconds);
        [&]() noexcept { trial(); }();  // or gtest would catch it, and this process would run the other tests, too
        std::exit(testing::Test::HasFailure());
    }
    int status = 0;
    rusage used{};
    ASSERT_EQ(wait4(child, &status, 0, &used), child);
    EXPECT_EQ(status, 0) << (WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "see above");
    EXPECT_LT(used.ru_maxrss, mostKilobytes);
}

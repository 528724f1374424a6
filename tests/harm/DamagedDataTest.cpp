#include <gmock/gmock.h>

#include <algorithm>

#include "framework/app/xml/XmlFile.h"
#include "tests/harm/Damage.h"
#include "tests/harm/Trials.h"
#include "tests/harm/Visit.h"

namespace {

struct DamagedFile {
    std::string file;
    Damage damage;
    int round;
    std::string level{};  // that reads it; "" when that has to be found out
    Visit::Manner manner = Visit::Leaving;
};
void PrintTo(const DamagedFile& damaged, std::ostream* out) {
    *out << damaged.file << " " << damaged.damage.name << " " << damaged.round;
}

bool HasNumbers(const std::string& file) {
    return !file.ends_with(".png") && !file.ends_with(".jpg") && !file.ends_with(".swf");
}

const DamagedFile cOnceHarmful[] = {
    {"levels/fish_market.xml", cHuge, 1, "Fish Market"},
    {"environmental/chart_room.ini", cMissing, 1, "Chart Room"},
    {"interface/players.xml", cZero, 1, "Main Menu"},
    {"story.txt", cEmpty, 1, "Chart Room"},
    {"interface/ilkas_room.xml", cHuge, 2, "FT_ROOM"},
    {"interface/shop.xml", cZero, 1, "Loose Panes", Visit::OpeningRareDialogs},
    {"pellan2/div_results.xml", cHuge, 1, "FT_ROOM", Visit::HavingCardsRead},
};

// Without ORVESSA_HARM, only those and every ninth level's own file are tried, each of the latter with another damage.
std::vector<DamagedFile> ListDamagedFiles() {
    std::vector<DamagedFile> cases;
    for (int round = 1; round <= GetWideRounds(); ++round)
        for (const std::string& file : GetSampleFiles())
            for (const Damage& damage : cDamages)
                if (damage.kind != Damage::Numbers || HasNumbers(file)) cases.push_back({file, damage, round});
    for (size_t i = 2; GetWideRounds() == 0 && i < GetSampleLevels().size(); i += 9)
        cases.push_back({GetSampleLevels()[i].file, cDamages[cases.size() % std::size(cDamages)], 1});
    if (GetWideRounds() == 0) cases.insert(cases.end(), std::begin(cOnceHarmful), std::end(cOnceHarmful));
    return cases;
}

// A menu has ambient sounds if there is a set of its name.
bool IsOptional(const std::filesystem::path& file) {
    const auto isItsMenu = [&](const SampleLevel& level) {
        return level.file == "interface/" + file.stem().string() + ".xml";
    };
    return file == "story/story.xml" ||
           (file.extension() == ".ini" && std::ranges::any_of(GetSampleLevels(), isItsMenu));
}

bool CannotBeLoaded(const DamagedFile& damaged) {
    if (IsOptional(damaged.file) && damaged.damage.kind != Damage::Cut) return false;
    if (damaged.damage.kind != Damage::Cut) return damaged.damage.kind != Damage::Numbers;
    return damaged.file.ends_with(".xml") && !XmlFile(damaged.file).IsLoaded();
}

class DamagedData : public testing::TestWithParam<DamagedFile> {};

TEST_P(DamagedData, DoesNoHarm) {
    const auto& [file, damage, round, knownLevel, manner] = GetParam();
    std::optional<Visit> visit;
    for (const SampleLevel& level : GetSampleLevels())
        if (level.name == knownLevel) visit = {level, manner};
    for (int reader = round; reader > 0 && !visit; --reader) visit = FindReader(file, reader);
    ASSERT_TRUE(visit) << "no visit reads " << file;
    SCOPED_TRACE("in " + visit->level.name);
    const SampleGame game;
    damage.Do(game, file, round);
    RunApart([&] {
        const Visit::Outcome outcome = visit->Make(game);
        if (!CannotBeLoaded(GetParam())) return;
        EXPECT_THAT(outcome.errors, testing::HasSubstr(std::filesystem::path(file).replace_extension().string()));
        EXPECT_FALSE(file == visit->level.file && outcome.isWon);
    });
}

INSTANTIATE_TEST_SUITE_P(Sample, DamagedData, testing::ValuesIn(ListDamagedFiles()),
                         [](const auto& each) { return ToTestName(testing::PrintToString(each.param)); });

}

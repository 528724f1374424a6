#include <gmock/gmock.h>

#include <chrono>
#include <map>

#include "framework/app/xml/XmlFile.h"
#include "game/graphic/Numbers.h"
#include "game/minigames/cards/tiles/FieldReader.h"
#include "game/minigames/cards/tiles/RandomKinds.h"
#include "tests/player/ErrorOutput.h"
#include "tests/player/SampleGame.h"

namespace {

using testing::HasSubstr;

// Rows are separated by "/", layers by "|".
std::string FieldXml(const std::string& heap, const std::string& attributes = "cx='20' cy='16' w='1024' h='768'") {
    std::string xml = "<Field " + attributes + "><Layer><Row line='";
    for (char sign : heap)
        xml += sign == '/' ? "'/><Row line='" : sign == '|' ? "'/></Layer><Layer><Row line='" : std::string(1, sign);
    return xml + "'/></Layer></Field>";
}

class TileRules : public testing::Test {
protected:
    majong::Field ReadXml(const std::string& field) {
        const std::string name = "field" + std::to_string(++files) + ".xml";  // a fault is reported only once per file
        folder.Write(name, "<Items x='60' y='80' dx='-4' dy='-6'/>" + field);
        XmlFile file((folder.path / name).string());
        return majong::FieldReader(file.GetChild("Items"), 13).Read(file.GetChild("Field"));
    }
    majong::Field Read(const std::string& heap) { return ReadXml(FieldXml(heap)); }

    template <class Say> static std::string List(const majong::Field& field, Say say) {
        std::string list;
        for (const majong::Layer& layer : field.layers)
            for (const auto& item : layer.GetItems()) list += say(*item);
        return list;
    }
    static char SayKind(const majong::Item& item) { return item.HasKind() ? char('0' + item.kind) : '*'; }
    static std::map<int, int> CountKinds(const majong::Field& field) {
        std::map<int, int> counts;
        for (const majong::Layer& layer : field.layers)
            for (const auto& item : layer.GetItems()) ++counts[item->kind];
        return counts;
    }

    TempFolder folder;
    ErrorOutput errors;
    int files = 0;
};

TEST_F(TileRules, LinesOfTextBecomeTiles) {
    const struct {
        const char *heap, *tiles, *told;
    } cases[] = {
        {"11.2/9.", "1@0,0 2@3,0 ", ""},
        {"c.C.", "12@0,0 12@2,0 ", ""},
        {"..*//.1", "-1@2,0 1@1,2 ", ""},
        {"1.2/.3", "1@0,0 2@2,0 ", "overlaps"},
        {"1.1................2", "1@0,0 1@2,0 ", "leaves the field"},
        {"1.1///////////////2", "1@0,0 1@2,0 ", "leaves the field"},
        {"1.1.................2.2.", "1@0,0 1@2,0 ", "longer"},
        {"1.1////////////////2", "1@0,0 1@2,0 ", ""},
        {"1.z", "1@0,0 -1@2,0 ", "no \"Item\""},
        {"1", "1@0,0 ", "odd number"},
        {"...", "", "no tiles"},
    };
    for (const auto& [heap, tiles, told] : cases) {
        const auto say = [](const majong::Item& item) {
            return std::to_string(item.kind) + "@" + std::to_string(item.column) + "," + std::to_string(item.row) + " ";
        };
        EXPECT_EQ(List(Read(heap), say), tiles) << heap;
        if (*told) EXPECT_THAT(errors.Take(), HasSubstr(told)) << heap;
        else EXPECT_EQ(errors.Take(), "") << heap;
    }
}

TEST_F(TileRules, TheGridLiesInTheMiddleAndLayersAreShifted) {
    const majong::Field field = Read("1|/.2|3.3");
    EXPECT_EQ(field.layers[0].GetItems()[0]->rect, Rect(212, 64, 60, 80));
    EXPECT_EQ(field.layers[1].GetItems()[0]->rect, Rect(212 + 30 - 4, 64 + 40 - 6, 60, 80));
    EXPECT_EQ(field.layers[2].GetItems()[0]->rect, Rect(212 - 8, 64 - 12, 60, 80));
    for (const char* size : {"cx='0' cy='4'", "cx='4' cy='-1'", "cx='2000000000' cy='2000000000'", "cx='201' cy='4'"})
        EXPECT_TRUE(ReadXml(FieldXml("1.1", size)).IsEmpty()) << size;
}

TEST_F(TileRules, ATileIsFreeWithNothingOnItAndOneSideOpen) {
    const std::pair<const char*, const char*> cases[] = {
        {"1.2.3.4", "fLLf"},
        {"1.2..3.4", "ffff"},
        {"..2/1...3//.......4", "Lfff"},
        {"..2//1...3//4", "ffff"},
        {"1..2|/.3.....4", "Lfff"},
        {"1.2|.3//4", "LLff"},
        {"1|..2", "ff"},
        {"1|.|2", "Lf"},
    };
    for (const auto& [heap, locks] : cases) {
        majong::Field field = Read(heap);
        field.UpdateLocks();
        EXPECT_EQ(List(field, [](const majong::Item& item) { return item.locked ? "L" : "f"; }), locks) << heap;
    }
}

TEST_F(TileRules, APairIsTwoFreeTilesOfAKind) {
    const std::pair<const char*, int> cases[] = {{"1.2.2.1", 1}, {"1.2.1.2", -1}, {"1|1", -1}, {"1..1..2|......3", 1}};
    for (const auto& [heap, kind] : cases) {
        majong::Field field = Read(heap);
        field.UpdateLocks();
        const auto pair = field.FindPair();
        EXPECT_EQ(pair ? pair->second->kind : -1, kind) << heap;
    }
    majong::Field field = Read("1..1..2..2");
    const majong::Item* wanted = field.layers[0].GetItems()[3].get();
    EXPECT_EQ(field.FindPair(wanted)->first, wanted);
}

TEST_F(TileRules, AClickTakesWhatIsSeenThere) {
    majong::Field field = Read("1.1|..2");
    field.UpdateLocks();
    EXPECT_EQ(field.FreeItemAt(269, 100)->kind, 2) << "the raised tile's rim lies over its lower neighbour";
    EXPECT_EQ(field.FreeItemAt(265, 100)->kind, 1);
}

TEST_F(TileRules, ChanceGivesKindsInPairsAndKeepsTheFixedOnes) {
    majong::Field field = Read("*.*.*.*//*.*|*.*");
    majong::AssignRandomKinds(field, 3);
    EXPECT_EQ(CountKinds(field), (std::map<int, int>{{0, 4}, {1, 2}, {2, 2}}));

    field = Read("9.*.*.9");
    majong::AssignRandomKinds(field, 1);
    EXPECT_EQ(CountKinds(field), (std::map<int, int>{{0, 2}, {9, 2}}));
}

// Takes pairs at random, and begins again whenever it gets stuck.
bool CanBeCleared(const majong::Field& dealt) {
    for (int game = 0; game < 2000; ++game) {
        majong::Field field(dealt);
        field.UpdateLocks();
        while (!field.IsEmpty()) {
            const std::vector<const majong::Item*> free = field.GetFreeItems();
            const auto pair = field.FindPair(free[size_t(RandomBelow(int(free.size())))]);
            if (!pair) break;
            field.RemovePair(*pair);
        }
        if (field.IsEmpty()) return true;
    }
    return false;
}

std::string Repeat(const std::string& text, int times) {
    std::string all;
    while (times-- > 0) all += text;
    return all;
}

TEST_F(TileRules, EveryDealCanBeClearedUnlessShapeOrGivenKindsPreventIt) {
    const std::string row = Repeat("*.", 10), block = Repeat("*.*.*.*.//", 4);
    const std::pair<std::string, bool> cases[] = {
        {"*.*|*.*", true},
        {row, true},
        {row + "//" + row + "//" + row, true},
        {block + "|" + block + "|" + block, true},
        {"*..*..*..*..*|*|*|*", true},         // one tower, as high as all the rest
        {"..*.*//*.*.*.*|...*//....*", true},  // half a tile apart
        {"5.*.*.*.", true},
        {"5.*.*.6//*.*.*.*//6.*.*.7|..*.5", true},
        {"1.2.3.3.2.1", true},
        {"5.*.*.6.", false},
        {"3.1.2.1.2.3", false},
        {"*|*", false},
    };
    for (const auto& [heap, canBeCleared] : cases) {
        for (int deal = 0; deal < 20; ++deal) {
            majong::Field field = Read(heap);
            const std::string given = List(field, SayKind);
            EXPECT_EQ(majong::AssignRandomKinds(field, 13), canBeCleared) << heap;
            const std::string dealt = List(field, SayKind);
            for (size_t i = 0; i < given.size(); ++i) EXPECT_TRUE(given[i] == '*' || given[i] == dealt[i]) << heap;
            EXPECT_EQ(CanBeCleared(field), canBeCleared) << heap << ": " << dealt;
        }
    }
}

TEST_F(TileRules, AsManyTilesAsThereMayBeAreDealtInAMoment) {
    const std::string apart = Repeat(Repeat("*...", 50) + "////", 40), rows = Repeat(Repeat("*.", 50) + "////", 40);
    for (const std::string& heap : {apart, rows}) {
        majong::Field field = ReadXml(FieldXml(heap, "cx='200' cy='200'"));
        ASSERT_EQ(field.CountItems(), 2000);
        const auto start = std::chrono::steady_clock::now();
        EXPECT_TRUE(majong::AssignRandomKinds(field, 13));
        EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5));
    }
}

}

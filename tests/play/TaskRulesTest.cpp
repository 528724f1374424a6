#include <gmock/gmock.h>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/ispy/Level.h"
#include "game/ispyplay/tasks/ISpyTaskShower.h"
#include "game/shell/texts/LevelNames.h"
#include "tests/TempFolder.h"

// A panel of one cell, on a scene without pictures.
struct OneCell : ispy::ISpyTaskShower {
    using ISpyTaskShower::ISpyTaskShower;
    bool IsShownInCell(const ispy::TaskData& task) const override { return cell == &task; }
    void ChangeTask(ispy::TaskData*, ispy::TaskData* now) override { cell = now; }
    ispy::TaskData* cell = nullptr;
};

class TaskRules : public testing::Test {
protected:
    void Load(const std::string& meta) {
        folder.Write("a.xml", R"(<Layer name="one"/><Layer name="two"/>)");
        folder.Write("a_meta.xml", meta);
        XmlFile document;
        level.emplace().Load("a.xml", document);
        list.emplace(*level, names).LoadTasks();
        list->FillCells(1);
    }
    std::string FindAllThatIsListed() {
        std::string order;
        while (list->cell) {
            order += list->cell->name;
            list->OnObjectFound(std::string(list->cell->name), nullptr);
        }
        return order;
    }

    TempFolder folder;
    LevelNames names;
    std::optional<ispy::Level> level;
    std::optional<OneCell> list;
};

TEST_F(TaskRules, DecideWhatIsAskedForNext) {
    const std::string three = R"(<Task name="a"/><Task name="b"/><Task name="c"/>)";
    const std::pair<std::string, std::string> cases[] = {
        {R"(<Dependency task="b" priority="5"/><Dependency task="c" priority="2"/>)", "bca"},
        {R"(<Dependency task="a" priority="-1"/><Dependency task="b" priority="1"/>)", "bc"},
        {R"(<Dependency task="a" tasks="b"/><Dependency task="b" tasks="c"/>)", "cba"},
        {R"(<Dependency task="a" priority="2" next="c"/><Dependency task="b" priority="1"/>)", "acb"},
        {R"(<Dependency task="a" priority="2" next="a"/><Dependency task="b" priority="1"/>)", "abc"},
        {R"(<Dependency task="a" tasks="[last]" priority="9"/><Dependency task="c" priority="1"/>)", "cba"},
        {R"(<Dependency task="a" flags="never"/><Dependency task="c" priority="1"/>)", "cb"},
        {R"(<Task name="x" blocker="1"/><Dependency task="a" priority="2"/><Dependency task="b" priority="1"/>)",
         "xabc"},
        {R"(<Task name="a"/><Dependency task="a" priority="2"/><Dependency task="b" priority="1"/>)", "aabc"},
    };
    for (const auto& [rules, order] : cases) {
        for (unsigned seed = 0; seed < 5; ++seed) {
            SeedCRand(seed);
            Load(three + rules);
            EXPECT_EQ(FindAllThatIsListed(), order) << rules;
        }
    }
}

TEST_F(TaskRules, ScriptsLearnOfProgressByFlags) {
    Load(R"(<Object name="one"><Tarvik task_name="cup"/></Object><Object name="two"><Tarvik task_name="cup"/></Object>
            <Task name="secret" hidden="1"/>)");
    EXPECT_TRUE(level->flags.Evaluate("[cup_activated] & [secret_activated]"));
    EXPECT_EQ(list->CountRemaining(), 1);
    EXPECT_FALSE(list->OnObjectFound("", level->FindObject("one")));
    EXPECT_TRUE(level->flags.Evaluate("[cup_changed] & ![cup_completed]"));
    EXPECT_EQ(list->GetHintTarget(nullptr), level->FindObject("two"));
    EXPECT_TRUE(list->OnObjectFound("cup", level->FindObject("two")));
    EXPECT_TRUE(level->flags.Has("[cup_completed]"));
    EXPECT_FALSE(list->IsTaskObject(*level->FindObject("[top]")));
    EXPECT_FALSE(list->AllTasksDone());
    list->OnObjectFound("secret", nullptr);
    EXPECT_TRUE(list->AllTasksDone());
}

TEST_F(TaskRules, ABlockedObjectIsHintedAtLast) {
    Load(R"(<Object name="one"><Tarvik task_name="cup"/><Hint flags="!open" msg="SHUT"/></Object>
            <Object name="two"><Tarvik task_name="cup"/></Object>)");
    for (int i = 0; i < 10; ++i) EXPECT_EQ(list->GetHintTarget(&*level)->name, "two");
    level->FindObject("two")->found = true;
    EXPECT_EQ(list->GetHintTarget(&*level)->GetHintBlockMessage(), "SHUT");
    level->flags.SetFlags("open");
    EXPECT_EQ(list->GetHintTarget(&*level)->name, "one");
}

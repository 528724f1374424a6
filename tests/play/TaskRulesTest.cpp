#include <gmock/gmock.h>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlFile.h"
#include "game/ispy/Level.h"
#include "game/search/tasks/ISpyTaskShower.h"
#include "game/shell/texts/LevelNames.h"
#include "tests/TempFolder.h"

// A panel of a few cells, on a scene without pictures.
struct Cells : ispy::ISpyTaskShower {
    using ISpyTaskShower::ISpyTaskShower;
    bool IsShownInCell(const ispy::TaskData& task) const override { return std::ranges::count(cells, &task) > 0; }
    void ChangeTask(ispy::TaskData* before, ispy::TaskData* now) override {
        if (const auto cell = std::ranges::find(cells, before); cell != cells.end()) *cell = now;
    }
    std::vector<ispy::TaskData*> cells;
};

class TaskRules : public testing::Test {
protected:
    void Load(const std::string& meta, int cellCount = 1) {
        folder.Write("a.xml", R"(<Layer name="one"/><Layer name="two"/><Layer name="gone" path="gone"/>)");
        folder.Write("a_meta.xml", meta);
        XmlFile document;
        level.emplace().Load("a.xml", document);
        list.emplace(*level, names).LoadTasks();
        list->cells.resize(size_t(cellCount));
        list->FillCells(cellCount);
    }
    std::string FindAllThatIsListed() {
        std::string order;
        for (list->RefillIfEmpty(); list->cells[0]; list->RefillIfEmpty()) {
            order += list->cells[0]->name;
            list->OnObjectFound(std::string(list->cells[0]->name), nullptr);
        }
        return order;
    }

    TempFolder folder;
    LevelNames names;
    std::optional<ispy::Level> level;
    std::optional<Cells> list;
};

TEST_F(TaskRules, DecideWhatIsAskedForNext) {
    const std::string three = R"(<Task name="a"/><Task name="b"/><Task name="c"/>)";
    const std::pair<std::string, std::string> cases[] = {
        {R"(<Dependency task="b" priority="5"/><Dependency task="c" priority="2"/>)", "bca"},
        {R"(<Dependency task="a" priority="-1"/><Dependency task="b" priority="1"/>)", "bca"},
        {R"(<Dependency task="a" priority="-1" tasks="c"/><Dependency task="b" priority="1" next="a"/>)", "bca"},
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

TEST_F(TaskRules, NothingWaitsForWhatIsMissing) {
    for (const char* rules : {R"(tasks="gone")", R"(tasks="[all_tarviks]")", R"(flags="[gone_completed]")"}) {
        Load(
            R"(<Task name="a"/><Task name="b"/><Object name="gone"><Tarvik/></Object><Dependency task="a" priority="1" )" +
            std::string(rules) + "/>");
        EXPECT_EQ(list->GetTotal(), 2);
        EXPECT_EQ(FindAllThatIsListed(), "ab") << rules;
    }
    Load(R"(<Task name="a"/><Object name="gone"><Click/></Object><Task name="x" object="gone" blocker="1"/>)");
    EXPECT_EQ(FindAllThatIsListed(), "a");
    Load(R"(<Object name="one"><Tarvik task_name="cup"/></Object><Object name="two"><Tarvik task_name="cup"/></Object>
            <Object name="gone"><Tarvik task_name="cup"/></Object>)");
    EXPECT_EQ(list->GetTasks().front().GetCountedName(), "cup : 2");
    EXPECT_FALSE(level->flags.Has("[cup_completed]"));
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

TEST_F(TaskRules, AllCellsAreFilledWhenTheLastBlockerIsDoneOrAllElseHadToWait) {
    for (const char* rules : {R"(<Task name="x" blocker="1"/><Task name="y" blocker="1"/>)",
                              R"(<Task name="x"/><Task name="y"/><Dependency task="a" flags="later"/>
                                 <Dependency task="b" flags="later"/><Dependency task="c" flags="later"/>)"}) {
        Load(std::string(R"(<Task name="a"/><Task name="b"/><Task name="c"/>)") + rules, 2);
        list->OnObjectFound("x", nullptr);
        EXPECT_EQ(std::ranges::count(list->cells, nullptr), 1);
        list->OnObjectFound("y", nullptr);
        level->flags.SetFlags("later");
        list->RefillIfEmpty();
        EXPECT_EQ(std::ranges::count(list->cells, nullptr), 0);
        EXPECT_EQ(std::ranges::count_if(list->GetTasks(), &ispy::TaskData::active), 2);
    }
}

TEST_F(TaskRules, AnObjectTakesClicksWhileAnyOfItsChoresWantsThem) {
    const std::string object = R"(<Object name="one" multitask="1"/>)", a = R"(<Task name="a" object="one"/>)",
                      b = R"(<Task name="b" object="one"/>)", hidden = R"(<Task name="a" object="one" hidden="1"/>)";
    const struct {
        std::string meta;
        int cells;
        std::vector<std::pair<std::string, bool>>
            steps;  // a task that is counted, or a flag; then whether it takes clicks
    } cases[] = {
        {a + b, 2, {{"", true}, {"a", true}, {"b", false}}},
        {a + b + R"(<Dependency task="a" priority="1"/>)", 1, {{"", true}, {"a", true}, {"b", false}}},
        {a + R"(<Task name="c"/>)" + b + R"(<Dependency task="a" priority="2" next="c"/>)",
         1,
         {{"", true}, {"a", false}, {"c", true}}},
        {a + a, 1, {{"", true}, {"a", true}, {"a", false}}},
        {hidden + R"(<Task name="c"/>)" + b + R"(<Dependency task="c" priority="1"/>)", 1, {{"", true}, {"a", false}}},
        {hidden + R"(<Task name="c"/><Dependency task="a" flags="later"/>)", 1, {{"", false}, {"later", true}}},
    };
    for (const auto& [meta, cells, steps] : cases) {
        Load(object + meta, cells);
        for (const auto& [step, takesClicks] : steps) {
            level->flags.SetFlags(step);
            if (list->FindTask(step)) list->OnObjectFound(step, level->FindObject("one"));
            list->FreeHidden();
            EXPECT_EQ(level->FindObject("one")->present, takesClicks) << meta << " after " << step;
        }
    }
}

TEST_F(TaskRules, AThingThatStaysInTheSceneCanHaveAChoreToo) {
    Load(R"(<Object name="one" noremove="1"><Tarvik/></Object><Object name="two"><Tarvik/></Object>
            <Task name="polish" object="one"/><Dependency task="polish" tasks="[all_tarviks]"/>)",
         3);
    level->FindObject("one")->found = true;
    EXPECT_FALSE(list->IsAllTaken());
    list->OnObjectFound("one", level->FindObject("one"));
    EXPECT_FALSE(list->FindTask("polish")->active);
    list->OnObjectFound("two", level->FindObject("two"));
    list->RefillIfEmpty();
    EXPECT_EQ(list->GetHintTarget(nullptr), level->FindObject("one"));
}

TEST_F(TaskRules, AChoreToBeDoneTwiceCanBeHintedAtTwice) {
    Load(R"(<Object name="one"/><Task name="pull" object="one"/><Task name="pull" object="one"/>)");
    EXPECT_FALSE(list->OnObjectFound("pull", level->FindObject("one")));
    EXPECT_EQ(list->GetHintTarget(nullptr), level->FindObject("one"));
    EXPECT_TRUE(list->OnObjectFound("pull", level->FindObject("one")));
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

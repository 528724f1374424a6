#include <gmock/gmock.h>

#include "framework/app/xml/XmlFile.h"
#include "game/ispy/Level.h"
#include "game/search/tasks/CheckSearch.h"
#include "game/search/tasks/ISpyTaskShower.h"
#include "game/shell/texts/LevelNames.h"
#include "tests/TempFolder.h"
#include "tests/player/ErrorOutput.h"

// Searches on layers without pictures.
class Mistakes : public testing::Test {
protected:
    std::string Load(const std::string& more) {
        folder.Write("a.xml", R"(<Layer name="bone"/><Layer name="key"/><Layer name="box"/>)");
        folder.Write("a_meta.xml", R"(<Object name="bone"><Tarvik/></Object>)" + more);
        list.reset();
        XmlFile meta;
        EXPECT_TRUE(level.emplace().Load("a.xml", meta));
        errors.Take();
        list.emplace(*level, names).LoadTasks();
        ispy::CheckSearch(meta, *level, *list);
        return errors.Take();
    }

    TempFolder folder;
    ErrorOutput errors;
    LevelNames names;
    std::optional<ispy::Level> level;
    std::optional<ispy::ISpyTaskShower> list;
};

TEST_F(Mistakes, ThatLeaveALevelNobodyCanWinAreTold) {
    const std::pair<const char*, const char*> mistakes[] = {
        {R"(<Object name="key"><Click action="completetask" task="lock"/></Object>)", R"(no task "lock")"},
        {R"(<Task name="lock" object="box"/>)", R"(ends the task "lock")"},
        {R"(<Dependency task="bone" tasks="safe"/>)", R"(no task "safe")"},
        {R"(<Dependency task="bone" tasks="bone"/>)", R"("bone" waits for "bone")"},
        {R"(<StartActions action="completetask" task="a" condition="b"/><Task name="a"/>
            <Dependency task="bone" tasks="a"/><Dependency task="a" tasks="[all_tarviks]"/>)",
         R"(waits for "a", which waits for "bone")"},
        {R"(<Object name="key"><Inventory><Task name="door"/></Inventory></Object>)", R"(no task "door")"},
        {R"(<Object name="key"><Drag destination="9,9"/></Object>)", R"(no place to drop "key")"},
        {R"(<Object name="key"><Drag drop_object="lock"/></Object>)", R"(no object "lock")"},
        {R"(<Object name="bone"><Tarvik/></Object>)", R"(two objects "bone")"},
        {R"(<Object name="key"><Tarvik/></Object><SubLocation name="s" type="embedded_ispy"><Layer name="key"/></SubLocation>)",
         R"(the object "key")"}};
    for (const auto& [more, told] : mistakes) {
        const std::string errors = Load(more);
        EXPECT_THAT(errors, testing::AllOf(testing::HasSubstr("a_meta.xml:"), testing::HasSubstr(told)));
        EXPECT_EQ(std::ranges::count(errors, '\n'), 1) << errors;
    }
}

TEST_F(Mistakes, AreNotSeenWhereThereAreNone) {
    for (const char* more :
         {R"(<Object name="box"><Click action="CompleteTask"/></Object><Task name="open" object="box"/>)",
          R"(<Object name="box"><Functions><Function name="f" action="completetask" target="key"/></Functions></Object>
                <Object name="key"/><Task name="turn" object="key"/>)",
          R"(<SubLocation name="s" type="embedded_ispy"><OpenActions action="completetask" task="look"/></SubLocation>
                <Task name="look"/>)",
          R"(<Task name="a" blocker="1"/><Dependency task="a" tasks="bone"/><Dependency task="bone" tasks="a"/>
                <FinishActions action="completetask" task="a"/>)",
          R"(<Object name="lost"><Tarvik/></Object><Task name="dig" hidden="1"/>
                <Object name="key"><Inventory><Task name="lost"/><Task name="dig"/><Task name="[last]"/></Inventory></Object>
                <StartActions action="completetask" task="dig"/>)",
          R"(<Object name="key"><Drag stay_where_dragged="1"/></Object>)",
          R"(<Object name="helper"/><Object name="helper"/>)",
          R"(<Object name="key"><Effects><Idle effect="shake"/></Effects></Object>
                <SubLocation name="s" type="embedded_ispy"><Layer name="key"/></SubLocation>)"})
        EXPECT_EQ(Load(more), "") << more;
}

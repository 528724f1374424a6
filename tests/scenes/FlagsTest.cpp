#include <gtest/gtest.h>

#include "game/ispy/Condition.h"
#include "game/ispy/Flags.h"

TEST(Conditions, AreWorkedOutAgainstFlagsAndVariables) {
    ispy::Flags flags;
    flags.SetFlags("a, B;my flag,[x_completed]");
    flags.SetVariable("v", "2", false);
    flags.SetVariable("which", "a", false);
    flags.SetVariable("circle", "'{circle}'", false);
    flags.SetVariable("twice", "'{twice}{twice}{twice}{twice}'", false);
    for (const char* holding : {"",          "A",       "b",        "a&b",           "a && b",
                                "a * b",     "a AND b", "no | a",   "no || a",       "no Or a",
                                "!no",       "a & !no", "!no & a",  "a | no & no",   "!(a & no)",
                                "'my flag'", "''a",     "'my flag", "[x_completed]", "no a",
                                "{v} = 2",   "{V}<>3",  "{which}",  "({v} = 2) & a", "x = X",
                                "5 < 3",     "3 > 5",   "3 >= 5",   "3 <= 3",        "9 < 10",
                                "(a",        "a)",      "a |"})
        EXPECT_TRUE(flags.Evaluate(holding)) << holding;
    for (const char* failing : {"no",         "!a",       "a & no",  "(a | no) & no",
                                "a no",       "my flag",  "a != b",  "{v} = 3",
                                "{none} = 2", "3 < 5",    "5 >= 3",  " ",
                                "()",         "!",        "&",       "a &",
                                "a\t",        "{circle}", "{twice}", "'a no' & {which}"})
        EXPECT_FALSE(flags.Evaluate(failing)) << failing;
}

TEST(Conditions, AVariableThatIsNotSetIsAnEmptyTextWhereverItStands) {
    ispy::Flags flags;
    flags.SetFlags("lit");
    flags.SetVariable("v", "2", false);
    flags.SetVariable("which", "lit", false);
    for (const char* holding : {"lit & {none} <> 2", "{none} <> 2 & lit", "lit & {none} = {gone}", "lit & ({none} = )",
                                "lit & ({v} <> {none})", "{none}", "!{none}", "lit & !{none}", "!{none} & lit",
                                "lit & (lit | {none})", "lit {none}", "{none} lit"})
        EXPECT_TRUE(flags.Evaluate(holding)) << holding;
    for (const char* failing :
         {"({none})", "lit & {none}", "no | {none}", "lit & {none} = 2", "lit & ({v} = )", "no | {which} != x"})
        EXPECT_FALSE(flags.Evaluate(failing)) << failing;
}

TEST(Conditions, ThoseThatMakeNoSenseAreRecognised) {
    for (const char* good : {"a", "!a & (b | c)", "a = b", "'a b'"})
        EXPECT_TRUE(ispy::Condition(good).IsWellFormed()) << good;
    for (const char* bad : {"a b", "a &", "(a", "a)", "'a", "!", " "})
        EXPECT_FALSE(ispy::Condition(bad).IsWellFormed()) << bad;
}

TEST(Flags, OnlyARealChangeIsMarked) {
    ispy::Flags flags;
    EXPECT_TRUE(flags.SetFlags("a,b"));
    flags.changed = false;
    EXPECT_FALSE(flags.SetFlags(" A ;;b"));
    EXPECT_FALSE(flags.ClearFlags("c"));
    EXPECT_FALSE(flags.changed);
    EXPECT_TRUE(flags.ClearFlags("c,A"));
    EXPECT_TRUE(flags.changed);
    EXPECT_EQ(flags.GetText(), "b , ");
}

TEST(Flags, BracesAreReplacedOutsideOfQuotes) {
    ispy::Flags flags;
    flags.SetVariable("v", "1", false);
    flags.SetVariable("v", "{v}{v}", false);
    EXPECT_EQ(flags.Substitute("<{v}{none}> '{v} it''s' {open"), "<11> {v} it's ");
}

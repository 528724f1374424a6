#include "framework/app/xml/XmlFile.h"

#include <cfloat>

#include <gtest/gtest.h>

#include "tests/TempFolder.h"

TEST(XmlFile, TopLevelElementsNeedNoRoot) {
    TempFolder folder;
    folder.Write(
        "Text.xml",
        "<text id='a'/>\n<other/><text id='b'><part n='1'/><part n='2'/></text><text id='\xD0\xA0&#x420;&lt;'/>");
    XmlFile file("text.XML");
    ASSERT_TRUE(file.IsLoaded());
    std::string ids;
    for (XmlNode text = file.GetChild("text"); text.IsValid(); text.Next()) ids += text.GetString("id");
    EXPECT_EQ(ids, "ab\xD0\xA0\xD0\xA0<");

    XmlNode second = file.GetChild("text");
    second.Next();
    XmlNode part = second.GetChild("part");
    part.Next();
    EXPECT_EQ(part.GetInt("n"), 2);
    part.Next();
    EXPECT_FALSE(part.IsValid());
    EXPECT_FALSE(part.GetChild("deeper").HasChild("still"));
}

TEST(XmlFile, AttributesBecomeNumbers) {
    TempFolder folder;
    const struct {
        const char* text;
        int whole;
        double real;
        bool flag;
    } cases[] = {{"3.9", 3, 3.9, true},   {" 7", 7, 7, true},    {"true", 0, 0, false},
                 {"2", 2, 2, true},       {"0x10", 0, 0, false}, {"", 0, 0, false},
                 {"-.5e1", 0, -5, false}, {"nan", 0, 0, false},  {"inf", 0, 0, false},
                 {"+4px", 4, 4, true},    {"2x", 2, 2, true},    {"1e99", 1, double(FLT_MAX), true}};
    for (const auto& test : cases) {
        folder.Write("a.xml", std::string("<a v=\"") + test.text + "\"/>");
        XmlFile file("a.xml");
        XmlNode node = file.GetChild("a");
        EXPECT_EQ(node.GetInt("v"), test.whole) << test.text;
        EXPECT_DOUBLE_EQ(node.GetDouble("v"), test.real) << test.text;
        EXPECT_EQ(node.GetBool("v"), test.flag) << test.text;
        EXPECT_TRUE(node.HasAttribute("v"));
        EXPECT_FALSE(node.HasAttribute("w"));
        EXPECT_STREQ(node.GetString("w"), "");
    }
}

TEST(XmlFile, FaultyFilesAreReportedAndEmpty) {
    TempFolder folder;
    std::string deep;
    for (int i = 0; i < 200000; ++i) deep += "<a>";
    std::string unclosed = "<a ";  // must not take time that grows with the square of its length
    for (int i = 0; i < 1000000; ++i) unclosed += "<b";
    const struct {
        std::string content;
        const char* message;
    } cases[] = {
        {unclosed, "ERROR <Error reading Attributes.>\n"},
        {deep, "ERROR <Error parsing Element.>\n"},
        {"<a b='1'>", "ERROR <Error reading Element value.>\n"},
        {"", "ERROR <Error document empty.>\n"},
        {"<a/><b c='\xD0", "ERROR <Error parsing Element.>\n"},  // ends within a character
        {"<a/><b>\xE2\x82", "ERROR <Error reading Element value.>\n"},
    };
    for (const auto& test : cases) {
        folder.Write("bad.xml", test.content);
        testing::internal::CaptureStdout();
        XmlFile file("bad.xml");
        EXPECT_EQ(testing::internal::GetCapturedStdout(), test.message);
        EXPECT_FALSE(file.IsLoaded());
        EXPECT_FALSE(file.HasChild("a"));
    }
    testing::internal::CaptureStdout();
    XmlFile file("missing.xml");
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "ERROR <Failed to open file>\n");
    EXPECT_EQ(file.GetChild("a").GetInt("b"), 0);
    folder.Write("good.xml", "<a/>");
    file.Load("good.xml");
    EXPECT_TRUE(file.IsLoaded() && file.HasChild("a"));
}

TEST(XmlFile, AVeryLongListIsReadAtOnce) {
    XmlFile file;
    for (int i = 0; i < 100000; ++i) file.AddChild("level").SetIntAttribute("n", i);
    int64_t sum = 0;
    for (XmlNode level = file.GetChild("level"); level.IsValid(); level.Next()) sum += level.GetInt("n");
    EXPECT_EQ(sum, 4999950000);  // takes minutes if every step walks from the first one
}

TEST(XmlFile, WritesWhatItReadsBack) {
    TempFolder folder;
    XmlFile file;
    EXPECT_TRUE(file.IsLoaded());
    file.AddChild("level").SetAttribute("name", "\"a\" < b & \xD0\xA0\n");
    XmlNode second = file.AddChild("level");
    second.SetFloatAttribute("scale", 1);
    second.SetBoolAttribute("done", true);
    second.AddChild("part").SetIntAttribute("n", -3);
    second.AddChild("part").SetIntAttribute("n", 4);
    XmlNode().AddChild("nowhere").SetIntAttribute("n", 1);
    ASSERT_TRUE(file.SaveAs("profile.xml"));
    EXPECT_FALSE(file.SaveAs("none/profile.xml"));

    std::string text = folder.Read("profile.xml");
    EXPECT_TRUE(text.starts_with("<?xml version=\"0.1\" encoding=\"UTF8\" ?>\n")) << text;
    XmlFile again("profile.xml");
    XmlNode level = again.GetChild("level");
    EXPECT_STREQ(level.GetString("name"), "\"a\" < b & \xD0\xA0\n");
    level.Next();
    EXPECT_STREQ(level.GetString("scale"), "1.000000");
    EXPECT_TRUE(level.GetBool("done"));
    XmlNode part = level.GetChild("part");
    part.Next();
    EXPECT_EQ(part.GetInt("n"), 4);
}

TEST(XmlFile, BrokenBytesAndLineEndsAreEvenedOut) {
    TempFolder folder;
    const std::pair<const char*, const char*> cases[] = {
        {"\xEF\xBB\xBF<t v='caf\xE9 au lait'/>", "caf\uFFFD au lait"},
        {"<t v='&#1046;' w='\xE9'/>", "\u0416"},
        {"<t v='one\r\ntwo\rthree\r\r\n'/>", "one\ntwo\nthree\n\n"},
    };
    for (const auto& [content, value] : cases) {
        folder.Write("text.xml", content);
        EXPECT_STREQ(XmlFile("text.xml").GetChild("t").GetString("v"), value);
    }
}

TEST(XmlFile, OnlyRealTagsCountAsNesting) {
    TempFolder folder;
    const auto loads = [&](std::initializer_list<const char*> pieces) {
        std::string content;
        for (const char* piece : pieces)
            for (int i = 0; i < 100000; ++i) content += piece;
        folder.Write("deep.xml", content);
        return XmlFile("deep.xml").IsLoaded();
    };
    for (const char* piece : {"<a b=\"/>\">", "<a b='</'>", "<a><!-- </ -->", "<a><![CDATA[></a>]]>"})
        EXPECT_FALSE(loads({piece})) << piece;
    EXPECT_FALSE(loads({"</a>", "<a>"}));
    EXPECT_TRUE(loads({"<a b='>'/><!-- <a> -->"}));
}

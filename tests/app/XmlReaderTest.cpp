#include "framework/app/xml/XmlReader.h"

#include <gtest/gtest.h>

#include "tests/TempFolder.h"

// Everything that the reader returns, each item marked by a character for its type: "<tag name=value", ">tag", "'text",
// "?target rest", "!comment".
static std::string ReadAll(const std::string& text, bool comments = false) {
    TempFolder folder;
    folder.Write("a.xml", text);
    XmlReader reader;
    reader.SetAllowComments(comments);
    EXPECT_TRUE(reader.Open("a.xml"));
    XmlElement element;
    std::string all;
    while (reader.NextElement(element)) {
        all += std::string(" <>'?!")[element.type] + (element.type == XmlElement::Comment ? "" : element.value) +
               element.instruction;
        for (const std::string& name : element.attributeOrder) all += " " + name + "=" + element.attributes[name];
        all += "|";
    }
    return all + reader.GetErrorText();
}

TEST(XmlReader, Elements) {
    const std::pair<const char*, const char*> cases[] = {
        {"\xEF\xBB\xBF<a>  two \n words </a>", "<a|'two words|>a|"},
        {"<a/><b /><c d=\"1\"/><e f=\"x y\" g = \"\" h />", "<a|>a|<b|>b|<c d=1|>c|<e f=x y g= h=|>e|"},
        {"<a b=\"data/\" c=\"data/\">", "<a b=data/ c=data|>a|"},
        {"<a b=\"1\" b=\"&lt;2\"></a>", "<a b=<2 b=<2|>a|"},
        {"<?xml version?><!-- <b> --><a>\xD0\xA0</a>", "?xml version|<a|'\xD0\xA0|>a|"},
        {"<!--a--></!--a-->", "<!--a--|>!--a--|"},
        {"<a>5\" <b> \"</a>", "<a|'5\" <b> \"|>a|"},
        {"<a></b>", "<a|End 'b' Doesn't Match Start 'a'"},
        {"</a>", "Unexpected End"},
        {"<a <b>", "Unexpected '<'"},
        {"a>", "Unexpected '>'"},
        {"<a", "Unexpected End of File"},
        {"<a\x01>", "Illegal Character"},
    };
    for (auto& [text, elements] : cases) EXPECT_EQ(ReadAll(text), elements) << text;
    EXPECT_EQ(ReadAll("<!-- x --><a/>", true), "!x |<a|>a|");
}

TEST(XmlReader, KnowsWhereItIs) {
    TempFolder folder;
    folder.Write("a.xml", "<a>\n<b>\n<c/></b></a>");
    XmlReader reader;
    EXPECT_FALSE(reader.Open("none.xml"));
    EXPECT_TRUE(reader.HasFailed());
    ASSERT_TRUE(reader.Open("a.xml"));
    EXPECT_FALSE(reader.HasFailed());
    XmlElement element;
    for (const char* section : {"", "a", "a/b", "a/b/c", "a/b", "a"}) {
        EXPECT_TRUE(reader.NextElement(element));
        EXPECT_EQ(element.section, section);
    }
    EXPECT_FALSE(reader.NextElement(element));
    EXPECT_FALSE(reader.HasFailed());
    EXPECT_EQ(reader.GetCurrentLineNum(), 3);
}

#include <gmock/gmock.h>

#include "FontTest.h"

using namespace Lumo;

class FontDataTest : public FontTest {
protected:
    // The errors that the player sees, one line for each box.
    std::string ErrorsOf(const std::string& descriptor) {
        Load(descriptor);
        std::string errors;
        for (const std::string& box : app.TakePopups()) {
            const std::string start = "Font Descriptor Error in font.txt\r\n";
            EXPECT_EQ(box.substr(0, start.size()), start);
            errors += box.substr(start.size(), box.find(" on Line ") - start.size()) + ".";
        }
        return errors;
    }
};

TEST_F(FontDataTest, SaysWhatIsWrong) {
    const std::string type = "Invalid Paramater Type.";
    const struct {
        std::string commands, errors;
    } cases[] = {
        {"", ""},
        {"setDEFAULTpointSIZE 0x1F", ""},
        {"SetDefaultPointSize 1.5", type},
        {"SetDefaultPointSize", "Invalid Number of Parameters."},
        {"SetDefaultPointSize 1 2", "Invalid Number of Parameters."},
        {"Nonsense 1", "Unknown Command."},
        {"A ('x", "Unterminated Single Quotes."},
        {"Define Two 2; SetDefaultPointSize Two", type},
        {"Define 2 Two", type},
        {"Define Two (Three)", "Unable to Dereference \"Three\"."},
        {"Define Two 2; Define List (two Two); LayerSetOffset MAIN List", ""},
        {"CreateLayer Main; SetDefaultPointSize 1.5", "Layer Already Exists." + type},
        {"CreateLayerFrom Copy Main; LayerSetImageMap Copy ('C') ((0 0 6 4))", ""},
        {"CreateLayerFrom Copy Missing", "Undefined Layer." + type},
        {"LayerSetHeight Missing 3", "Undefined Layer." + type},
        {"LayerSetHeight (Main) 3", type},
        {"SetCharMap ('a' 'b') ('A' 'B')", ""},
        {"SetCharMap ('a' 'b') ('A')", "List Size Mismatch."},
        {"SetCharMap ('ab') ('A')", type},
        {"LayerSetDrawMode Main 1", ""},
        {"LayerSetDrawMode Main 2", type},
        {"LayerSetImage Main 'nowhere'", "Failed to Load Image."},
        {"CreateLayer Bare; LayerSetImageMap Bare ('C') ((0 0 1 1))", "Layer image not set."},
        {"LayerSetImageMap Main ('C') ((1 0 6 4))", "Image rectangle out of bounds."},
        {"LayerSetImageMap Main ('C') ((3 1 -2 1))", "Image rectangle out of bounds."},
        {"LayerSetImageMap Main ('C') ((2147483647 0 2147483647 1))", "Image rectangle out of bounds."},
        {"LayerSetImageMap Main ('C' 'D') ((0 0 6 4))", "List Size Mismatch."},
        {"LayerSetImageMap Main ('C') ((0 0 6))", type},
        {"LayerSetCharOffsets Main ('C') ((0 0 6))", type},
        {"LayerSetCharWidths Main ('C' 'DE') (1 2)", type},
        {"LayerSetCharOrders Main ('C') (x)", "Unable to Dereference \"x\"." + type},
        {"LayerSetKerningPairs Main ('AB' 'C') (1 2)", type},
        {"LayerSetColorMult Main (1 0.5 0)", type},
        {"LayerSetOffset Main (1)", type},
    };
    for (const auto& test : cases) EXPECT_EQ(ErrorsOf(Layer("Main") + test.commands), test.errors) << test.commands;
}

TEST_F(FontDataTest, NamesTheLineAndTheCommand) {
    Load("Define A 1;\n\nDefine 2\n  B; Define C 3");
    EXPECT_THAT(app.TakePopups(),
                testing::ElementsAre(
                    "Font Descriptor Error in font.txt\r\nInvalid Paramater Type on Line 3:\r\n\r\nDefine 2\nB"));
}

// Each name holds the other one, once or twice.
TEST_F(FontDataTest, ListsDoNotGrowWithoutEnd) {
    std::string doubling = "Define A (1, 2);", nesting = doubling;
    for (int i = 0; i < 100; ++i) {
        doubling += "Define B (A A); Define A (B B);";
        nesting += "Define B (A); Define A (B);";
    }
    EXPECT_EQ(ErrorsOf(doubling), "List Too Long.");
    EXPECT_EQ(ErrorsOf(nesting), "List Too Long.");

    std::string large = "Define L0 1;";
    for (int i = 1; i <= 5; ++i) {
        large += "Define L" + std::to_string(i) + " (";
        for (int copy = 0; copy < 10; ++copy) large += " L" + std::to_string(i - 1);
        large += ");";
    }
    EXPECT_EQ(ErrorsOf(large), "");
    EXPECT_EQ(ErrorsOf(large + "Define X L5; Define Y L5;"), "List Too Long.");
    EXPECT_EQ(ErrorsOf(large + "Define X (L5); Define Y (L5);"), "List Too Long.");
}

TEST_F(FontDataTest, KeepsWhatTheCommandsSay) {
    folder.Write(
        "font.txt",
        Layer("Main", "CreateHorzSpanRectList Rects (1 2 0 2) (2 3); LayerSetImageMap main ('C' 'D') RECTS;"
                      "LayerSetCharOffsets Main ('C') ((5 6)); LayerSetColorMult Main (1, 0.5, 0, 1); LayerSetColorAdd "
                      "Main 0x102030;"
                      "LayerRequireTags Main ('bold' 'x'); CreateLayerFrom Copy Main; LayerSetColorAdd Copy 0x80102030;"
                      "LayerSetKerningPairs Copy ('AB') (-3);"));
    Ref<FontData> data = MakeRef<FontData>();
    EXPECT_TRUE(data->Load(&app, "font.txt"));
    ASSERT_TRUE(data->loaded);
    EXPECT_FALSE(data->Load(&app, "font.txt"));

    ASSERT_EQ(data->layers.size(), 2u);
    const FontLayer &main = data->layers.front(), &copy = data->layers.back();
    EXPECT_EQ(copy.characters.Read('C').image, Rect(1, 2, 2, 2));
    EXPECT_EQ(copy.characters.Read('D').image, Rect(3, 2, 3, 2));
    EXPECT_EQ(copy.characters.Read('C').offset, Point({5, 6}));
    EXPECT_EQ(copy.characters.Read(L'\x12345').image, Rect());
    EXPECT_EQ(copy.requiredTags, std::vector<std::string>({"BOLD", "X"}));
    EXPECT_EQ(copy.colorMult, Color(255, 127, 0, 255));
    EXPECT_EQ(main.colorAdd, Color(0x10, 0x20, 0x30, 255));
    EXPECT_EQ(copy.colorAdd, Color(0x10, 0x20, 0x30, 0x80));
    EXPECT_EQ(copy.Kerning('A', 'B'), -3);
    EXPECT_EQ(copy.Kerning('B', 'A') + main.Kerning('A', 'B'), 0);
}

#include "framework/app/basics/TextUtils.h"

#include <gmock/gmock.h>

#include "framework/display/geometry/Transform2D.h"
#include "tests/TempFolder.h"

using testing::ElementsAre;

TEST(TextUtils, ListsOfWordsAndNumbers) {
    std::vector<std::string> items{"old"};
    Tokenize(items, " a , ,b ;", " ,;");
    EXPECT_THAT(items, ElementsAre("a", "b"));
    Tokenize(items, "one two | three\n|", "|");
    EXPECT_THAT(items, ElementsAre("one two", "three\n"));
    Tokenize(items, "", ",");
    EXPECT_THAT(items, ElementsAre());

    EXPECT_EQ(ParseIntPair("10, 20"), (Point{10, 20}));
    EXPECT_EQ(ParseIntPair("10;20;30"), (Point{10, 20}));
    EXPECT_EQ(ParseIntPair("10"), Point());
    EXPECT_EQ(ParseFloatPair(".5 -2e1"), (FloatPoint{0.5f, -20}));
    EXPECT_EQ(ParseIntRect("1 2 3"), Rect());
    EXPECT_EQ(ParseIntRect("1,2,3,4,5"), Rect(1, 2, 3, 4));
    float numbers[4] = {9, 9, 9, 9};
    EXPECT_TRUE(ParseFloats(numbers, "0.5 1.5", 4));
    EXPECT_THAT(numbers, ElementsAre(0.5f, 1.5f, 9, 9));
    int few[2] = {};
    EXPECT_TRUE(ParseInts(few, "1 2 3", 2));
    EXPECT_THAT(few, ElementsAre(1, 2));
    EXPECT_TRUE(ParseInts(nullptr, "1 2 3", 2));
}

TEST(TextUtils, PartsOfPaths) {
    const struct {
        const char *path, *stripped, *base, *extension;
    } cases[] = {
        {"dir/name.xml", "dir/name", "name", "xml"},
        {"dir.old/name", "dir.old/name", "name", ""},
        {"name", "name", "name", ""},
        {"a\\b/level1.x.xml", "a\\b/level1.x", "level1.x", "xml"},
        {"x.y", "x", "x", "y"},
        {"", "", "", ""},
    };
    for (const auto& test : cases) {
        EXPECT_EQ(StripExtension(test.path), test.stripped);
        EXPECT_EQ(GetBaseName(test.path), test.base);
        EXPECT_EQ(GetExtension(test.path), test.extension);
    }
    EXPECT_EQ(ReplaceExtension("levels/a.xml", "_meta.xml"), "levels/a_meta.xml");
    EXPECT_EQ(ReplaceSuffix("sounds/a_old.ogg", "_old.ogg", "_new.ogg"), "sounds/a_new.ogg");
    EXPECT_EQ(ReplaceSuffix("x_old/y", "_old", "_new"), "x_old/y_new");
}

TEST(TextUtils, ListFilesLeavesOutFoldersAndHiddenFiles) {
    TempFolder folder;
    for (const char* name : {"p/0.profile", "p/.1.profile", "p/7.profile/x", "p/plain"}) folder.Write(name, "");
    std::vector<std::string> files{"kept"};
    ListFiles("P/", "PROFILE", files);
    EXPECT_THAT(files, ElementsAre("kept", "P/0.profile"));
    files.clear();
    ListFiles("p/", "*", files);
    EXPECT_THAT(files, ElementsAre("p/0.profile", "p/plain"));
}

TEST(TextUtils, PointsAndVectors) {
    Transform2D transform;
    transform.Translate(-10, -20);
    transform.Scale(2, 4);
    transform.RotateDeg(90);
    transform.Translate(100, 50);
    FloatPoint there = transform.GetMatrix().TransformPoint(15, 30);
    int x = int(there.x), y = int(there.y);
    InverseTransformPoint(transform, x, y);
    EXPECT_NEAR(x, 15, 1);
    EXPECT_NEAR(y, 30, 1);
    transform.Scale(0, 1);
    InverseTransformPoint(transform, x, y);
    EXPECT_LT(x, -1000000);
    EXPECT_LT(y, -1000000);

    FloatPoint unit = NormalizeVector({3, 4});
    EXPECT_FLOAT_EQ(unit.x, 0.6f);
    EXPECT_FLOAT_EQ(unit.y, 0.8f);
    EXPECT_EQ(NormalizeVector({0, 0}), FloatPoint());
}

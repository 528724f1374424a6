#include "framework/app/files/SettingsStore.h"

#include <gtest/gtest.h>

#include "framework/app/basics/Helpers.h"
#include "tests/TempFolder.h"

TEST(SettingsStore, ValuesKeepTheirType) {
    TempFolder folder;
    SetAppDataFolder(folder.path.string());
    const Setting values[] = {42, -1, std::string("a text"), std::string(), std::vector<uint8_t>{0, 255, 7}};
    for (const Setting& value : values) {
        for (const char* name : {"Plain", "Test3D\\Version", "A\\B\\C"}) {
            EXPECT_TRUE(WriteSetting(name, value));
            EXPECT_EQ(ReadSetting(name), value);
        }
    }
    EXPECT_EQ(ReadSetting("Absent"), Setting(std::string()));
    WriteSetting("Plain", 5);
    EXPECT_EQ(folder.Read("settings.ini").substr(0, 22), "[settings]\nPlain=dw:5\n");

    folder.Write("settings.ini", "[settings]\na=dw:12abc\nb=dw:\nc=sz:dw:1\n[a\\b]\nc=x");
    EXPECT_EQ(ReadSetting("A"), Setting(12));
    EXPECT_EQ(ReadSetting("B"), Setting(0));
    EXPECT_EQ(ReadSetting("C"), Setting(std::string("dw:1")));
    EXPECT_EQ(ReadSetting("A\\B\\C"), Setting(std::string("x")));

    SetAppDataFolder(folder.path.string() + "/none");
    EXPECT_FALSE(WriteSetting("Plain", 1));
    SetAppDataFolder("");
}

TEST(UnwritableSettings, AreTold) {
    TempFolder folder;
    folder.Write("data", "a file in the folder's place");
    SetAppDataFolder("data/");
    testing::internal::CaptureStderr();
    EXPECT_FALSE(WriteSetting("Muted", 1) || WriteSetting("ScreenMode", 1));
    EXPECT_EQ(testing::internal::GetCapturedStderr(),
              "data/settings.ini: cannot be written; the settings are not saved\n");
}

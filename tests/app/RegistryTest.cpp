#include <gtest/gtest.h>

#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "tests/TempFolder.h"

using Lumo::LumoAppBase;

namespace {

struct Registry : testing::Test {
    Registry() { SetAppDataFolder(folder.path.string()); }
    ~Registry() override { SetAppDataFolder(""); }
    TempFolder folder;
};

}

TEST_F(Registry, OptionsSurviveARun) {
    {
        LumoAppBase app;
        app.registryKey = "Company\\Product";
        app.ReadFromRegistry();
        EXPECT_TRUE(app.lastShutdownWasGraceful);
        EXPECT_DOUBLE_EQ(app.musicVolume, 0.5);
        app.musicVolume = 0.58;
        app.sfxVolume = 0.756;
        app.muteCount = 3;
        app.autoMuteCount = 1;
        app.windowed = false;
        app.preferredX = -20;
        app.WriteToRegistry();
    }
    for (double sfxVolume : {0.75, 0.75}) {
        LumoAppBase app;
        app.registryKey = "Company\\Product";
        app.ReadFromRegistry();
        EXPECT_DOUBLE_EQ(app.musicVolume, 0.58);
        EXPECT_DOUBLE_EQ(app.sfxVolume, sfxVolume);
        EXPECT_EQ(app.muteCount, 1);
        EXPECT_FALSE(app.windowed);
        EXPECT_EQ(app.preferredX, -20);
        app.WriteToRegistry();
    }
}

TEST_F(Registry, ACrashIsSeenAtTheNextStart) {
    for (bool graceful : {true, false}) {
        LumoAppBase app;
        app.registryKey = "Product";
        app.ReadFromRegistry();
        EXPECT_EQ(app.lastShutdownWasGraceful, graceful);
        app.settingsRead = false;  // a program that crashes writes none
    }
    std::string before = folder.Read("settings.ini");
    LumoAppBase nameless;
    nameless.ReadFromRegistry();
    nameless.RegistryErase("InProgress");
    EXPECT_TRUE(nameless.lastShutdownWasGraceful);
    EXPECT_EQ(folder.Read("settings.ini"), before);
}

TEST_F(Registry, OnlyTheRightTypeIsRead) {
    LumoAppBase app;
    std::string text = "old";
    int number = 5, length = 4;
    uint8_t bytes[4] = {9, 9, 9, 9};
    EXPECT_TRUE(app.RegistryReadString("Absent", text));
    EXPECT_EQ(text, "");
    EXPECT_FALSE(app.RegistryReadInteger("Absent", number));
    const uint8_t data[] = {1, 2, 3, 4, 5};
    EXPECT_TRUE(app.RegistryWriteData("Test3D\\DisplayGUID", data, 5));
    EXPECT_FALSE(app.RegistryReadData("Test3D\\DisplayGUID", bytes, length));
    EXPECT_FALSE(app.RegistryReadString("Test3D\\DisplayGUID", text));
    EXPECT_TRUE(number == 5 && bytes[0] == 9 && length == 4);
    EXPECT_TRUE(app.RegistryWriteData("Test3D\\DisplayGUID", data, 3));
    EXPECT_TRUE(app.RegistryReadData("Test3D\\DisplayGUID", bytes, length));
    EXPECT_TRUE(bytes[2] == 3 && length == 3);
}

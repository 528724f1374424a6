#include "platform/system/Modules.h"

#include <gtest/gtest.h>

using namespace platform;

TEST(Modules, TestsCanTakeAwayAndReplace) {
    int real = 0, fake = 0;
    RegisterSymbol("Sound.dll", "Play", &real);
    EXPECT_EQ(GetSymbol(LoadModule("SOUND.DLL"), "Play"), &real);
    EXPECT_EQ(GetSymbol(LoadModule("sound.dll"), "Stop"), nullptr);
    {
        ReplacedSymbol faked("sound.dll", "Play", &fake), none("sound.dll", "Stop", nullptr),
            added("other.dll", "Run", &fake);
        EXPECT_EQ(GetSymbol(LoadModule("sound.dll"), "Play"), &fake);
        EXPECT_NE(LoadModule("other.dll"), nullptr);
        ReplacedSymbol gone("sound.dll");
        EXPECT_EQ(LoadModule("sound.dll"), nullptr);
        EXPECT_EQ(GetSymbol(nullptr, "Play"), nullptr);
    }
    EXPECT_EQ(GetSymbol(LoadModule("sound.dll"), "Play"), &real);
    EXPECT_EQ(LoadModule("other.dll"), nullptr);
}

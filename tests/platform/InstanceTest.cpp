#include "platform/system/Instance.h"

#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cerrno>

#include "platform/window/Window.h"
#include "tests/TempFolder.h"

using namespace platform;

static bool locksFail = false;
extern "C" int flock(int file, int operation) noexcept {
    if (!locksFail) return int(syscall(SYS_flock, file, operation));
    errno = ENOLCK;
    return -1;
}

namespace {

unsigned heard = 0;

TEST(InstanceTest, TheSecondCopySpeaksToTheFirst) {
    // Longer than an address of a socket may be.
    const TempFolder temp;
    const std::string folder = "instance-" + std::string(120, 'x') + "\\inner";
    const unsigned message = RegisterMessage("NotifyTest");
    RegisterWindowClass({"Test", 0,
                         [](Window*, unsigned id, uintptr_t wParam, intptr_t) {
                             if (id >= WM_REGISTERED) heard = id + unsigned(wParam);
                             return intptr_t(0);
                         },
                         ""});
    Window* window = CreateWindow("Test", "", Invisible, {});
    {
        Instance first(folder, "TestMutex");
        EXPECT_TRUE(first.IsFirst());
        Instance second(folder, "TestMutex"), other(folder, "OtherMutex");
        EXPECT_FALSE(second.IsFirst());
        EXPECT_TRUE(other.IsFirst());
        EXPECT_TRUE(second.Notify(message, 7, 0));
        Message waiting;
        while (TakeMessage(waiting)) Dispatch(waiting);
        EXPECT_EQ(heard, message + 7);
    }
    EXPECT_TRUE(Instance(folder, "TestMutex").IsFirst());
    DestroyWindow(window);
}

TEST(InstanceTest, ALockThatCannotBeWrittenStillCounts) {
    const TempFolder temp;
    // Nobody can write to these, whatever rights the tests run with.
    std::filesystem::create_directory("Unwritable");
    std::filesystem::create_symlink("elsewhere", "Linked");
    for (const char* name : {"Unwritable", "Linked"}) {
        Instance first(".", name), second(".", name);
        EXPECT_TRUE(first.IsFirst()) << name;
        EXPECT_FALSE(second.IsFirst()) << name;
    }
    EXPECT_FALSE(std::filesystem::exists("elsewhere"));
}

TEST(InstanceTest, AFileSystemWithoutLocksLetsTheGameStart) {
    const TempFolder temp;
    locksFail = true;
    EXPECT_TRUE(Instance(".", "TestMutex").IsFirst());
    locksFail = false;
}

}

#include "platform/window/Boxes.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <cstdlib>

#include "platform/system/Time.h"
#include "platform/window/NativeWindow.h"
#include "tests/TempFolder.h"

using namespace platform;

TEST(BoxesTest, WithoutDisplayTheFirstButtonIsTakenAtOnce) {
    if (HasDisplay()) GTEST_SKIP() << "a box would wait";
    testing::internal::CaptureStderr();
    EXPECT_EQ(MessageBox(nullptr, "Text", "Caption", BoxOk | BoxStop), AnswerOk);
    EXPECT_EQ(MessageBox(nullptr, "Text", "Caption", BoxYesNo | BoxQuestion), AnswerYes);
    EXPECT_EQ(MessageBox(nullptr, "Text", "Caption", BoxRetryCancel), AnswerRetry);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "Caption: Text\nCaption: Text\nCaption: Text\n");
}

TEST(BoxesTest, ClipboardKeepsNarrowText) {
    ASSERT_TRUE(SetClipboardText("caf\xE9"));
    EXPECT_EQ(ClipboardText(), "caf\xE9");
}

// The browser is started through "xdg-open"; ours writes down what it is asked for.
TEST(BoxesTest, OpensWebAddressesOnly) {
    const TempFolder folder;
    folder.Write("xdg-open", "#!/bin/sh\necho \"$*\" >>log\n");
    chmod("xdg-open", 0755);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (folder.path.string() + ":" + path).c_str(), 1);
    EXPECT_TRUE(OpenAddress("http://example.org/a?b=$(id)&c"));
    EXPECT_TRUE(OpenAddress("HTTPS://example.org"));
    for (const char* refused :
         {"", "http", "http:x", "file:///etc/passwd", "/bin/sh", "javascript://x", "http://a b", "http://a\nb"}) {
        EXPECT_FALSE(OpenAddress(refused)) << refused;
    }
    setenv("PATH", path.c_str(), 1);
    // The two browsers start by themselves, in any order.
    const std::string first = "http://example.org/a?b=$(id)&c\n", second = "HTTPS://example.org\n";
    for (int i = 0; i < 500 && folder.Read("log").size() < first.size() + second.size(); ++i) Sleep(10);
    EXPECT_THAT(folder.Read("log"), testing::AnyOf(first + second, second + first));
}

TEST(BoxesTest, WithoutAnOpenerNoAddressOpens) {
    const TempFolder folder;
    const std::string path = std::getenv("PATH");
    setenv("PATH", folder.path.c_str(), 1);
    EXPECT_FALSE(OpenAddress("http://example.org"));
    setenv("PATH", path.c_str(), 1);
}

TEST(BoxesTest, AMissingDisplayIsTold) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // a fresh program, which has not looked for its display yet
    const auto start = [] {
        for (const char* name : {"SDL_VIDEODRIVER", "DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR"}) unsetenv(name);
        std::_Exit(HasDisplay());
    };
    EXPECT_EXIT(start(), testing::ExitedWithCode(0), "No display.*DISPLAY is not set");
}

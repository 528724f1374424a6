#include "framework/display/accelerated/D3DTester.h"

#include <gmock/gmock.h>

#include "framework/app/basics/Helpers.h"
#include "framework/app/files/SettingsStore.h"
#include "platform/system/ResultCodes.h"
#include "tests/TempFolder.h"
#include "tests/display/DisplayTest.h"

using namespace Lumo;
using testing::HasSubstr;

namespace {

class D3DTesterTest : public DisplayTest {
protected:
    D3DTesterTest() { SetAppDataFolder(folder.path.string() + "/"); }
    ~D3DTesterTest() override {
        SetAppDataFolder(before);
        platform::DescribeTriangleDevices({}, {platform::cFormat8888});
    }

    // As the program starts it.
    const D3DTester& Start() {
        app.autoEnable3D = true;
        app.ddInterface = std::make_unique<DDInterface>(&app);
        EXPECT_EQ(Display().Init(nullptr, true), 0);
        return *Display().mD3DTester;
    }

    TempFolder folder;
    std::string before = GetAppDataFolder();
};

TEST_F(D3DTesterTest, PassesAndSwitches3DOn) {
    for (const platform::PixelFormat& format : {platform::PixelFormat(), platform::cFormat565, platform::cFormat555}) {
        platform::SetScreenFormat(format);
        const D3DTester& tester = Start();
        EXPECT_EQ(tester.mFailureReason + tester.mWarning, "");
        EXPECT_TRUE(Display().mIs3D);
        folder.Write("settings.ini", "");
    }
}

TEST_F(D3DTesterTest, FindsWhatIsWrong) {
    const struct {
        const char* operation;
        const char* failure;
    } cases[] = {
        {"GetIdentity", "DXError - GetDeviceIdentifier: "},
        {"CreateTriangleDevice", "DXError - CreateDevice: "},
        {"GetTextureFormats", "DXError - EnumTextureFormats: "},
        {"CreateTexture", "DXError - CreateSurface (TextureSurface1): "},
        {"Clear", "DXError - Clear: "},
        {"SetDestinationBlend", "DXError - D3DRENDERSTATE_DESTBLEND, D3DBLEND_INVSRCALPHA: "},
        {"SetTexture", "DXError - SetTexture theTexture: "},
        {"DrawPrimitive", "DXError - DrawPrimitive: "},
    };
    for (const auto& one : cases) {
        platform::FailDisplayCall(one.operation, platform::DDERR_GENERIC);
        const D3DTester& tester = Start();
        EXPECT_THAT(tester.mFailureReason, HasSubstr(one.failure));
        EXPECT_FALSE(Display().mIs3D);
        platform::FailDisplayCall(one.operation, 0);
    }
    EXPECT_EQ(Start().mFailureReason, "") << "a stored failure is tested again";
}

TEST_F(D3DTesterTest, NeedsATextureFormat) {
    platform::DescribeTriangleDevices({}, {platform::cFormat4444});
    EXPECT_EQ(Start().mWarning, "A8R8G8B8 texture format not supported.");
    EXPECT_FALSE(Display().mIs3D);
    folder.Write("settings.ini", "");
    platform::DescribeTriangleDevices({}, {platform::cFormat565});
    EXPECT_EQ(Start().mFailureReason, "A4R4G4B4 and A8R8G8B8 texture formats not supported.");
}

TEST_F(D3DTesterTest, RemembersTheAdapter) {
    EXPECT_TRUE(Start().mResultUnconfirmed);
    EXPECT_EQ(ReadSetting("Test3D\\Version"), Setting(2));
    platform::FailDisplayCall("BeginScene", platform::DDERR_GENERIC);  // only the test would notice
    EXPECT_TRUE(Start().mResultUnconfirmed);
    EXPECT_TRUE(Display().mIs3D);
    app.minVidMemory3D = 7;
    EXPECT_THAT(Start().mFailureReason, HasSubstr("DXError"));
    platform::FailDisplayCall("BeginScene", 0);
    EXPECT_FALSE(Start().mResultUnconfirmed) << "this adapter had failed before";
    EXPECT_TRUE(Display().mIs3D);

    app.minVidMemory3D = 4096;
    EXPECT_EQ(Start().mFailureReason, "Not enough video memory.");
}

TEST_F(D3DTesterTest, LooksForTheCardInLists) {
    const struct {
        const char *bad, *good;
        bool supported;
    } cases[] = {{"", "", false},
                 {"\n  \n", "x\n  SOFTWARE disp \n", true},
                 {"display", "display", false},
                 {"other card", "display", true}};
    for (const auto& one : cases) {
        folder.Write("vhwb.dat", one.bad);
        folder.Write("vhw.dat", one.good);
        folder.Write("settings.ini", "");
        EXPECT_EQ(Start().mWarning, one.supported ? "" : "Unsupported video card: Software display")
            << one.bad << " / " << one.good;
        EXPECT_EQ(Display().mIs3D, one.supported);
    }
}

}

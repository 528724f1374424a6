#include "framework/display/Graphics.h"
#include "tests/TempFolder.h"
#include "tests/display/DisplayTest.h"

using namespace Lumo;

TEST_F(DisplayTest, LetsTheScreenBeCopiedBetweenDrawings) {
    TempFolder folder;  // failures are noted in the settings
    for (bool is3D : {false, true}) {
        Display().mIs3D = is3D;
        Open();
        Graphics graphics(&Screen());
        graphics.SetColor(Color(10, 20, 30));
        graphics.FillRect(0, 0, 64, 48);
        auto copy = Display().CopyScreen();
        ASSERT_TRUE(copy);
        graphics.SetColor(Color(40, 50, 60));
        graphics.FillRect(0, 0, 64, 48);
        auto later = Display().CopyScreen();
        ASSERT_TRUE(later);
        EXPECT_NEAR(copy->GetBits()[5] & 255, 30, 1) << is3D;
        EXPECT_NEAR(later->GetBits()[5] & 255, 60, 1) << is3D;
    }
}

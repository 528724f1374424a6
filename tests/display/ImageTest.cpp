#include "framework/display/images/Image.h"

#include <gtest/gtest.h>

#include "framework/display/Font.h"
#include "framework/display/images/SharedImageRef.h"

using namespace Lumo;
using Numbers = std::vector<int>;

TEST(AnimInfo, PlansItsFrames) {
    AnimInfo pingPong;
    pingPong.mType = AnimInfo::PingPong, pingPong.mFrameDelay = 0;
    pingPong.Compute(4, 0, 0);
    EXPECT_EQ(pingPong.mFrameMap, (Numbers{0, 1, 2, 3, 2, 1}));
    EXPECT_EQ(pingPong.mCelCount, 6);
    EXPECT_EQ(pingPong.mTotalTime, 6);

    AnimInfo loop;
    loop.mType = AnimInfo::Loop, loop.mFrameDelay = 10;
    loop.Compute(4, 0, 0);
    EXPECT_EQ(loop.mTotalTime, 40);
    loop.Compute(3, 5, 7);
    EXPECT_EQ(loop.mFrameDelays, (Numbers{5, 10, 7}));
    EXPECT_EQ(loop.mTotalTime, 22);
}

TEST(Image, CopiesItsShapeNotItsPath) {
    Image image;
    image.mWidth = 7, image.mCelCols = 3, image.mFilePath = "a";
    image.mAnimInfo = AnimInfo();
    const Image copy(image);
    EXPECT_TRUE(copy.mWidth == 7 && copy.mCelCols == 3 && copy.mAnimInfo && copy.mFilePath.empty());
    image.CopyAttributes(Image());
    EXPECT_TRUE(image.mWidth == 7 && image.mCelCols == 1 && !image.mAnimInfo);
}

TEST(Font, MeasuresThroughWideText) {
    struct Wide : Font {
        using Font::StringWidth;
        int StringWidth(const std::wstring& text) override { return int(text.size()); }
        Font* Duplicate() const override { return new Wide(*this); }
    } font;
    font.mHeight = 20, font.mAscent = 15, font.mLineSpacingOffset = 3;
    EXPECT_EQ(font.GetDescent(), 5);
    EXPECT_EQ(font.GetLineSpacing(), 23);
    EXPECT_EQ(font.StringWidth("h\xC3\xB6hle"), 5);
    EXPECT_EQ(font.CharWidthKern('a', 'b'), 1);
}

TEST(SharedImageRef, CountsItsShares) {
    struct Watched : Image {
        bool& alive;
        explicit Watched(bool& alive) : alive(alive) { alive = true; }
        ~Watched() override { alive = false; }
    };
    bool alive = false;
    SharedImage entry;
    entry.mImage = MakeRef<Image>();
    {
        SharedImageRef first;
        EXPECT_EQ(first.GetImage(), nullptr);
        first.Assign(&entry);
        first = *&first;
        SharedImageRef second(first), own;
        own.Assign(MakeRef<Watched>(alive));
        EXPECT_EQ(entry.mRefCount, 2);
        EXPECT_EQ(second.GetImage(), entry.mImage.Get());
        {
            const SharedImageRef copy(own);
            EXPECT_EQ(copy.GetImage(), own.GetImage());
        }
        EXPECT_TRUE(alive);
        second = own;  // caches are not copied
        EXPECT_EQ(second.GetImage(), nullptr);
        own.Release();
        EXPECT_FALSE(alive);
    }
    EXPECT_EQ(entry.mRefCount, 0);
    EXPECT_TRUE(entry.mImage);
}

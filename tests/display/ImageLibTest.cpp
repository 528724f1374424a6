#include "framework/display/formats/ImageLib.h"

#include <gmock/gmock.h>

#include "framework/app/LumoAppBase.h"
#include "platform/system/Modules.h"
#include "tests/PictureFiles.h"
#include "tests/TempFolder.h"

namespace {

using namespace picture_files;
using testing::Each;
using testing::ElementsAre;

struct ImageLibTest : testing::Test {
    ImageLibTest() { ImageLib::LoadJ2kCodec(); }

    std::unique_ptr<ImageLib::Image> Load(const std::string& name, const Bytes& content) {
        folder.Write(name, content);
        return ImageLib::LoadImageFile(name);
    }
    Bytes OnePixelTga(uint32_t pixel) {
        return Tga{.width = 1, .pixels = {char(pixel), char(pixel >> 8), char(pixel >> 16), char(pixel >> 24)}}.Make();
    }

    TempFolder folder;
};

TEST_F(ImageLibTest, FindsTheReaderByTheEnding) {
    folder.Write("pics/a.b/door.tga", OnePixelTga(0xFF000001));
    folder.Write("pics/a.b/door.png", Png{.width = 1, .pixels = "\x02\x02\x02\xFF"}.Make());
    folder.Write("pics/a.b/only.gif", Gif{.indices = {1}}.Make());
    const struct {
        const char* name;
        uint32_t pixel;  // 0: no picture
    } cases[] = {
        {"pics/a.b/door", 0xFF000001}, {"pics\\a.b\\door", 0xFF000001}, {"pics/a.b/door.PNG", 0xFF020202},
        {"pics/a.b/only", 0xFF00FF00}, {"pics/a.b/door.jpeg", 0},       {"pics/a.b/door.jpg", 0},
        {"pics/a.b/missing", 0},
    };
    for (const auto& [name, pixel] : cases) {
        const auto image = ImageLib::LoadImageFile(name);
        EXPECT_EQ(image ? image->mBits.at(0) : 0, pixel) << name;
    }
}

TEST_F(ImageLibTest, JoinsTheAlphaPicture) {
    folder.Write("images/door.tga", OnePixelTga(0xFF112233));
    folder.Write("images/_door.tga", OnePixelTga(0xFF000080));
    folder.Write("images/wall.tga", OnePixelTga(0xFF445566));
    folder.Write("images/wall_.tga", OnePixelTga(0xFF000040));
    folder.Write("images/wide.tga", OnePixelTga(0xFF778899));
    folder.Write("images/_wide.tga", Tga().Make());
    folder.Write("images/_glow.tga", OnePixelTga(0xFF123470));
    EXPECT_THAT(ImageLib::LoadImageFile("images/door.tga")->mBits, ElementsAre(0x80112233));
    EXPECT_THAT(ImageLib::LoadImageFile("images/door.tga", false)->mBits, ElementsAre(0xFF112233));
    EXPECT_THAT(ImageLib::LoadImageFile("images/wall")->mBits, ElementsAre(0x40445566));
    EXPECT_THAT(ImageLib::LoadImageFile("images/wide")->mBits, ElementsAre(0xFF778899)) << "another size";
    EXPECT_THAT(ImageLib::LoadImageFile("images/glow")->mBits, ElementsAre(0x70FFFFFF));
    ImageLib::gAlphaImageColor = 0x102030;
    EXPECT_THAT(ImageLib::LoadImageFile("images/glow")->mBits, ElementsAre(0x70102030));
    ImageLib::gAlphaImageColor = 0xFFFFFF;
}

TEST_F(ImageLibTest, ReadsOnlyPlainTga) {
    const std::vector<uint32_t> pixels{0x04030201, 0x14131211};
    EXPECT_EQ(Load("plain.tga", Tga().Make())->mBits, pixels);
    EXPECT_EQ(Load("named.tga", Tga{.id = "a name"}.Make())->mBits, pixels);
    EXPECT_EQ(Load("palette.tga", Tga{.paletteSize = 4}.Make())->mBits, pixels);
    for (const Tga& tga :
         {Tga{.descriptor = 0x08}, Tga{.depth = 24}, Tga{.type = 10}, Tga{.height = 2}, Tga{.width = 0}})
        EXPECT_FALSE(Load("other.tga", tga.Make()));
    EXPECT_FALSE(Load("short.tga", Tga().Make().substr(0, 17)));
}

TEST_F(ImageLibTest, ReadsGif) {
    const auto image = Load("a.gif", Gif{.width = 2, .height = 2, .indices = {0, 1, 2, 3}, .transparent = 2}.Make());
    EXPECT_EQ(image->mWidth, 2);
    EXPECT_THAT(image->mBits, ElementsAre(0xFFFF0000, 0xFF00FF00, 0, 0xFFFFFFFF));
    EXPECT_THAT(Load("rows.gif", Gif{.height = 3, .indices = {0, 1, 2}, .interlaced = true}.Make())->mBits,
                ElementsAre(0xFFFF0000, 0xFF0000FF, 0xFF00FF00));
    EXPECT_THAT(Load("colourless.gif", Gif{.indices = {3}, .palette = {}}.Make())->mBits, ElementsAre(0xFF000000));
}

TEST_F(ImageLibTest, ReadsGifBeyondAFullCodeTable) {
    Gif gif{.width = 100, .height = 90};
    for (int i = 0; i < 9000; ++i) gif.indices.push_back(uint8_t(i * i / 7 % 4));
    const auto image = Load("long.gif", gif.Make());
    for (size_t i = 0; i < 9000; ++i) ASSERT_EQ(image->mBits[i], 0xFF000000 | gif.palette[gif.indices[i]]) << i;
}

TEST_F(ImageLibTest, DamagedGifShowsAsFarAsItGoes) {
    const Bytes file = Gif{.width = 4, .height = 4, .indices = std::vector<uint8_t>(16, 1)}.Make();
    const auto image = Load("short.gif", file.substr(0, file.size() - 6));
    EXPECT_EQ(image->mBits.front(), 0xFF00FF00);
    EXPECT_EQ(image->mBits.back(), 0u);
    EXPECT_FALSE(Load("codes.gif", Gif{.indices = {1}, .codeSize = 12}.Make()));
    EXPECT_FALSE(Load("huge.gif", Gif{.width = 0xFFFF, .height = 0xFFFF, .indices = {1}}.Make()));
    EXPECT_FALSE(Load("flat.gif", Gif{.height = 0}.Make()));
    EXPECT_FALSE(Load("empty.gif", "GIF89a\1\0\1\0"));
}

TEST_F(ImageLibTest, ReadsEveryKindOfPng) {
    const png_color red{255, 0, 0}, blue{0, 0, 255};
    const struct {
        const char* name;
        Png png;
        std::vector<uint32_t> pixels;
    } cases[] = {
        {"alpha", {.pixels = "\x10\x20\x30\x40\x50\x60\x70\x80"}, {0x40102030, 0x80506070}},
        {"colour", {.colorType = PNG_COLOR_TYPE_RGB, .pixels = "\x10\x20\x30\x50\x60\x70"}, {0xFF102030, 0xFF506070}},
        {"grey", {.colorType = PNG_COLOR_TYPE_GRAY, .pixels = "\x10\x20"}, {0xFF101010, 0xFF202020}},
        {"palette",
         {.colorType = PNG_COLOR_TYPE_PALETTE,
          .depth = 1,
          .pixels = "\x40",
          .palette = {red, blue},
          .paletteAlpha = "\x55"},
         {0x55FF0000, 0xFF0000FF}},
        {"16 bits",
         {.depth = 16, .pixels = "\x10\x10\x20\x20\x30\x30\x40\x40\x50\x50\x60\x60\x70\x70\x80\x80"},
         {0x40102030, 0x80506070}},
        {"interlaced",
         {.height = 2, .colorType = PNG_COLOR_TYPE_GRAY, .pixels = "\x10\x20\x30\x40", .interlaced = true},
         {0xFF101010, 0xFF202020, 0xFF303030, 0xFF404040}},
    };
    for (const auto& [name, png, pixels] : cases) EXPECT_EQ(Load("a.png", png.Make())->mBits, pixels) << name;
    const Bytes file = Png{.pixels = "\x10\x20\x30\x40\x50\x60\x70\x80"}.Make();
    for (size_t size : {0, 10, 40, 50}) EXPECT_FALSE(Load("short.png", file.substr(0, size))) << size;
}

TEST_F(ImageLibTest, ReadsJpeg) {
    EXPECT_THAT(Load("grey.jpg", Jpeg().Make())->mBits, Each(0xFF646464));
    EXPECT_FALSE(Load("print.jpg", Jpeg{.colors = JCS_CMYK, .components = 4}.Make()));
    EXPECT_FALSE(Load("empty.jpg", ""));
    const Bytes file = Jpeg{.width = 200, .height = 200}.Make();
    EXPECT_EQ(Load("short.jpg", file.substr(0, file.size() - 50))->mBits.front(), 0xFF646464);
}

TEST_F(ImageLibTest, ReadsJpeg2000) {
    const struct {
        const char* name;
        J2k j2k;
        uint32_t pixel;
    } cases[] = {
        {"a.jp2", {}, 0xFF0A141E},
        {"b.j2k", {.bare = true}, 0xFF0A141E},
        {"grey.jp2", {.levels = {200}, .colors = OPJ_CLRSPC_GRAY}, 0xFFC8C8C8},
        {"deep.jp2", {.levels = {0, 2048, 4095}, .depth = 12}, 0xFF007FFF},
        {"alpha.jp2", {.levels = {10, 20, 30, 40}}, 0xFF0A141E},
        {"film.jp2", {.levels = {100, 128, 128}, .subsampling = 2, .colors = OPJ_CLRSPC_SYCC}, 0xFF646464},
    };
    for (const auto& [name, j2k, pixel] : cases) {
        const auto image = Load(name, j2k.Make());
        ASSERT_TRUE(image) << name;
        EXPECT_EQ(image->mWidth, 16);
        EXPECT_THAT(image->mBits, Each(pixel)) << name;
    }
    EXPECT_FALSE(Load("broken.jp2", J2k().Make().substr(0, 90)));
}

TEST_F(ImageLibTest, WithoutItsCodecReadsNoJpeg2000) {
    folder.Write("a.jp2", J2k().Make());
    const auto load = [] {
        ImageLib::LoadJ2kCodec();
        return ImageLib::LoadImageFile("a.jp2") != nullptr;
    };
    const char* module = "j2k-codec.dll";
    {
        const platform::ReplacedSymbol missing(module);
        EXPECT_FALSE(load());
    }
    {
        const platform::ReplacedSymbol missing(module, "_J2K_Decode@20", nullptr);
        EXPECT_FALSE(load());
    }
    {
        int (*const old)() = [] { return 0x110000; };
        const platform::ReplacedSymbol version(module, "_J2K_getVersion@0", reinterpret_cast<void*>(old));
        EXPECT_FALSE(load());
    }
    EXPECT_TRUE(load());
    ImageLib::FreeJ2kCodec();
    EXPECT_FALSE(ImageLib::LoadImageFile("a.jp2"));
}

TEST_F(ImageLibTest, TheApplicationBringsTheJpeg2000Codec) {
    folder.Write("a.jp2", J2k().Make());
    ImageLib::FreeJ2kCodec();
    {
        const Lumo::LumoAppBase app;
        EXPECT_TRUE(ImageLib::LoadImageFile("a.jp2"));
    }
    EXPECT_FALSE(ImageLib::LoadImageFile("a.jp2"));
}

TEST_F(ImageLibTest, WritesWhatItReads) {
    const ImageLib::Image image{2, 2, {0x00102030, 0xFF405060, 0x80FFFFFF, 0x01000000}};
    ASSERT_TRUE(ImageLib::WritePngImage("a.png", image));
    EXPECT_EQ(ImageLib::LoadImageFile("a.png")->mBits, image.mBits);

    const ImageLib::Image plain{16, 16, std::vector<uint32_t>(256, 0x0000FF00)};
    ASSERT_TRUE(ImageLib::WriteJpegImage("b.jpg", plain));
    const uint32_t pixel = ImageLib::LoadImageFile("b.jpg")->mBits[100];
    EXPECT_EQ(pixel >> 24, 255u);
    EXPECT_LE(pixel >> 16 & 255, 3u);
    EXPECT_GE(pixel >> 8 & 255, 252u);
    EXPECT_LE(pixel & 255, 3u);
}

TEST_F(ImageLibTest, TellsWhenItCannotWrite) {
    const ImageLib::Image image{1, 1, {0}};
    for (const char* path : {"missing/a", "/dev/full"}) {
        EXPECT_FALSE(ImageLib::WritePngImage(path, image)) << path;
        EXPECT_FALSE(ImageLib::WriteJpegImage(path, image)) << path;
    }
}

}

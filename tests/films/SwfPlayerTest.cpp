#include <gmock/gmock.h>

#include "framework/display/formats/ImageLib.h"
#include "game/menus/movies/SwfPlayer.h"
#include "platform/swf/control/PixelHandler.h"
#include "tests/FilmFiles.h"
#include "tests/PictureFiles.h"
#include "tests/player/Player.h"

namespace player_test {

using namespace film_files;

constexpr uint32_t cRed = 0xFF0000, cGreen = 0x00FF00, cBlue = 0x0000FF, cWhite = 0xFFFFFF, cGround = 0x000040;
const Bytes cRedSquare = Shape(1, Solid(0xFFFF0000), Square(0, 0, 20));
const Bytes cShown = Place(1, 1) + cShow;

bool IsNear(uint32_t a, uint32_t b) {
    return std::ranges::all_of(
        std::array{0, 8, 16}, [=](int shift) { return std::abs(int(a >> shift & 255) - int(b >> shift & 255)) <= 12; });
}

struct Spot {
    int x, y;
    uint32_t color;
};

struct Look {
    const char* name;
    Film film;
    std::vector<Spot> spots;
    int frame = 0;
};

std::vector<Look> Looks() {
    const Bytes quarters = Lossless(2, 5, 2, 2, Bytes("\0\xFF\0\0\0\0\xFF\0\0\0\0\xFF\0\xFF\xFF\xFF", 16));
    const auto filled = [](const Bytes& fill) { return Shape(1, fill, Square(0, 0, 100)) + cShown; };
    const Bytes wholePicture = filled(Pattern(2, 0x43, 1000));
    const Bytes blinker = cRedSquare + Sprite(2, cShown + Place(1, 0, Move(50, 0)) + cShow);
    const Bytes greenSquare = Shape(2, Solid(0xFF00FF00), Square(0, 0, 20));
    const std::vector<Spot> letters{{15, 15, cGreen}, {35, 15, cGround}, {55, 25, cGreen}, {55, 35, cGround}};
    const std::vector<Spot> radial{{50, 50, 0xFA0005}, {50, 58, 0x7A0085}, {3, 3, cBlue}, {95, 50, cBlue}};
    const std::vector<Spot> halfWay{{18, 30, cGround}, {22, 22, 0x800080}, {58, 58, 0x800080}, {62, 58, cGround}};
    return {
        {"square", {cRedSquare + cShown}, {{0, 0, cRed}, {19, 19, cRed}, {20, 19, cGround}, {19, 20, cGround}}},
        {"packed", {.tags = cRedSquare + cShown, .packed = true}, {{5, 5, cRed}}},
        {"stage off the origin",
         {cRedSquare + cShown, 25, Area(-25, 25, -25, 25)},
         {{45, 55, cGround}, {85, 85, cRed}}},
        {"far pan", {cRedSquare + Place(1, 1, Move(5000, 0)) + cShow, 25, Area(5000, 5100, 0, 100)}, {{5, 5, cRed}}},
        {"ring",
         {Shape(1, Solid(0xFFFF0000), Disc(50, 50, 40) + Disc(50, 50, 20)) + cShown},
         {{50, 50, cGround}, {23, 23, cRed}, {15, 15, cGround}}},
        {"moves and fades",
         {cRedSquare + cShown + Place(1, 0, Move(50, 50), Tint(0.5)) + cShow},
         {{5, 5, cGround}, {55, 55, 0x800020}},
         1},
        {"flashes", {cRedSquare + Place(1, 1, "", Tint(1, 100)) + cShow}, {{5, 5, 0xFF6464}}},
        {"depths", {cRedSquare + greenSquare + Place(2, 2) + cShown}, {{5, 5, cGreen}}},
        {"replaced in its place",
         {cRedSquare + greenSquare + Place(1, 1, Move(50, 0)) + cShow + Tag(26, Octet(3) + Word(1) + Word(2)) + cShow},
         {{55, 5, cGreen}},
         1},
        {"removed", {cRedSquare + cShown + Remove(1) + cShow}, {{5, 5, cGround}}, 1},
        {"mask", {cRedSquare + Tag(26, Octet(0x42) + Word(1) + Word(1) + Word(5)) + cShow}, {{5, 5, cGround}}},
        {"sprite loops", {blinker + Place(1, 2, Move(0, 50)) + Times(4, cShow)}, {{5, 55, cRed}, {55, 55, cGround}}, 2},
        {"sprite outlives a loop", {blinker + Place(1, 2) + Times(3, cShow)}, {{55, 5, cRed}}, 3},
        {"sprite stops",
         {cRedSquare + Sprite(2, cShown + Remove(1) + Actions(cStop) + cShow) + Place(1, 2) + Times(4, cShow)},
         {{5, 5, cGround}},
         2},
        {"picture", {quarters + wholePicture}, {{9, 9, cRed}, {90, 9, cGreen}, {9, 90, cBlue}, {90, 90, cWhite}}},
        {"repeated", {quarters + filled(Pattern(2, 0x42, 200))}, {{45, 45, cRed}, {75, 25, cGreen}, {95, 95, cWhite}}},
        {"continued", {quarters + filled(Pattern(2, 0x43, 200))}, {{5, 45, cBlue}, {85, 5, cGreen}, {45, 45, cWhite}}},
        {"indexed rows are padded",
         {Lossless(2, 3, 2, 2,
                   Bytes("\xFF\0\0\0\xFF\0"
                         "\0\1..\1\0..",
                         14),
                   20, 2) +
          wholePicture},
         {{9, 9, cRed}, {9, 90, cGreen}, {90, 90, cRed}}},
        {"15 bits",
         {Lossless(2, 4, 1, 2, Bytes("\x7C\0..\x03\xE0..", 8)) + wholePicture},
         {{9, 9, cRed}, {9, 90, cGreen}}},
        {"multiplied by alpha",
         {Lossless(2, 5, 1, 1, Bytes("\x80\x80\0\0", 4), 36) + wholePicture},
         {{9, 9, 0x800020}}},
        {"linear",
         {filled(Gradient(0x10, 0.02, 50))},
         {{3, 50, cRed}, {50, 3, 0x7C0083}, {50, 95, 0x7C0083}, {95, 50, cBlue}}},
        {"radial", {filled(Gradient(0x12, 0.02, 50))}, radial},
        {"focal", {filled(Gradient(0x13, 0.02, 50))}, radial},
        {"morph", {MorphingSquare(1) + cShown + Place(1, 0, "", "", 32768) + cShow}, halfWay, 1},
        {"newer morph", {MorphingSquare(1, 84) + Place(1, 1, "", "", 32768) + cShow}, halfWay},
        {"first font", {Font(2, 10) + TwoLetters(1, 2) + cShown}, letters},
        {"second font", {Font(2, 48) + TwoLetters(1, 2) + cShown}, letters},
        {"third font", {Font(2, 75) + TwoLetters(1, 2) + cShown}, letters},
    };
}

// The three ways a film gets drawn.
enum class Screen { Plain, In3D, Control };

class FilmPictures : public testing::TestWithParam<Screen> {
protected:
    std::vector<uint32_t> Draw(const Film& film, int frame, int side = 100) {
        std::vector<uint32_t> pixels(size_t(side * side), 0xFF000000 | cGround);
        swf::PixelHandler direct;
        direct.SetTarget(pixels.data(), {0, 0, side, side});
        RenderHandlerHollin framework;
        Lumo::Graphics graphics(player.App().ddInterface->GetScreenImage());
        framework.graphics = &graphics;

        const bool isDirect = GetParam() == Screen::Control;
        swf::Player movie(film.Make(), isDirect ? static_cast<swf::RenderHandler&>(direct) : framework);
        movie.Advance(float(frame) / 25);
        movie.Display(side, side);
        EXPECT_EQ(movie.Problem(), "");
        if (isDirect) return pixels;
        const auto screen = player.App().ddInterface->CopyScreen();
        for (int y = 0; y < side; ++y) std::copy_n(screen->GetBits() + y * screen->GetWidth(), side, &pixels[y * side]);
        return pixels;
    }

    SampleGame game;
    Player player{game, {.is3D = GetParam() == Screen::In3D}};
};

TEST_P(FilmPictures, ShowWhatTheirTagsSay) {
    for (const Look& look : Looks()) {
        const auto pixels = Draw(look.film, look.frame);
        for (const auto& [x, y, color] : look.spots)
            EXPECT_TRUE(IsNear(pixels[y * 100 + x], color))
                << look.name << " at " << x << ", " << y << ": " << std::hex << pixels[y * 100 + x];
    }
}

TEST_P(FilmPictures, AHalfClearFillHasNoSeamsHoweverItIsTurned) {
    const Path holed = Disc(0, 0, 200) + Disc(-100, 0, 9) + Disc(110, 20, 13) + Square(90, -30, 11);
    for (double turn = 0; turn < 3; turn += 0.37) {
        const auto pixels =
            Draw({Shape(1, Solid(0x80FF0000), holed) + Place(1, 1, Move(50, 50, 1, turn)) + cShow}, 0, 400);
        for (int i = 0; i < 400 * 400; ++i) {
            if (!IsNear(pixels[i], 0x800020))
                ADD_FAILURE() << "turned by " << turn << " at " << i % 400 << ", " << i / 400;
        }
    }
}

TEST_P(FilmPictures, WhatGoesBeyondWhiteIsAddedToAPictureOnlyIn3D) {
    const Bytes grey = Lossless(1, 5, 1, 1, "\xFF\x64\x64\x64");
    const auto pixels = Draw({grey + Place(1, 1, Move(0, 0, 50), Tint(1, 128)) + cShow}, 0);
    EXPECT_TRUE(IsNear(pixels[1010], GetParam() == Screen::In3D ? 0x969696 : 0x646464)) << std::hex << pixels[1010];
}

INSTANTIATE_TEST_SUITE_P(, FilmPictures, testing::Values(Screen::Plain, Screen::In3D, Screen::Control));

TEST(FilmReading, CompressedPicturesAreWhatThePictureLibraryReads) {
    struct : swf::PixelHandler {
        std::unique_ptr<swf::BitmapInfo> CreateBitmap(const swf::Picture& picture) override {
            pixels = picture.pixels;
            return PixelHandler::CreateBitmap(picture);
        }
        std::vector<uint32_t> pixels;
    } handler;
    const auto read = [&](const Bytes& tags) {
        EXPECT_EQ(swf::Player(Film{tags + cShow}.Make(), handler).Problem(), "");
        return std::exchange(handler.pixels, {});
    };
    TempFolder folder;
    const Bytes jpeg = picture_files::Jpeg().Make(), png = picture_files::Png{.pixels = "12345678"}.Make();
    folder.Write("a.jpg", jpeg);
    folder.Write("a.png", png);
    const std::vector<uint32_t> expected = ImageLib::ReadJpegImage("a.jpg")->mBits;
    const size_t picture = jpeg.find("\xFF\xC0");

    EXPECT_EQ(read(Tag(21, Word(1) + "\xFF\xD9\xFF\xD8" + jpeg)), expected);
    EXPECT_EQ(read(Tag(8, jpeg.substr(0, picture) + "\xFF\xD9") + Tag(6, Word(1) + "\xFF\xD8" + jpeg.substr(picture))),
              expected);
    EXPECT_EQ(read(Tag(35, Word(1) + Long(jpeg.size()) + jpeg + Zipped(Bytes(expected.size(), 0x40))))[0] >> 24, 0x40u);
    EXPECT_EQ(read(Tag(21, Word(1) + png)), ImageLib::ReadPngImage("a.png")->mBits);
}

TEST(FilmTime, ActionsSteerTheTimeline) {
    const Bytes toStart = GoTo(0) + cPlay, compare = Push("_framesloaded") + Push("_totalframes") + Octet(0x0F);
    const Bytes isLoaded = Octet(0x12), unless = Octet(0x12), otherwise = Action(0x99, Word(1)) + cStop;
    const auto forClip = [](const std::string& name) { return Action(0x8B, Text(name)); };
    const std::pair<Bytes, std::vector<int>> cases[] = {
        {"", {1, 2, 3, 4, 0}},
        {cStop, {1, 1}},
        {Octet(4), {2, 2}},
        {Octet(5) + cPlay, {0, 0}},
        {GoTo(3), {3, 3}},
        {GoTo(999) + cPlay, {4, 0}},
        {Action(0x96, "\7\7\7") + Action(0x8C, Text("late")) + cPlay, {3, 4}},
        {Action(0x8C, Text("nowhere")), {1, 2}},
        // Only actions that are certain to run, and to run on this timeline, count.
        {compare + unless + If(toStart), {1, 2}},
        {compare + isLoaded + unless + If(GoTo(3)), {3, 3}},
        {Push("x") + If(cStop + otherwise), {1, 2}},
        {Push("x") + If(cStop) + cStop, {1, 1}},
        {Action(0x9B, Text("f") + Word(0) + Word(1)) + cStop, {1, 2}},
        {Action(0x94, Word(1)) + cStop, {1, 2}},
        {forClip("lamp") + cStop + forClip(""), {1, 2}},
        {forClip("lamp") + cStop + forClip("") + cStop, {1, 1}},
    };
    for (const auto& [actions, frames] : cases) {
        swf::PixelHandler handler;
        swf::Player movie(Film{cShow + Actions(actions) + cShow + cShow + Label("late") + cShow + cShow}.Make(),
                          handler);
        for (int frame : frames) {
            movie.Advance(0.04f);
            EXPECT_EQ(movie.CurrentFrame(), frame) << testing::PrintToString(actions);
        }
    }
}

class FilmFile : public testing::Test {
protected:
    FilmFile() { screen.Create(100, 100); }
    SwfPlayer& Open(const Bytes& file) {
        const std::string name = std::to_string(++count) + ".swf";
        folder.Write(name, file);
        return *(movie = std::make_unique<SwfPlayer>(name));
    }
    void Play(int updates) {
        while (updates-- > 0) movie->Update(0.01f);
        movie->Draw(graphics);
    }

    TempFolder folder;
    Lumo::MemoryImage screen{nullptr};
    Lumo::Graphics graphics{&screen};
    std::unique_ptr<SwfPlayer> movie;
    int count = 0;
};

TEST_F(FilmFile, MovesOnWhenDrawnAndEndsOnItsLastFrame) {
    Open(Film{Times(50, cShow)}.Make());
    Play(42);
    EXPECT_EQ(movie->GetCurrentFrame(), 10);
    Play(2);
    EXPECT_EQ(movie->GetCurrentFrame(), 11);
    movie->Seek(0.2f);
    Play(1);
    EXPECT_EQ(movie->GetCurrentFrame(), 5);
    EXPECT_FALSE(movie->IsFinished());
    Play(500);
    Play(10);
    EXPECT_TRUE(movie->IsFinished());
    EXPECT_EQ(movie->GetCurrentFrame(), 49);
}

TEST_F(FilmFile, IsOverWhenItJumpsBackAndGoesOnAfterASeekWhenItHasStopped) {
    Open(Film{Actions(cStop) + Times(5, cShow) + Actions(GoTo(1) + cPlay) + Times(5, cShow)}.Make());
    Play(100);
    EXPECT_EQ(movie->GetCurrentFrame(), 0);
    movie->Seek(0.125f);
    for (int i = 0; i < 9; ++i) Play(1);
    EXPECT_TRUE(movie->IsFinished());
    EXPECT_EQ(movie->GetCurrentFrame(), 1);
}

TEST_F(FilmFile, WithoutARateItHasTwelveFramesASecond) {
    Open(Film{Times(50, cShow), 0}.Make());
    Play(100);
    EXPECT_EQ(movie->GetCurrentFrame(), 12);
}

TEST_F(FilmFile, ABrokenOneIsToldAndPlaysAsFarAsItIsSound) {
    const Bytes three = Times(3, cShow), intact = Film{three + cRedSquare + three}.Make();
    Bytes crowd = Shape(1, Solid(0xFFFF0000), Square(0, 0, 100));
    for (int id = 2; id < 30; ++id) crowd += Sprite(id, Place(1, id - 1) + Place(2, id - 1) + cShow);
    const struct {
        const char* told;
        Bytes file;
        int lastFrame = -1;
    } cases[] = {
        {"missing or empty", ""},
        {"no film", "ZWS" + intact.substr(3)},
        {"cut off", "CWS" + intact.substr(3)},
        {"cut off", intact.substr(0, intact.size() - 40), 2},
        {"cut off", Film{three + Word(2 << 6 | 63) + Long(0xFFFFFFFF)}.Make(), 2},
        {"no frames", Film{}.Make()},
        {"stage is empty", Film{three, 25, Area(5, 5, 0, 9)}.Make()},
        {"damaged", Film{Lossless(1, 5, 65535, 65535, "1234") + three}.Make()},
        {"too many pictures", Film{Lossless(1, 5, 8000, 8000, "1234") + three}.Make()},
        {"damaged", Film{three + Lossless(1, 5, 9, 9, "1234") + three}.Make(), 2},
        {"damaged", Film{Tag(21, Word(1) + "no picture") + three}.Make()},
        {"too deep", Film{Sprite(1, cShown) + cShown + three}.Make()},
        {"does too much", Film{crowd + Place(1, 29) + three}.Make()},
        {"shows too much", Film{crowd + Place(1, 11) + three}.Make()},
        {"does too much", Film{Actions(GoTo(1)) + cShow + Actions(GoTo(0)) + three}.Make()},
    };
    ErrorOutput errors;
    for (const auto& [told, file, lastFrame] : cases) {
        Open(file);
        Play(20);
        Play(1);
        EXPECT_TRUE(movie->IsFinished()) << told;
        EXPECT_EQ(movie->GetCurrentFrame(), lastFrame) << told;
        EXPECT_THAT(errors.Take(), testing::HasSubstr(told));
    }
}

}

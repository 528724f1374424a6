#include <filesystem>

#include "audio/effects/SoundFiles.h"
#include "framework/app/files/PakInterface.h"
#include "framework/app/files/PakWriter.h"
#include "tests/FullDisk.h"
#include "tests/audio/SoundTest.h"

using platform::SoundBufferPointer;
using platform::SoundFormat;

class SoundFilesTest : public SoundTest {
protected:
    SoundBufferPointer Load(const std::string& name) { return Lumo::ReadSound(*device, name); }

    static std::string Bytes(const SoundBufferPointer& buffer) {
        uint8_t* bytes = nullptr;
        size_t length = 0;
        if (buffer) buffer->Lock(bytes, length);
        return std::string(reinterpret_cast<char*>(bytes), length);
    }

    std::unique_ptr<platform::SoundDevice> device = OpenDevice();
};

TEST_F(SoundFilesTest, WaveFilesGoodAndBad) {
    const std::string format = FormatChunk({2, 11025, 8});
    const std::string data = Chunk("data", "abcd");
    const std::string lying = "data" + Number(0xFFFFFFF0, 4) + "abcd";
    const struct {
        const char* what;
        std::string content;
        std::string samples;  // "": not a sound
        SoundFormat format;
    } cases[] = {{"plain", Wave(format + data), "abcd", {2, 11025, 8}},
                 {"without a format", Wave(data), "abcd", {1, 22050, 16}},
                 {"with other chunks",
                  Wave(Chunk("note", "12345678") + format + Chunk("cue ", "") + data),
                  "abcd",
                  {2, 11025, 8}},
                 {"scrambled", Wave(format + Chunk("xor ", "\1") + data), "`cbe", {2, 11025, 8}},
                 {"cut short", Wave(format + data).substr(0, 46), "", {}},
                 {"data longer than the file", Wave(format + lying), "", {}},
                 {"chunk that leads backwards", Wave("note" + Number(0xFFFFFFF8, 4) + format + data), "", {}},
                 {"no samples", Wave(format + Chunk("data", "")), "", {}},
                 {"compressed", Wave(Chunk("fmt ", Number(2, 2) + std::string(14, '\0')) + data), "", {}},
                 {"24 bits", Wave(FormatChunk({1, 44100, 24}) + Chunk("data", "abcdef")), "", {}},
                 {"not a wave file", "RIFX" + Wave(data).substr(4), "", {}},
                 {"empty", "", "", {}}};
    for (const auto& expected : cases) {
        folder.Write("sound.wav", expected.content);
        const auto buffer = Load("sound");
        ASSERT_EQ(buffer != nullptr, !expected.samples.empty()) << expected.what;
        if (!buffer) continue;
        EXPECT_EQ(Bytes(buffer), expected.samples) << expected.what;
        EXPECT_EQ(buffer->Format().channels, expected.format.channels) << expected.what;
        EXPECT_EQ(buffer->Format().rate, expected.format.rate) << expected.what;
        EXPECT_EQ(buffer->Format().bits, expected.format.bits) << expected.what;
    }
}

TEST_F(SoundFilesTest, AuFiles) {
    folder.Write("law.au", Au{.data = {"\xFF\x7F\x80\x00", 4}}.Make());
    const auto law = Load("law");
    EXPECT_EQ(Bytes(law), Number(0, 2) + Number(0, 2) + Number(31616, 2) + Number(uint32_t(-31616), 2));
    EXPECT_EQ(law->Format().rate, 8000);

    folder.Write("linear.au", Au{28, 3, 2, {"skip\x00\x7F\x80", 7}}.Make());
    EXPECT_EQ(Bytes(Load("linear")), "\x80\xFF" + std::string(1, '\0'));

    for (const Au& bad :
         {Au{.size = 5}, Au{.size = 0xFFFFFFFF}, Au{99, 1}, Au{.encoding = 3}, Au{.size = 0, .data = ""}}) {
        folder.Write("bad.au", bad.Make());
        EXPECT_EQ(Load("bad"), nullptr);
    }
}

TEST_F(SoundFilesTest, DecodedSoundsAreReadFromTheCacheUntilTheFileChanges) {
    const auto write = [&](int level) {
        folder.Write("sounds/tone.wave", Tone(level, 20000, 20000));
        ASSERT_EQ(std::system("oggenc -Q -q 8 -o sounds/tone.ogg sounds/tone.wave"), 0);
    };
    const auto levelOf = [&](const SoundBufferPointer& buffer) {
        const std::string bytes = Bytes(buffer);
        return bytes.size() == 40000 ? int(uint8_t(bytes[20000]) | int8_t(bytes[20001]) << 8) : -1;
    };
    write(8000);
    const std::string cached = "cached/sounds/tone.wav";
    EXPECT_NEAR(levelOf(Load("sounds/tone")), 8000, 300);
    ASSERT_TRUE(std::filesystem::exists(cached));
    EXPECT_NE(folder.Read(cached).find("sounds/tone.ogg"), std::string::npos);

    // A cached file that says something else is believed ...
    const std::string content = folder.Read(cached);
    const size_t start = content.find("data") + 8;
    folder.Write(cached, content.substr(0, start) + std::string(content.size() - start, '\0'));
    EXPECT_EQ(levelOf(Load("sounds/tone")), 0x5C5C);

    // ... until its source changes.
    write(2000);
    std::filesystem::last_write_time("sounds/tone.ogg",
                                     std::filesystem::file_time_type::clock::now() + std::chrono::hours(1));
    EXPECT_NEAR(levelOf(Load("sounds/tone")), 2000, 300);
    EXPECT_EQ(folder.Read(cached).size(), content.size());

    // A broken cached file does no harm either.
    folder.Write(cached, content.substr(0, content.size() / 2));
    EXPECT_NEAR(levelOf(Load("sounds/tone")), 2000, 300);

    // A source that is cut short anywhere does no harm.
    const std::string ogg = folder.Read("sounds/tone.ogg");
    for (size_t length = 0; length < ogg.size(); length += 97) {
        folder.Write("cut.ogg", ogg.substr(0, length));
        Load("cut");
    }
}

TEST_F(SoundFilesTest, ANewPackBringsItsOwnSounds) {
    const auto now = std::filesystem::file_time_type::clock::now();
    for (const int pack : {1, 2}) {
        const std::string name = "packed" + std::to_string(pack) + ".pak", samples(4, char(pack));
        folder.Write("data/packed/tone.au", Au{.encoding = 2, .data = samples}.Make());
        std::filesystem::last_write_time("data/packed/tone.au", now + std::chrono::hours(pack));
        ASSERT_TRUE(WritePak(name, "data", {"packed/tone.au"}));
        ASSERT_TRUE(GetSharedPakInterface()->AddPakFile(name));
        for (int time = 0; time < 2; ++time) EXPECT_EQ(Bytes(Load("packed/tone"))[0], char(0x80 + pack));
    }
}

TEST_F(SoundFilesTest, AFullDiskIsLeftWithoutPartsOfSounds) {
    folder.Write("side.au", Au{.encoding = 2}.Make());
    {
        const FullDisk disk(10);
        EXPECT_EQ(Bytes(Load("side")).size(), 4u);
    }
    EXPECT_FALSE(std::filesystem::exists("cached/side.wav"));
    Load("side");
    EXPECT_TRUE(std::filesystem::exists("cached/side.wav"));
}

TEST_F(SoundFilesTest, OnlyNamesInsideTheGameAreCached) {
    std::filesystem::create_directories("data/game");
    SetAppDataFolder("data/game");
    for (const char* file : {"in/..side.au", "in/side.au", "it.au"}) folder.Write(file, Au{.encoding = 2}.Make());
    for (const std::string& name :
         std::vector<std::string>{"in/..side", "in\\side", "it", "in/../it", folder.path / "it"})
        EXPECT_EQ(Bytes(Load(name)).size(), 4u) << name;
    std::vector<std::string> cached;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("data"))
        if (entry.is_regular_file()) cached.push_back(entry.path().string());
    std::sort(cached.begin(), cached.end());
    EXPECT_EQ(cached, (std::vector<std::string>{"data/game/cached/in/..side.wav", "data/game/cached/in/side.wav"}));
}

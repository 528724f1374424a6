// Feeds arbitrary bytes to the readers of the game's files: whatever they hold, nothing may break.
//
// The first byte of an input picks the reader, the others become the file. A new reader joins by a line in Readers().
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <functional>
#include <string>
#include <vector>

#include "audio/effects/SoundFiles.h"
#include "framework/app/LumoAppBase.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/crash/HttpResponse.h"
#include "framework/app/demo/DemoPlayer.h"
#include "framework/app/demo/DemoRecorder.h"
#include "framework/app/files/PakInterface.h"
#include "framework/app/files/PakWriter.h"
#include "framework/app/xml/XmlFile.h"
#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/MemoryImage.h"
#include "framework/display/screen/DDInterface.h"
#include "framework/raster/SpanRoutine.h"
#include "framework/ui/fonts/ImageFont.h"
#include "game/graphic/particles/ParticlesWrapper.h"
#include "game/ispy/wide/MultiScreenLevel.h"
#include "game/menus/movies/SwfPlayer.h"
#include "game/shell/BaseApp.h"
#include "platform/sound/Mixer.h"
#include "platform/sound/MusicFile.h"
#include "platform/swf/control/PixelHandler.h"
#include "tests/FilmFiles.h"
#include "tests/PictureFiles.h"
#include "tests/SoundFiles.h"
#include "tests/player/HeardEffects.h"
#include "tests/scenes/EverythingScene.h"
#include "tests/scenes/NotingHost.h"

namespace {

using Bytes = std::string;
namespace fs = std::filesystem;

// A folder for this process, removed at its end.
struct Folder {
    Folder() { fs::create_directories(path); }
    ~Folder() { fs::remove_all(path); }

    std::string Write(const std::string& name, const Bytes& content) const {
        std::ofstream(path / name, std::ios::binary) << content;
        return path / name;
    }
    Bytes Read(const std::string& name) const {
        std::ifstream file(path / name, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

    const fs::path path = fs::temp_directory_path() / ("orvessa-fuzz-" + std::to_string(getpid()));
};

const Folder& GetFolder() {
    static const Folder folder;
    return folder;
}

void ReadPack(const std::string& path) {
    PakInterface packs;
    if (!packs.AddPakFile(path)) return;
    PakFindData found;
    PakSearch* search = packs.FindFirst("*", found);
    if (!search) return;
    do {
        PakFile* file = packs.OpenFile(found.name, "rb");
        if (!file) continue;
        char block[256];
        while (packs.ReadFile(block, 1, sizeof block, file) > 0) {
        }
        packs.CloseFile(file);
    } while (packs.FindNext(search, found));
    packs.FindClose(search);
}

// A sound may be played as an effect or as music.
template <auto ReadEffect> void ReadSound(const std::string& path) {
    static const auto mixer = platform::Mixer::OpenWithoutDevice();
    static const auto device = sound_files::OpenDevice();
    if (const auto effect = ReadEffect(*device, path)) {
        int16_t heard[200];
        effect->Play(true);
        mixer->Render(heard, 100);
    }
    const auto music = platform::OpenStream(path);
    if (!music) return;
    std::vector<int16_t> block(1000 * size_t(music->Format().channels));
    for (int64_t start : {0, 100, -1, 1000000000}) {
        music->Seek(start);
        music->Read(block.data(), 1000);
    }
}

// As much of the game as fonts and scenes need, without a window. It lives to the end of the process.
BaseApp& GetApp() {
    struct WindowlessApp : BaseApp {
        using BaseApp::BaseApp;
        using BaseApp::SwitchScreenMode;
        void SwitchScreenMode(bool, bool, bool) override {}  // the players' options ask for it
    };
    static BaseApp* const app = [] {
        auto* made = new WindowlessApp("");
        SetAppDataFolder(GetFolder().path / "");
        made->width = made->height = 64;
        made->ddInterface = std::make_unique<Lumo::DDInterface>(made);
        made->Sounds = std::make_unique<HeardEffects>();
        made->Log = std::make_unique<AppLog>(GetFolder().path / "");
        made->Factory = std::make_unique<LevelFactory>(*made, "levels.xml");
        made->TextTable = std::make_unique<Texts>("texts.xml", [] { return ""; });
        made->Profiles = std::make_unique<GameProfiles>(*made);
        made->DefaultFont = new Lumo::ImageFont(made, GetFolder().path / "fonts/Names18.txt");
        return made;
    }();
    return *app;
}

// Demos close their application and take its focus away, which the game above could not bear.
Lumo::LumoAppBase& GetDemoApp() {
    static Lumo::LumoAppBase* const app = [] {
        Lumo::LumoAppBase* game = gLumoAppBase;
        auto* made = new Lumo::LumoAppBase;
        gLumoAppBase = game;
        made->productVersion.clear();
        return made;
    }();
    return *app;
}

// A demo is also played, up to its end.
void ReadDemo(const std::string& path) {
    Lumo::LumoAppBase& app = GetDemoApp();
    Lumo::DemoPlayer player(app);
    if (std::string error; !player.file.Read(path, "", error)) return;
    app.playingDemo = true;
    app.shutdown = false;
    for (app.updateCount = 0; !player.IsOver() && !app.shutdown; ++app.updateCount) player.ProcessDemo();
    app.playingDemo = false;
}

Bytes MakeDemo() {
    Lumo::LumoAppBase& app = GetDemoApp();
    Lumo::DemoRecorder recorder(app);
    app.recordingDemo = true;
    recorder.file.demoMarkers = {{"marker", 5}};
    recorder.RecordDisplayState();
    recorder.RecordMouse(100, 100);
    recorder.RecordButton(true, 1);
    recorder.RecordCharacter('a');
    recorder.RecordHttpResult(1, 0, "text");
    recorder.RecordData({});
    app.recordingDemo = false;
    recorder.file.Write(GetFolder().path / "seed.dmo");
    return GetFolder().Read("seed.dmo");
}

void ReadFont(const std::string& path) {
    BaseApp& app = GetApp();
    Lumo::MemoryImage screen(&app);
    screen.Create(64, 64);
    Lumo::Graphics graphics(&screen);
    Lumo::ImageFont font(&app, path);
    for (int size : {font.GetPointSize(), 30}) {
        font.SetPointSize(size);
        font.DrawString(graphics, 5, 20, L"ABBA a", Color::White, {0, 0, 64, 64});
    }
}

// Particles are also stepped and drawn: wild numbers do their harm there.
void ReadParticles(const std::string& path) {
    Lumo::MemoryImage screen(nullptr);
    screen.Create(64, 64);
    Lumo::Graphics graphics(&screen);
    ParticlesWrapper particles(path);
    particles.MoveTo(32, 32);
    for (int step = 0; step < 5; ++step) {
        particles.Update(0.01f);
        particles.Draw(graphics);
    }
}

// A film is played and drawn through both handlers.
void ReadFilm(const std::string& path) {
    Lumo::MemoryImage screen(nullptr);
    screen.Create(32, 32);
    Lumo::Graphics graphics(&screen);
    SwfPlayer film(path);
    for (int step = 0; step < 4; ++step) {
        film.Update(0.05f);
        film.Draw(graphics);
        if (step == 2) film.Seek(0);
    }
    swf::PixelHandler handler;
    handler.SetTarget(screen.GetBits(), {0, 0, 32, 32});
    swf::Player player(GetFolder().Read("a.swf"), handler);
    for (const bool isHeld : {false, true, false}) player.MovePointer({0.1f, 0.1f}, isHeld);
    player.Display(32, 32);
}

std::vector<Bytes> MakeFilms() {
    using namespace film_files;
    const Bytes square = Shape(1, Solid(0xFFFF0000), Square(0, 0, 20)), shown = Place(1, 1) + cShow;
    const Bytes jpeg = picture_files::Jpeg().Make();
    return {Film{square + Sprite(2, shown + Place(1, 0, Move(9, 9)) + Actions(cStop) + cShow) + Place(1, 2) + cShow +
                 Label("a") + Actions(Command("b", "c")) + cShow + Remove(1) + Actions(GoTo(1) + cPlay) + cShow}
                .Make(),
            Film{.tags = square + shown, .packed = true}.Make(),
            Film{Lossless(2, 5, 2, 1, "abcdefgh") + Shape(1, Pattern(2, 0x40, 200), Square(0, 0, 90)) + shown}.Make(),
            Film{Tag(21, Word(1) + jpeg) + shown}.Make(),
            Film{Shape(1, Gradient(0x12, 0.02f, 50), Disc(50, 50, 40)) + shown}.Make(),
            Film{MorphingSquare(1) + shown + Place(1, 0, {}, {}, 30000) + cShow}.Make(),
            Film{Font(2, 48) + TwoLetters(1, 2) + shown}.Make(),
            Film{square + Button(2, {ButtonPart(9, 1)}, GoTo(1)) + Place(1, 2) + cShow + cShow}.Make(),
            Film{square + NewerButton(2, {ButtonPart(15, 1)}, If(cStop)) + Place(1, 2) + cShow}.Make()};
}

// One file is both of a scene's files. Its pictures, particles and font are those beside it.
template <class Kind> void ReadScene(const std::string& path) {
    GetApp();
    const fs::path before = fs::current_path();
    fs::current_path(GetFolder().path);
    GetFolder().Write("scene_meta.xml", GetFolder().Read("scene.xml"));  // the fuzzer's timer interrupts fs::copy_file
    {
        NotingHost host;
        Kind level;
        XmlFile meta;
        level.Load(path, meta);
        level.host = &host;
        host.level = &level;
        StirScene(level, host.level);
    }
    fs::current_path(before);
}

void ReadCondition(const std::string&) {
    const Bytes text = GetFolder().Read("condition");
    ispy::Flags flags;
    flags.SetFlags(text);
    flags.SetVariable("v", text, false);
    flags.Evaluate(text);
}

Bytes MakeParticles() {
    XmlFile file;
    ParticleSettings settings;
    settings.collisionLines = {{{500, 300}, {600, 400}}};
    settings.Write(file.AddChild("Particles").AddChild("ParticleEmitter"));
    file.SaveAs(GetFolder().path / "seed.ps");
    return GetFolder().Read("seed.ps");
}

Bytes MakePack() {
    const Folder& folder = GetFolder();
    folder.Write("a.txt", "some text");
    folder.Write("b.txt", "");
    WritePak(folder.path / "seed.pak", folder.path, {"a.txt", "b.txt"});
    return folder.Read("seed.pak");
}

Bytes MakeOgg() {
    const std::string wave = GetFolder().Write("seed.wave", sound_files::Tone(8000, 2000));
    std::system(("oggenc -Q -q 0 -o " + wave + ".ogg " + wave).c_str());
    return GetFolder().Read("seed.wave.ogg");
}

// Every command once.
Bytes MakeFont() {
    GetFolder().Write("strip.tga", picture_files::Tga{.width = 8, .height = 8, .pixels = Bytes(256, 'p')}.Make());
    return R"(Define Chars ('A', 'B');
# Two letters.
CreateHorzSpanRectList Cells (0, 0, 0, 8) (4, 4);
SetDefaultPointSize 12;
SetCharMap ('a') ('A');
CreateLayer Main;
LayerSetImage Main 'strip';
LayerSetImageMap Main Chars Cells;
LayerSetCharWidths Main Chars (4, 5);
LayerSetCharOffsets Main Chars ((0, 1), (1, 0));
LayerSetCharOrders Main Chars (1, 0);
LayerSetKerningPairs Main ('AB', 'BA') (-1, 2);
LayerSetAscent Main 8;
LayerSetAscentPadding Main 1;
LayerSetHeight Main 9;
LayerSetLineSpacingOffset Main 1;
LayerSetSpacing Main 1;
LayerSetPointSize Main 12;
LayerPointRange Main 1 40;
LayerSetDrawMode Main 1;
LayerSetColorMult Main (1, 0.5, 0, 1);
LayerSetColorAdd Main 0x102030;
CreateLayerFrom Shadow Main;
LayerExcludeTags Shadow ('plain');
LayerSetOffset Shadow (1, 1);
LayerSetBaseOrder Shadow -1;
CreateLayerFrom Bold Main;
LayerRequireTags Bold ('bold');
)";
}

Bytes MakeScene() {
    const Folder& folder = GetFolder();
    for (const char* name : {"ps", "fonts"}) fs::create_directories(folder.path / name);
    folder.Write("ps/trail.ps", MakeParticles());
    folder.Write("fonts/Names18.txt", MakeFont());
    folder.Write("fonts/strip.tga", folder.Read("strip.tga"));
    folder.Write("red.tga", folder.Read("strip.tga"));
    return cEverythingScene;
}

struct Reader {
    const char* file;  // the name that the bytes get
    std::function<void(const std::string& path)> read;
    std::vector<Bytes> seeds;
};

const std::vector<Reader>& Readers() {
    using namespace picture_files;
    using namespace sound_files;
    const Bytes samples = "12345678";
    const auto readXml = [](const std::string& path) { XmlFile(path).GetChild("a").GetInt("b"); };
    static const std::vector<Reader> readers{
        {"a.tga", ImageLib::ReadTgaImage, {Tga().Make(), Tga{.id = "name", .paletteSize = 2}.Make()}},
        {"a.gif",
         ImageLib::ReadGifImage,
         {Gif{.width = 2, .height = 9, .indices = std::vector<uint8_t>(18, 1), .interlaced = true}.Make()}},
        {"a.png",
         ImageLib::ReadPngImage,
         {Png{.pixels = samples}.Make(),
          Png{.colorType = PNG_COLOR_TYPE_PALETTE, .depth = 1, .pixels = "1", .palette = {{}, {}}, .paletteAlpha = "1"}
              .Make(),
          Png{.height = 2, .colorType = PNG_COLOR_TYPE_GRAY, .depth = 16, .pixels = samples, .interlaced = true}
              .Make()}},
        {"a.jpg",
         ImageLib::ReadJpegImage,
         {Jpeg().Make(), Jpeg{.colors = JCS_RGB, .components = 3, .progressive = true}.Make(),
          Jpeg{.colors = JCS_CMYK, .components = 4}.Make()}},
        {"a.jp2", ImageLib::ReadJ2kImage, {J2k().Make(), J2k{.subsampling = 2, .bare = true}.Make()}},
        {"a.wav",
         ReadSound<Lumo::ReadWaveFile>,
         {Tone(8000, 200), Wave(FormatChunk({1, 8000, 8}) + "data" + Number(0xFFFFFFF0, 4) + samples)}},
        {"a.ogg", ReadSound<Lumo::DecodeOggFile>, {MakeOgg()}},
        {"a.au", ReadSound<Lumo::ReadAuFile>, {Au().Make(), Au{.encoding = 2}.Make()}},
        {"a.txt", ReadFont, {MakeFont()}},
        {"a.ps", ReadParticles, {MakeParticles()}},
        {"a.dmo", ReadDemo, {MakeDemo()}},
        {"a.http",
         [](const std::string&) { Lumo::HttpResponse().Add(GetFolder().Read("a.http")); },
         {"HTTP/1.1 200 OK\r\nContent-Length: 2\r\nTransfer-Encoding: chunked\r\n\r\n3\r\nabc\r\n0\r\n"}},
        {"a.pak", ReadPack, {MakePack()}},
        {"a.xml", readXml, {"<?xml version=\"1.0\"?><a b=\"1\">&amp;<!-- c --></a>"}},
        {"a.swf", ReadFilm, MakeFilms()},
        {"scene.xml", ReadScene<ispy::Level>, {MakeScene()}},
        {"scene.xml", ReadScene<ispy::MultiScreenLevel>, {MakeScene()}},
        {"condition", ReadCondition, {"!(a & 'b c') or {v} <= 2 * [d]"}},
    };
    return readers;
}

void WriteSeeds(const fs::path& folder) {
    for (size_t i = 0; i < Readers().size(); ++i) {
        const Reader& reader = Readers()[i];
        for (size_t k = 0; k < reader.seeds.size(); ++k)
            std::ofstream(folder / (std::to_string(i) + "-" + std::to_string(k) + reader.file), std::ios::binary)
                << char(i) << reader.seeds[k];
    }
}

}

// When the last argument is a folder of inputs, it gets the seeds before the fuzzer reads it.
extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
    ImageLib::LoadJ2kCodec();
    InitSpanRoutineTable();
    const fs::path last = (*arguments)[*count - 1];
    if (fs::is_directory(last)) WriteSeeds(last);
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    if (size == 0 || data[0] >= Readers().size()) return -1;
    const Reader& reader = Readers()[data[0]];
    reader.read(GetFolder().Write(reader.file, Bytes(data + 1, data + size)));
    return 0;
}

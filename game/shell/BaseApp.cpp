#include "game/shell/BaseApp.h"

#include "audio/effects/DSoundManager.h"
#include "audio/effects/DSoundSoundSystem.h"
#include "audio/music/BassMusicInterface.h"
#include "audio/music/FModMusicInterface.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "framework/app/xml/XmlFile.h"
#include "framework/raster/SpanRoutine.h"
#include "game/graphic/XmlReaders.h"
#include "game/graphic/effectors/MegaScaleEffector.h"
#include "game/graphic/pictures/AppImage.h"
#include "game/menus/GameMenuBoard.h"
#include "game/menus/dialogs/MessageDlg.h"
#include "game/menus/dialogs/OptionsDialog.h"
#include "game/shell/players/Statistics.h"
#include "game/shell/screens/SplashScreen.h"
#include "platform/window/Window.h"

BaseApp* gBaseApp = nullptr;

BaseApp::BaseApp(const std::string& commandLine)
    : Loader(std::make_unique<LevelLoader>([this](const std::string& name) {
          std::shared_lock guard(pictureWork);
          return Factory->LoadLevel(name);
      })),
      Cursor(std::make_unique<CursorWidget>()) {
    BaseApp::LoadConfig();
    BaseApp::SetProductInfo();
    width = 800;
    height = 600;
    colorDepth = 32;
    autoEnable3D = true;
    waitForVSync = false;
    vsyncUpdates = true;
    cmdLineParsed = true;
    gBaseApp = this;

    auto has = [&](const char* option) { return commandLine.find(option) != std::string::npos; };
    DeveloperMode = has("-developer");
    NoLogo = has("-nologo");
    if (has("-qvcheat")) {
        CheatMode = CheatByOption;
        debugKeysEnabled = true;
    }
}

BaseApp::~BaseApp() {
    Shutdown();  // does nothing after an ordinary run
    CurrentScreen = nullptr;
    widgetManager->RemoveAllWidgets(true);
    updateAppDepth = 0;
    ProcessSafeDeleteList();
    for (int number = 0; number < int(std::size(cursorImages)); ++number) SetCustomCursor(number, nullptr);
    gBaseApp = nullptr;
}

void BaseApp::SetProductInfo() {
    NameProduct("Mirela's Quillan", "The Embertide of Valdoran", "1.1.0.5", "MirelasQuillan_Dorvan");
}

void BaseApp::NameProduct(const std::string& series, const std::string& name, const std::string& version,
                          const std::string& key) {
    companyName = "Vantrel";
    productName = name;
    productVersion = version;
    title = Title = series + ": " + name;
    registryKey = companyName + "\\" + key;
}

void BaseApp::LoadConfig() {
    Loader->Cancel();  // a board under construction reads texts
    XmlFile config("cfg.xml");
    TextTable = std::make_unique<Texts>(config.GetChild("Texts").GetString("path"),
                                        [this] { return Profiles ? Profiles->GetCurrent().GetName() : ""; });
    LevelNameTable = LevelNames::Load(config.GetChild("Levels").GetString("path"));
}

void BaseApp::Init() {
    CheckVideoMode();
    Factory = CreateLevelFactory();
    LumoAppBase::Init();
    if (shutdown) return;
    InitSpanRoutineTable();

    Profiles = std::make_unique<GameProfiles>(*this);
    PlayerProfile& player = Profiles->GetCurrent();
    if (player.GetName().empty()) player.SetName(TextTable->Get("DEFAULT_PLAYER"));
    Stats = std::make_unique<Statistics>(Profiles->GetFolder());
    Log = std::make_unique<AppLog>(Profiles->GetFolder());

    Music = std::make_unique<MusicChannels>(musicInterface.get());
    SetMusicVolume(musicVolume);
    Sounds = CreateSoundSystem();
    for (const char* sound : {"buttonhover", "buttonclick", "ui_click", "popup", "pause", "level_failed", "level_win",
                              "select", "counter_fly", "fireworks", "object_fly"}) {
        Sounds->LoadSound(std::string("sounds/") + sound + ".ogg", sound);
    }
    Sounds->LoadSound("sounds/type.ogg", "char_type");
    for (const char* number : {"1", "2", "3"})
        Sounds->LoadSound(std::string("sounds/valdoran_phrase_") + number + ".ogg", std::string("n_phrase_") + number);

    LoadFontsAndPictures();
    LoadGlobals();
    LoadCursors();
}

static std::string WithSize(std::string text, int width, int height) {
    for (int size : {width, height}) {
        const size_t place = text.find("%d");
        if (place != std::string::npos) text.replace(place, 2, std::to_string(size));
    }
    return text;
}

// On a desktop too small for the window the game fills the screen, if there is a mode of its size. This check comes
// before the settings are read and counts the whole frame; FitsDesktop checks again when a window is really wanted.
void BaseApp::CheckVideoMode() {
    using namespace platform;
    const Box work = WorkArea();
    const Box outer = OuterBox(Caption | Resizable | MinimizeBox | MaximizeBox, {0, 0, width, height});
    const bool isHighEnough = (Desktop().height == 800 && height == 768) || work.height >= outer.height;
    if (work.width < outer.width || !isHighEnough) {
        windowed = false;
        windowedUnavailable = true;
    }
    if (windowed) return;
    DisplayMode mode;
    for (int i = 0; GetDisplayMode(i, mode); ++i)
        if (mode.width == width && mode.height == height && (mode.bits == 32 || mode.bits == 16)) return;
    if (!windowedUnavailable) return;
    MsgBox(WithSize(TextTable->Get("UNSUPPORTED_VIDEO_MODE_XY"), width, height), "Error");
    Shutdown();
}

void BaseApp::ScreenModeUnavailable() {
    if (!(windowed ? fullScreenUnavailable : windowedUnavailable)) return;
    const char* text = windowed ? "FULLSCREEN_NOT_AVAILABLE_XY" : "WINDOWED_NOT_AVAILABLE_XY";
    ShowMessageDlg(*this, WithSize(TextTable->Get(text), width, height));
}

std::unique_ptr<Lumo::SoundManager> BaseApp::CreateSoundManager(platform::Window* window) {
    return std::make_unique<Lumo::DSoundManager>(window, useFMod);
}

std::unique_ptr<Lumo::MusicInterface> BaseApp::CreateMusicInterface(platform::Window* window) {
    if (noSoundNeeded) return std::make_unique<Lumo::MusicInterface>();
    if (useFMod) return std::make_unique<Lumo::FModMusicInterface>();
    return std::make_unique<Lumo::BassMusicInterface>(window);
}

std::unique_ptr<AbstractSoundSystem> BaseApp::CreateSoundSystem() {
    auto* manager = dynamic_cast<Lumo::DSoundManager*>(soundManager.get());
    auto system = std::make_unique<DSoundSoundSystem>(manager, Music ? &Music->GetSoundSystem() : nullptr);
    if (system->IsInitialized()) return system;
    return std::make_unique<AbstractSoundSystem>();
}

std::unique_ptr<LevelFactory> BaseApp::CreateLevelFactory() {
    return std::make_unique<LevelFactory>(*this, "levels.xml");
}

void BaseApp::LoadFontsAndPictures() {
    Font8 = new Lumo::ImageFont(this, "fonts/Vazizor8.txt");
    DefaultFont = new Lumo::ImageFont(this, "fonts/Didivaz15.txt");
    Font16 = new Lumo::ImageFont(this, "fonts/Didivaz16.txt");
    Font16b = new Lumo::ImageFont(*Font16);
    DialogImage = LoadAppImageDefault("interface/dialog");
    DialogButtonImage = LoadAppImageDefault("interface/dialog_btn");
    TooltipArrowImage = LoadAppImageDefault("interface/tooltip_arrow");
    TooltipArrowVerticalImage = LoadAppImageDefault("interface/tooltip_arrow_vertical");
    FontTable = std::make_unique<Fonts>(*this);
    Buttons = std::make_unique<ButtonParams>(*FontTable);
    CharDialogImages = std::make_unique<CharFrameImages>();
}

void BaseApp::LoadGlobals() {
    XmlFile globals("globals.xml");
    SubLocationColor = ReadColorAttribute(globals.GetChild("SubLocation"), "bkg_color");
    constexpr float shortest = 0.01f, usual = 0.5f, longest = 10;  // nothing can be pressed while a window slides
    const XmlNode animation = globals.GetChild("WindowAnimation");
    const float time = animation.GetFloat("time");
    if (time > longest) TellProblem(animation, "windows cannot slide for so long");
    WindowAnimationTime = time >= shortest && time <= longest ? time : usual;
}

void BaseApp::LoadCursors() {
    static constexpr struct {
        const char* picture;
        std::array<int, 2> numbers;
    } cursors[] = {{"default", {0, 3}},  {"hand", {1, 1}},   {"clickup", {13, 13}}, {"clickdown", {14, 14}},
                   {"dragging", {2, 2}}, {"stop", {15, 15}}, {"wand", {12, 12}}};
    for (const auto& cursor : cursors) {
        cursorPictures.push_back(LoadAppImageDefault(std::string("interface/cursor_") + cursor.picture));
        for (int number : cursor.numbers) SetCustomCursor(number, cursorPictures.back().Get());
    }
    widgetManager->AddWidget(Cursor.get());
    auto animation = Lumo::MakeRef<graphic::AnimatedImageGraphic>();
    animation->AddFrame(LoadAppImageDefault("./interface/vorpen/cursors/cursor_transfer"));
    animation->SetPivotFromCenter(float(animation->GetWidth()) / 2, float(animation->GetHeight()) / 2);
    animation->SetEffector(new graphic::MegaScaleEffector(0.8f, 1.2f, 0.5f));
    CursorTransferAnimation = animation;
}

void BaseApp::LoadingThreadCompleted() {
    if (shutdown) return;
    TextTable->SetIfPresent("CREDITS_PAGE_0", Title);
    TextTable->SetIfPresent("CREDITS_GAMEVERSION", TextTable->Find("CREDITS_GAMEVERSION") + productVersion);
    if (DeveloperMode) ShowScreen(CreateLevelListScreen());
    else if (NoLogo) GoToMainMenu();
    else ShowScreen(std::make_unique<SplashScreen>(*this, "splash.xml"));
}

void BaseApp::UpdateFrames() {
    constexpr float seconds = 0.01f;
    LumoAppBase::UpdateFrames();
    LetMusicWaitFor(CurrentScreen);
    Music->GetSoundSystem().Update(seconds);
    Sounds->Update(seconds);
    Loader->DeleteDropped();
}

static void KeepOpenOptions(const Lumo::WidgetManager& widgets) {
    for (Lumo::Widget* widget : widgets.children)
        if (auto* options = dynamic_cast<OptionsDialog*>(widget)) return options->OnClosed();
}

// May run at any moment, even before everything has been created.
void BaseApp::ShutdownHook() {
    Loader->Cancel();
    KeepOpenOptions(*widgetManager);
    GameMenuBoard::CloseGlobal();
    while (!dialogMap.empty()) KillDialog(dialogMap.begin()->first);
    if (Music) Music->FadeOutMusic("");
    widgetManager->RemoveWidget(Cursor.get());
    if (SwitchEffect) widgetManager->RemoveWidget(SwitchEffect.get());
    SwitchEffect.reset();
    Cursor->Clear();
    CursorTransferAnimation = nullptr;
}

void BaseApp::SetMusicVolume(double volume) {
    LumoAppBase::SetMusicVolume(volume);
    if (Music) Music->GetSoundSystem().SetMusicVolume(muteCount > 0 ? 0 : float(musicVolume));
}

Lumo::Ref<Lumo::ImageFont> BaseApp::GetCachedFont(const std::string& path) {
    const Lumo::Ref<Lumo::ImageFont> font = path.empty() ? nullptr : FontCache.Get(this, path);
    return font ? font : DefaultFont;
}

Lumo::Ref<Lumo::ImageFont> BaseApp::LoadCachedFont(const std::string& path) {
    return new Lumo::ImageFont(*GetCachedFont(path));
}

std::string BaseApp::ExpandLevelPlaceholders(const std::string& reference) {
    const std::string name = ":loc_lvl:", text = ":lvl:";
    if (reference.starts_with(name)) return FindOrKey(LevelNameTable, reference.substr(name.size()));
    if (reference.starts_with(text)) return reference.substr(text.size());
    return TextTable->Get(reference);
}

#pragma once
#include <gtest/gtest.h>

#include <atomic>
#include <string>
#include <vector>

#include "framework/app/basics/Helpers.h"
#include "framework/display/formats/ImageLib.h"
#include "game/shell/BaseApp.h"
#include "platform/system/Time.h"
#include "tests/TempFolder.h"

// A sound system that records what plays.
struct HeardSounds : AbstractSoundSystem {
    void Play(Name name) override { heard += name + " "; }
    std::string heard;
};

// The game without window, players and levels: it records where its screens lead.
class GameApp : public BaseApp {
public:
    GameApp() : BaseApp("") {
        width = 800;
        height = 600;
        ddInterface = std::make_unique<Lumo::DDInterface>(this);
        auto system = std::make_unique<HeardSounds>();
        sounds = system.get();
        Sounds = std::move(system);
        Font8 = DefaultFont = new Lumo::ImageFont;
        FontTable = std::make_unique<Fonts>(*this);
        Buttons = std::make_unique<ButtonParams>(*FontTable);
        Loader = std::make_unique<LevelLoader>([this](const std::string& name) -> Board {
            while (!mayBuild) platform::Sleep(1);
            if (name == "Broken") return nullptr;
            return std::make_unique<Lumo::Widget>();
        });
    }
    void GoToMainMenu() override { went += "menu "; }
    void SwitchToBoard(const std::string& name, bool) override { went += name + " "; }
    void ShowBoard(const std::string& name, bool, Board board) override {
        went += name + " ";
        ShowScreen(std::move(board));
    }
    void SetCursor(int number) override { cursorNum = number; }

    void Update(int count) {
        for (int i = 0; i < count; ++i) widgetManager->UpdateFrame();
    }
    void WaitForLoader() {
        while (!Loader->IsDone()) platform::Sleep(1);
    }
    void Click(int x, int y) {
        widgetManager->MouseMove(x, y);
        widgetManager->MouseDown(x, y, 1);
        widgetManager->MouseUp(x, y, 1);
    }

    HeardSounds* sounds;
    std::string went;
    std::atomic<bool> mayBuild{true};
};

class GameTest : public testing::Test {
protected:
    GameTest() {
        const Rect screen(0, 0, app.width, app.height);
        app.widgetManager->SetMouseRects(screen, screen);
    }
    // A picture file of one colour.
    void MakePicture(const std::string& name, int width, int height, uint32_t argb) {
        std::filesystem::create_directories((folder.path / name).parent_path());
        ImageLib::WritePngImage(name + ".png", {width, height, std::vector<uint32_t>(size_t(width) * height, argb)});
    }
    // Shows a widget that the tree deletes.
    template <class W> W& Show(W* widget) {
        widget->Resize(0, 0, app.width, app.height);
        app.widgetManager->AddWidget(widget);
        return *widget;
    }

    TempFolder folder;
    GameApp app;
};

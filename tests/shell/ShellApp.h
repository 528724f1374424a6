#pragma once
#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "framework/app/basics/Helpers.h"
#include "game/shell/Tarvik2App.h"
#include "platform/system/Time.h"
#include "tests/TempFolder.h"

// Where a test's folder holds the players, once the game is initialised.
constexpr char cPlayers[] = "data/Vantrel/The Ninth Lantern of Valdoran/profiles/";

struct ShellFolder : TempFolder {
    ShellFolder() {
        setenv("XDG_DATA_HOME", (path / "data").c_str(), 1);
        SetAppDataFolder((path / "data/").string());
    }
};

// The game without sound, on a clock that only its own waiting advances.
class ShellApp : public Tarvik2App {
public:
    explicit ShellApp(const std::string& commandLine = "") : Tarvik2App(commandLine) {
        changeDir = GetCurrentDir();
        onlyAllowOneCopy = false;
        noSoundNeeded = true;
    }
    // A few pictures are enough, and quicker.
    bool DrawDirtyStuff() override {
        if (++frames % 16 == 1) return Tarvik2App::DrawDirtyStuff();
        hasPendingDraw = false;
        return false;
    }

    void Begin() {
        Init();
        if (!shutdown) PreStart();
    }
    bool RunUntil(const std::function<bool()>& isReached) {
        for (int i = 0; i < 3000 && !shutdown; ++i) {
            if (isReached()) return true;
            UpdateApp();
        }
        return isReached();
    }
    void Run(int updates) {
        const int end = updateCount + updates;
        RunUntil([&] { return updateCount >= end; });
    }
    void Click(int x, int y) {
        widgetManager->MouseMove(x, y);
        widgetManager->MouseDown(x, y, 1);
        widgetManager->MouseUp(x, y, 1);
    }

private:
    int frames = 0;
};

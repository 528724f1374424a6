#pragma once

namespace Lumo {

// A command in a demo: the updates since the one before (4 bits), 1 bit "short", its code (1 bit when short, else 5),
// and then the values listed here. Nothing is aligned to bytes.
enum class DemoCommand {
    MousePosition = 0,  // x and y, 12 bits each
    Activation = 1,
    Minimized = 2,
    KeyDown = 3,
    KeyUp = 4,
    Character = 5,  // 1 bit "wide", then 8 or 16 bits
    Close = 6,
    MouseEnters = 7,
    MouseLeaves = 8,
    LoadingDone = 9,
    SettingsWrite = 12,
    HttpResult = 17,  // the transfer's id (32 bits), its result (8 bits), a text
    SyncedData = 18,  // a length (32 bits), then that many bytes
    MouseWheel = 21,
    DisplayState = 23,  // "windowed" and the refresh rate, 8 bits each
    Filler = 31,        // only lets time pass

    // The short ones.
    MouseMove = 32,   // dx and dy, 6 signed bits each
    MouseButton = 33  // 1 bit "down", the click code in 3 signed bits
};

namespace demo_bits {

constexpr int cDelay = 4, cLongCode = 5, cShortMove = 6, cPosition = 12, cClickCode = 3;
constexpr int cLongestDelay = (1 << cDelay) - 1;
constexpr int cFirstShortCommand = 1 << cLongCode;
constexpr int cShortestCommand = 10;

// For the commands that carry one plain value.
constexpr int OfValue(DemoCommand command) {
    switch (command) {
    case DemoCommand::Activation:
    case DemoCommand::SettingsWrite: return 1;
    case DemoCommand::Minimized:
    case DemoCommand::KeyDown:
    case DemoCommand::KeyUp:
    case DemoCommand::MouseWheel: return 8;
    default: return 0;
    }
}

}

}

#pragma once

// The game's cursors, as BaseApp::SetCursor knows them.
enum GameCursor {
    CursorPointer = 0,
    CursorDragging = 2,
    CursorWand = 12,  // shown as a picture even where the system draws all others
    CursorHand = 13,
    CursorPressed = 14,
    CursorStop = 15,
    CursorCarrying = 16,
};

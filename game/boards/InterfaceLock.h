#pragma once

// The pieces of the play frame that a board can ask for. The frame slides them in or out and then marks them applied.
enum InterfaceLock : unsigned {
    LockSidePanel = 0x01,
    LockSkipButton = 0x02,
    LockContinueButton = 0x04,
    LockTutorialFrame = 0x08,
    LockDialogFrame = 0x10,
};

#pragma once

// The ids that the play frame's buttons have in the interface file.
enum FrameCommand {
    CommandMenu = 10,
    CommandHelp = 11,
    CommandSkip = 12,
    CommandCloseSubLocation = 13,
    CommandContinue = 121,
    CommandNone = 125,  // of buttons that act by themselves
};

#pragma once
#include "game/graphic/nodes/Graphic.h"

// A text or picture on a page of the journal. It appears when the player's journal value has reached its level.
struct JournalItem {
    bool IsWritten(float journalValue) const { return level - 0.05f <= journalValue; }

    Lumo::Ref<graphic::Graphic> graphic;
    float level = 0;
    int abs = 0;      // -1 lies beneath the flowing text, 1 above it
    int alpha = 255;  // when it is fully shown
};

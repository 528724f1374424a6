#pragma once
#include <array>
#include <cstddef>

#include "framework/display/geometry/Point.h"

// Where in the room a fortune is told, in the order of the file's "Lock" elements.
enum class FortunePlace { Stars, Cards, Crystal };

struct FortunePlaceInfo {
    const char* opener;  // the level that opens it, unless the file names another
    const char* lockedClue;
    const char* lockPicture;
    Point lockCorner;
    const char* headerPicture;
    const char *introText, *resultText;
};

constexpr std::array<FortunePlaceInfo, 3> cFortunePlaces{{
    {"MAGIC_JEWELS",
     "FTRoomLock1",
     "minigames/divination/locker1",
     {41, 306},
     "minigames/divination/b_stars",
     "FTROOM_INSIDE_STAR",
     "FTROOM_STAR_STRING"},
    {"MAGIC_CARDS",
     "FTRoomLock2",
     "minigames/divination/locker2",
     {243, 373},
     "minigames/divination/b_cards",
     "FTROOM_INSIDE_CARDS",
     "FTROOM_CARDS_STRING"},
    {"CRISTAL_SPHERE",
     "FTRoomLock3",
     "minigames/divination/locker3",
     {550, 308},
     "minigames/divination/b_magic",
     "FTROOM_INSIDE_CRYSTAL",
     "FTROOM_CRYSTAL_STRING"},
}};

constexpr const FortunePlaceInfo& InfoOf(FortunePlace place) { return cFortunePlaces[size_t(place)]; }

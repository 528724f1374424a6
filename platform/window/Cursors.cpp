#include <SDL.h>

#include <map>
#include <string_view>

#include "platform/window/NativeWindow.h"

namespace platform {
namespace {

// "#" outline, "." inside.
constexpr std::string_view pointingHand[] = {
    "",
    "",
    "",
    "",
    "          ##",
    "         #..#",
    "         #..#",
    "         #..#",
    "         #..#",
    "         #..####",
    "         #..#..####",
    "         #..#..#..###",
    "     ### #..#..#..#..#",
    "    #...##..#..#..#..#",
    "    #....#..........#.#",
    "     #...#...........#.#",
    "      #..............#.#",
    "      #...............#",
    "       #..............#",
    "       #.............#",
    "        #............#",
    "        #...........#",
    "         #..........#",
    "         #..........#",
    "         ############",
};
constexpr std::string_view openHand[] = {
    "",
    "             ##",
    "         ## #..###",
    "        #..##..#..#",
    "        #..##..#..# ##",
    "         #..#..#..##..#",
    "         #..#..#..##..#",
    "      ## #..#..#..#...#",
    "     #..##.......#...#",
    "     #...#...........#",
    "      #..............#",
    "       #............#",
    "       #............#",
    "        #...........#",
    "         #.........#",
    "          #........#",
    "          #........#",
    "          ##########",
};

template <size_t Rows> SDL_Cursor* MakeCursor(const std::string_view (&rows)[Rows], int hotX, int hotY) {
    constexpr int size = 32;
    uint8_t black[size * size / 8] = {}, opaque[size * size / 8] = {};
    for (size_t y = 0; y < Rows; ++y) {
        for (size_t x = 0; x < rows[y].size(); ++x) {
            const uint8_t bit = uint8_t(0x80 >> x % 8);
            if (rows[y][x] == '#') black[(y * size + x) / 8] |= bit;
            if (rows[y][x] != ' ') opaque[(y * size + x) / 8] |= bit;
        }
    }
    return SDL_CreateCursor(black, opaque, size, size, hotX, hotY);
}

SDL_Cursor* Make(NativeCursor cursor) {
    switch (cursor) {
    case NativeCursor::Beam: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_IBEAM);
    case NativeCursor::No: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_NO);
    case NativeCursor::Move: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_SIZEALL);
    case NativeCursor::ResizeNESW: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_SIZENESW);
    case NativeCursor::ResizeNS: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_SIZENS);
    case NativeCursor::ResizeNWSE: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_SIZENWSE);
    case NativeCursor::ResizeWE: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_SIZEWE);
    case NativeCursor::Wait: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_WAIT);
    case NativeCursor::Hand: return MakeCursor(pointingHand, 11, 4);
    case NativeCursor::Dragging: return MakeCursor(openHand, 15, 10);
    default: return SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW);
    }
}

}

void ShowCursor(NativeCursor cursor) {
    static std::map<NativeCursor, SDL_Cursor*> made;
    static NativeCursor shown = NativeCursor::Arrow;
    if (cursor == shown || !HasDisplay()) return;
    shown = cursor;
    SDL_ShowCursor(cursor == NativeCursor::None ? SDL_DISABLE : SDL_ENABLE);
    if (cursor == NativeCursor::None) return;
    SDL_Cursor*& native = made[cursor];
    if (!native) native = Make(cursor);
    SDL_SetCursor(native);
}

}

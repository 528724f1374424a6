#include "game/boards/BaseBoard.h"

// Lets scenes link until the board has these; its own then take their place, and this file goes.
[[gnu::weak]] void BaseBoard::StartZoom(const Rect&, const Rect&, float, float, ZoomHandler*) {}
[[gnu::weak]] void BaseBoard::PlayDialogByName(const std::string&, DialogBackdrop) {}
[[gnu::weak]] void BaseBoard::ShowEventClue(const std::string&, bool) {}

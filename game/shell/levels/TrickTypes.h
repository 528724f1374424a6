#pragma once
#include <string>

// The level types in which somebody performs a trick.
inline bool IsTrickType(const std::string& type) {
    for (const char* trick : {"CardsIllusion", "RunesTrick", "Trick3", "CardsCFTrickBoard", "Trick5"})
        if (type == trick) return true;
    return false;
}

#include "framework/app/crash/StackListing.h"

#include <cinttypes>

#include "framework/app/basics/Helpers.h"
#include "platform/system/Modules.h"

namespace {

[[maybe_unused]] const bool symbolsOffered = platform::OfferSymbolLibrary();

std::string Word(uint64_t value) { return StrFormat("%016" PRIX64, value); }

// "Board::Update()+1A", or the logical address. A return address may lie just past its function.
std::string NameOf(const std::optional<ImageHlp>& symbols, uint64_t ip, bool isReturnAddress) {
    constexpr size_t cLongestName = 256;
    std::string name;
    uint64_t distance = 0;
    if (symbols && symbols->SymGetSymFromAddr(ip - isReturnAddress, name, distance))
        return symbols->UnDecorateSymbolName(name).substr(0, cLongestName) +
               StrFormat("+%" PRIX64, distance + isReturnAddress);
    const platform::LogicalAddress place = GetLogicalAddress(ip);
    return ToText(place) + " " + place.module;
}

}

std::optional<ImageHlp> LoadImageHlp() {
    const auto bind = []<class Function>(Function& function, const char* name) {
        function = reinterpret_cast<Function>(platform::GetSymbol(platform::LoadModule("IMAGEHLP.DLL"), name));
        return function != nullptr;
    };
    ImageHlp library{};
    const bool isComplete = bind(library.StackWalk, "StackWalk") &&
                            bind(library.SymGetSymFromAddr, "SymGetSymFromAddr") &&
                            bind(library.UnDecorateSymbolName, "UnDecorateSymbolName");
    return isComplete ? std::optional(library) : std::nullopt;
}

platform::LogicalAddress GetLogicalAddress(uint64_t address) {
    platform::LogicalAddress place = platform::FindLogicalAddress(address);
    place.module.erase(0, place.module.find_last_of("/\\") + 1);
    return place;
}

std::string ToText(const platform::LogicalAddress& address) {
    return StrFormat("%04X:%08X", address.section, address.offset);
}

std::string ImageHlpStackWalk(const ImageHlp& symbols, const platform::Fault& fault) {
    std::string listing;
    for (const auto& [frame, ip] : symbols.StackWalk(fault)) {
        listing += Word(frame) + " " + Word(ip) + " " + NameOf(symbols, ip, !listing.empty()) + "\r\nParams:";
        uint64_t words[4] = {};
        platform::ReadMemory(frame, words, sizeof words);
        for (const uint64_t word : words) listing += " " + Word(word);
        listing += "\r\n\r\n";
    }
    return listing;
}

std::string FramePointerStackWalk(const std::optional<ImageHlp>& symbols, const platform::Fault& fault) {
    std::string listing;
    FollowFramePointers(fault, [&](uint64_t ip, uint64_t frame) {
        listing += Word(ip) + "  " + Word(frame) + "  " + NameOf(symbols, ip, !listing.empty()) + "\r\n";
    });
    return listing;
}

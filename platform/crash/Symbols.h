#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "platform/crash/Fault.h"

// From addresses to the names of functions, read from the files of the program and its libraries.
namespace platform {

// An address that is the same in every run. Sections count from 1; outside any module, all fields are empty.
struct LogicalAddress {
    std::string module;
    unsigned section = 0;
    uint32_t offset = 0;
};
LogicalAddress FindLogicalAddress(uint64_t address);

// The functions of the built-in "IMAGEHLP.DLL".
std::vector<StackFrame> StackWalk(const Fault& fault);
bool SymGetSymFromAddr(uint64_t address, std::string& name, uint64_t& distance);
std::string UnDecorateSymbolName(const std::string& name);  // the name itself when it is not decorated
bool OfferSymbolLibrary();

}

#include "platform/crash/Symbols.h"

#include <algorithm>
#include <cstring>
#include <memory>
#include <span>

#include <cxxabi.h>
#include <link.h>

#include "platform/files/Files.h"
#include "platform/system/Modules.h"

namespace platform {
namespace {

using Section = ElfW(Shdr);

// The file that an address was loaded from, and the address as that file knows it.
struct Origin {
    std::string path;
    uint64_t address;
};

Origin FindOrigin(uint64_t address) {
    const auto look = [](dl_phdr_info* module, size_t, void* data) {
        Origin& origin = *static_cast<Origin*>(data);
        for (const auto& segment : std::span(module->dlpi_phdr, module->dlpi_phnum)) {
            if (segment.p_type != PT_LOAD || origin.address - module->dlpi_addr - segment.p_vaddr >= segment.p_memsz)
                continue;
            origin = {*module->dlpi_name ? module->dlpi_name : ExecutablePath(), origin.address - module->dlpi_addr};
            return 1;
        }
        return 0;
    };
    Origin origin{"", address};
    dl_iterate_phdr(look, &origin);
    return origin;
}

// Empty when the table would reach beyond the file.
template <class Entry> std::span<const Entry> TableAt(const MappedFile& file, uint64_t offset, uint64_t bytes) {
    if (offset > file.Size() || bytes > file.Size() - offset) return {};
    return {reinterpret_cast<const Entry*>(file.Data() + offset), bytes / sizeof(Entry)};
}

std::span<const Section> SectionsOf(const MappedFile& file) {
    const auto header = TableAt<ElfW(Ehdr)>(file, 0, sizeof(ElfW(Ehdr)));
    if (header.empty()) return {};
    return TableAt<Section>(file, header[0].e_shoff, header[0].e_shnum * sizeof(Section));
}

bool RegisterFunctions() {
    RegisterSymbol("IMAGEHLP.DLL", "StackWalk", reinterpret_cast<void*>(&StackWalk));
    RegisterSymbol("IMAGEHLP.DLL", "SymGetSymFromAddr", reinterpret_cast<void*>(&SymGetSymFromAddr));
    RegisterSymbol("IMAGEHLP.DLL", "UnDecorateSymbolName", reinterpret_cast<void*>(&UnDecorateSymbolName));
    return true;
}

}

LogicalAddress FindLogicalAddress(uint64_t address) {
    const Origin origin = FindOrigin(address);
    const MappedFile file(origin.path);
    const auto sections = SectionsOf(file);
    for (unsigned number = 1; number < sections.size(); ++number) {
        const uint64_t offset = origin.address - sections[number].sh_addr;
        if (sections[number].sh_flags & SHF_ALLOC && offset < sections[number].sh_size)
            return {origin.path, number, uint32_t(offset)};
    }
    return {};
}

std::vector<StackFrame> StackWalk(const Fault& fault) {
    return {fault.frames, std::ranges::find(fault.frames, 0u, &StackFrame::ip)};
}

bool SymGetSymFromAddr(uint64_t address, std::string& name, uint64_t& distance) {
    const Origin origin = FindOrigin(address);
    const MappedFile file(origin.path);
    const auto sections = SectionsOf(file);
    for (const Section& table : sections) {
        if ((table.sh_type != SHT_SYMTAB && table.sh_type != SHT_DYNSYM) || table.sh_link >= sections.size()) continue;
        const auto names = TableAt<char>(file, sections[table.sh_link].sh_offset, sections[table.sh_link].sh_size);
        for (const auto& symbol : TableAt<ElfW(Sym)>(file, table.sh_offset, table.sh_size)) {
            distance = origin.address - symbol.st_value;
            if (ELF64_ST_TYPE(symbol.st_info) != STT_FUNC || distance >= symbol.st_size ||
                symbol.st_name >= names.size())
                continue;
            name.assign(&names[symbol.st_name], strnlen(&names[symbol.st_name], names.size() - symbol.st_name));
            return true;
        }
    }
    return false;
}

std::string UnDecorateSymbolName(const std::string& name) {
    if (!name.starts_with("_Z")) return name;
    const std::unique_ptr<char, void (*)(void*)> plain(abi::__cxa_demangle(name.c_str(), nullptr, nullptr, nullptr),
                                                       std::free);
    return plain ? plain.get() : name;
}

bool OfferSymbolLibrary() {
    static const bool offered = RegisterFunctions();
    return offered;
}

}

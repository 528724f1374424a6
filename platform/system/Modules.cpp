#include "platform/system/Modules.h"

#include <map>
#include <mutex>
#include <utility>

#include "platform/system/Text.h"

namespace platform {

struct Module {
    std::map<std::string, void*> symbols;
    bool missing = false;
};

namespace {

struct Table {
    std::mutex lock;
    std::map<std::string, Module, StringLessNoCase> modules;
};

// Made at its first use, since libraries may register before main().
Table& GetTable() {
    static Table table;
    return table;
}

// Returns what was there before.
void* Exchange(const std::string& module, const std::string& name, void* address) {
    Table& table = GetTable();
    std::lock_guard guard(table.lock);
    return std::exchange(table.modules[module].symbols[name], address);
}

void Forget(const std::string& module, const std::string& name) {
    Table& table = GetTable();
    std::lock_guard guard(table.lock);
    table.modules[module].symbols.erase(name);
}

void SetMissing(const std::string& module, bool missing) {
    Table& table = GetTable();
    std::lock_guard guard(table.lock);
    table.modules[module].missing = missing;
}

}

Module* LoadModule(const std::string& name) {
    Table& table = GetTable();
    std::lock_guard guard(table.lock);
    auto found = table.modules.find(name);
    bool present = found != table.modules.end() && !found->second.missing && !found->second.symbols.empty();
    return present ? &found->second : nullptr;
}

void* GetSymbol(Module* module, const std::string& name) {
    if (!module) return nullptr;
    std::lock_guard guard(GetTable().lock);
    auto found = module->symbols.find(name);
    return found == module->symbols.end() ? nullptr : found->second;
}

void RegisterSymbol(const std::string& module, const std::string& name, void* address) {
    Exchange(module, name, address);
}

ReplacedSymbol::ReplacedSymbol(const std::string& module, const std::string& name, void* address)
    : module(module), name(name), before(Exchange(module, name, address)) {}

ReplacedSymbol::ReplacedSymbol(const std::string& module) : module(module) { SetMissing(module, true); }

ReplacedSymbol::~ReplacedSymbol() {
    if (name.empty()) SetMissing(module, false);
    else if (before) Exchange(module, name, before);
    else Forget(module, name);
}

}

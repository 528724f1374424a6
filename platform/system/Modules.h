#pragma once
#include <string>

// The libraries that the program binds by name at run time. They are built in; tests switch one off, or put a fake
// in its place, to see what happens without it.
namespace platform {

struct Module;

Module* LoadModule(const std::string& name);  // null when there is none
void* GetSymbol(Module* module, const std::string& name);

// An implementation registers its functions, once, under the library's file name. Do it in a function that the program
// calls: the linker drops a source file that nothing refers to.
void RegisterSymbol(const std::string& module, const std::string& name, void* address);

// While this exists, the module (or one symbol of it) is missing, or the symbol has another address.
class ReplacedSymbol {
public:
    ReplacedSymbol(const std::string& module, const std::string& name, void* address);  // null: missing
    explicit ReplacedSymbol(const std::string& module);                                 // the whole module is missing
    ~ReplacedSymbol();
    ReplacedSymbol(const ReplacedSymbol&) = delete;
    ReplacedSymbol& operator=(const ReplacedSymbol&) = delete;

private:
    std::string module;
    std::string name;
    void* before = nullptr;
};

}

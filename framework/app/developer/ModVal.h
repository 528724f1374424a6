#pragma once
#include <string>
#include <type_traits>

// Constants that change while the program runs: write M(12), M(0.5f) or M("text") in a source file, edit the literal
// there, save, and press Alt+R. M1 to M9 do the same. For the main thread, and not for headers.
#define M(literal) MODVAL_SITE(literal, __COUNTER__, __LINE__)
#define M1 M
#define M2 M
#define M3 M
#define M4 M
#define M5 M
#define M6 M
#define M7 M
#define M8 M
#define M9 M

// Every site leaves a record among the program's variables, by which it is found before it has ever run.
#define MODVAL_TEXT(number) #number
#define MODVAL_SITE(literal, id, line)                                                      \
    Lumo::Tweaked(literal, [] {                                                             \
        static char record[] = "\1\0\0\0\0"                                                 \
                               "LUMOMODVAL" __FILE__ MODVAL_TEXT(id) "," MODVAL_TEXT(line); \
        return reinterpret_cast<Lumo::TweakRecord*>(record);                                \
    }())

namespace Lumo {

struct TweakValue {
    bool present = false;  // read from the source; until then the compiled literal holds
    int integer = 0;
    double real = 0;
    std::string text;
};

// In memory, the marker follows it, then the path, the id, a comma and the line.
struct TweakRecord {
    char unbound;
    char index[4];  // of its value
};

TweakValue& BindTweakRecord(TweakRecord* record);  // makes the value at the first call
bool SplitTweakMarker(const std::string& text, std::string& path, int& id, int& line);
bool ReparseModValues();  // whether a source has changed; if not, a message box says why

template <class Literal> Literal Tweaked(Literal literal, TweakRecord* record) {
    const TweakValue& value = BindTweakRecord(record);
    if (!value.present) return literal;
    if constexpr (std::is_pointer_v<Literal>) return value.text.c_str();
    else if constexpr (std::is_integral_v<Literal>) return Literal(value.integer);
    else return Literal(value.real + value.integer);  // one of them is 0: "2" may take the place of "2.5"
}

}

#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "framework/app/basics/TextUtils.h"

namespace ispy {

// What has happened in a scene: named flags and variables, in any letter case. Conditions are tested against them.
class Flags {
public:
    static std::vector<std::string> Split(const std::string& list);  // at "," and ";"

    // Both return whether anything changed.
    bool SetFlags(const std::string& list);
    bool ClearFlags(const std::string& list);
    bool Has(const std::string& name) const { return flags.contains(name); }
    std::string GetText() const;

    void SetVariable(const std::string& name, const std::string& value, bool global);
    std::string GetVariable(const std::string& name) const;  // "" when there is none
    std::string Substitute(const std::string& text) const;   // replaces "{name}" with its value and drops quotes

    bool Evaluate(const std::string& condition) const;  // an empty one holds
    void Assign(const Flags& other);

    bool changed = false;      // until the level has let its objects react
    std::string pendingClear;  // flags to clear after those reactions

private:
    struct AnyCase {
        bool operator()(const std::string& a, const std::string& b) const { return CompareNoCase(a, b) < 0; }
    };
    struct Variable {
        std::string value;
        bool global = false;
    };

    std::set<std::string, AnyCase> flags;
    std::map<std::string, Variable, AnyCase> variables;
};

}

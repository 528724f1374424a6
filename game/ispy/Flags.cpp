#include "game/ispy/Flags.h"

#include "game/ispy/Condition.h"

namespace ispy {

// Variables may refer to each other, so substitution could go round in circles or grow without limit.
constexpr int cMostSubstitutions = 16;
constexpr size_t cLongestText = 65536;

std::vector<std::string> Flags::Split(const std::string& list) {
    std::vector<std::string> names;
    Tokenize(names, list, ",;");
    return names;
}

bool Flags::SetFlags(const std::string& list) {
    bool isNew = false;
    for (const std::string& name : Split(list)) isNew |= flags.insert(name).second;
    changed |= isNew;
    return isNew;
}

bool Flags::ClearFlags(const std::string& list) {
    bool wasSet = false;
    for (const std::string& name : Split(list)) wasSet |= flags.erase(name) > 0;
    changed |= wasSet;
    return wasSet;
}

std::string Flags::GetText() const {
    std::string text;
    for (const std::string& name : flags) text += name + " , ";
    return text;
}

void Flags::SetVariable(const std::string& name, const std::string& value, bool global) {
    Variable& variable = variables[name];
    variable.global |= global;
    variable.value = Substitute(value);
}

std::string Flags::GetVariable(const std::string& name) const {
    const auto found = variables.find(name);
    return found == variables.end() ? "" : found->second.value;
}

std::string Flags::Substitute(const std::string& text) const {
    std::string result;
    bool quoted = false;
    for (size_t i = 0; i < text.size() && result.size() <= cLongestText; ++i) {
        if (text[i] == '\'') {
            if (quoted && text[i + 1] == '\'') result += text[++i];
            else quoted = !quoted;
        } else if (text[i] == '{' && !quoted) {
            const size_t end = text.find('}', i);
            if (end == std::string::npos) break;
            result += GetVariable(text.substr(i + 1, end - i - 1));
            i = end;
        } else {
            result += text[i];
        }
    }
    return result.substr(0, cLongestText + 1);
}

bool Flags::Evaluate(const std::string& condition) const {
    std::string text = condition;
    for (int pass = 0; text.find('{') != std::string::npos; ++pass) {
        text = Substitute(text);
        if (pass == cMostSubstitutions || text.size() > cLongestText) return false;
    }
    return text.empty() || Condition(text, text != condition).Holds(*this);
}

void Flags::Assign(const Flags& other) {
    flags = other.flags;
    variables = other.variables;
    changed = true;
}

}

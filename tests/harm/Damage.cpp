#include "tests/harm/Damage.h"

#include <functional>
#include <random>
#include <regex>

// Digits within a name or a path stay: the file would only point to another that is missing.
static std::string WithNumbers(const std::string& text, const char* number, const std::function<bool()>& changes) {
    static const std::regex word(R"([-\w./#\\]+)"), numeral(R"(-?\d+(\.\d+)?)");
    std::string result;
    auto rest = text.begin();
    for (std::sregex_iterator found(text.begin(), text.end(), word), end; found != end; ++found) {
        if (!std::regex_match(found->str(), numeral) || !changes()) continue;
        result.append(rest, (*found)[0].first).append(number);
        rest = (*found)[0].second;
    }
    return result.append(rest, text.end());
}

void Damage::Do(const SampleGame& game, const std::string& file, int round) const {
    const std::string content = game.Read(file);
    std::mt19937 chance(round);
    switch (kind) {
    case Missing: return game.Remove(file);
    case Empty: return game.Write(file, "");
    case Cut: return game.Write(file, content.substr(0, round == 1 ? content.size() / 2 : chance() % content.size()));
    case Numbers:
        return game.Write(file, WithNumbers(content, number, [&] { return round == 1 || chance() % 4 == 0; }));
    }
}

#include "game/ispy/Condition.h"

#include <algorithm>
#include <string_view>

#include "framework/app/diagnosis/TellProblem.h"
#include "game/ispy/Flags.h"

namespace ispy {

Condition::Condition(const std::string& text, bool hadVariables) : isBalanced(std::ranges::count(text, '\'') % 2 == 0) {
    std::vector<Token> waiting;
    const auto flush = [&](Kind loosest) {
        for (; !waiting.empty() && waiting.back().kind >= loosest; waiting.pop_back())
            postfix.push_back(waiting.back());
    };
    Kind last = Kind::Open;
    const auto fillGap = [&](Kind next) {
        const bool isNotEqual = last == Kind::Not && next == Kind::Compare;  // "!=" denies its left side
        if (hadVariables && last != Kind::Name && last != Kind::Close && !isNotEqual) postfix.push_back({Kind::Name});
    };
    size_t place = 0;
    for (std::string token; !(token = NextToken(text, place)).empty();) {
        const Kind kind = KindOf(token);
        if (kind != Kind::Name && kind != Kind::Open && kind != Kind::Not) fillGap(kind);
        last = kind;
        if (kind == Kind::Name) {
            postfix.push_back({kind, token});
        } else if (kind == Kind::Close) {
            flush(Kind::Or);
            if (waiting.empty()) isBalanced = false;
            else waiting.pop_back();
        } else {
            if (kind != Kind::Open) flush(kind);
            waiting.push_back({kind, token});
        }
    }
    fillGap(Kind::Close);
    flush(Kind::Open);
}

std::string Condition::NextToken(const std::string& text, size_t& place) {
    for (;;) {
        const size_t start = text.find_first_not_of(' ', place);
        if (start == std::string::npos) return "";
        if (text[start] != '\'') {
            place = std::max(std::min(text.find_first_of(" '()|&!*=<>", start), text.size()), start + 1);
            for (const char* pair : {"||", "&&", "<>", "<=", ">="})
                if (text.compare(start, 2, pair) == 0) place = start + 2;
            return text.substr(start, place - start);
        }
        const size_t end = std::min(text.find('\'', start + 1), text.size());
        place = end + 1;
        if (end > start + 1) return text.substr(start + 1, end - start - 1);
    }
}

Condition::Kind Condition::KindOf(const std::string& token) {
    static constexpr std::pair<const char*, Kind> words[] = {
        {"(", Kind::Open}, {")", Kind::Close}, {"!", Kind::Not},  {"|", Kind::Or},  {"||", Kind::Or},
        {"or", Kind::Or},  {"&", Kind::And},   {"&&", Kind::And}, {"*", Kind::And}, {"and", Kind::And}};
    for (const auto& [word, kind] : words)
        if (CompareNoCase(token, word) == 0) return kind;
    return token.find_first_of("=<>") == std::string::npos ? Kind::Name : Kind::Compare;
}

bool Condition::IsWellFormed() const {
    int operands = 0;
    for (const Token& token : postfix) {
        const int needed = token.kind == Kind::Name ? 0 : token.kind == Kind::Not ? 1 : 2;
        if (token.kind == Kind::Open || operands < needed) return false;
        operands += 1 - needed;
    }
    return isBalanced && operands == 1;
}

// Compares as text, and the right operand with the left: "5 < 3" holds. Scene files rely on that.
void Condition::ApplyComparison(const std::string& comparison, std::vector<Token>& operands) {
    const auto takeText = [&operands] {
        if (operands.empty() || operands.back().kind != Kind::Name) return std::string();
        std::string text = std::move(operands.back().text);
        operands.pop_back();
        return text;
    };
    const std::string right = takeText();
    const int order = CompareNoCase(right, takeText());
    const std::pair<const char*, bool> outcomes[] = {{"=", order == 0},  {"<>", order != 0}, {"<", order < 0},
                                                     {"<=", order <= 0}, {">", order > 0},   {">=", order >= 0}};
    for (const auto& [sign, truth] : outcomes)
        if (comparison == sign) operands.push_back({Kind::Value, "", truth});
}

bool Condition::Holds(const Flags& flags) const {
    std::vector<Token> operands;
    const auto takeTruth = [&] {
        if (operands.empty()) return false;
        const Token top = std::move(operands.back());
        operands.pop_back();
        return top.kind == Kind::Name ? flags.Has(top.text) : top.truth;
    };
    for (const Token& token : postfix) {
        if (token.kind == Kind::Name) {
            operands.push_back(token);
        } else if (token.kind == Kind::Compare) {
            ApplyComparison(token.text, operands);
        } else if (token.kind == Kind::Not) {
            const bool truth = !operands.empty() && !takeTruth();
            operands.push_back({Kind::Value, "", truth});
        } else if (token.kind != Kind::Open) {
            const bool right = takeTruth(), left = takeTruth();
            operands.push_back({Kind::Value, "", token.kind == Kind::And ? left && right : left || right});
        }
    }
    return takeTruth();
}

std::string ReadCondition(const XmlNode& node, const std::string& attribute) {
    const std::string text = node.GetString(attribute);
    const bool canBeJudged = !text.empty() && text.find('{') == std::string::npos;
    if (canBeJudged && !Condition(text).IsWellFormed())
        TellProblem(node, "the condition \"" + text + "\" cannot be read");
    return text;
}

std::string ReadFlags(const XmlNode& node, const std::string& attribute) {
    const std::string list = node.GetString(attribute);
    for (const std::string& name : Flags::Split(list)) {
        const bool isOwn = !name.starts_with('[');  // the game makes the others from the names of tasks
        if (isOwn && name.find_first_of(" \t\n") != std::string::npos)
            TellProblem(node, "the flag \"" + name + "\" has a blank in its name: flags are parted by commas");
    }
    return list;
}

}

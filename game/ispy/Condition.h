#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"

namespace ispy {

class Flags;

// A condition without variables, such as "door_open & !key_taken", brought into the order in which it is worked out.
class Condition {
public:
    explicit Condition(const std::string& text);

    bool IsWellFormed() const;
    bool Holds(const Flags& flags) const;  // an operand that is missing is false

private:
    enum class Kind { Name, Value, Open, Or, And, Compare, Not, Close };  // operators from loose to tight
    struct Token {
        Kind kind;
        std::string text{};
        bool truth = false;
    };

    static std::string NextToken(const std::string& text, size_t& place);  // "" at the end
    static Kind KindOf(const std::string& token);
    static void ApplyComparison(const std::string& comparison, std::vector<Token>& operands);

    std::vector<Token> postfix;
    bool isBalanced = true;
};

// An attribute that holds a condition. One that makes no sense is told, and kept.
std::string ReadCondition(const XmlNode& node, const std::string& attribute);

}

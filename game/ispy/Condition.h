#pragma once
#include <string>
#include <vector>

#include "framework/app/xml/XmlNode.h"

namespace ispy {

class Flags;

// A condition without variables, such as "door_open & !key_taken", converted to the order in which it is evaluated.
class Condition {
public:
    // An empty variable leaves a gap in the text, and counts as an empty name.
    explicit Condition(const std::string& text, bool hadVariables = false);

    bool IsWellFormed() const;
    bool Holds(const Flags& flags) const;  // a missing operand counts as false

private:
    enum class Kind { Name, Value, Open, Or, And, Compare, Not, Close };  // operators from loosest to tightest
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

// Reads an attribute that holds a condition. One that makes no sense is reported, but kept.
std::string ReadCondition(const XmlNode& node, const std::string& attribute);

// The same for one that lists flags. A blank in a name is reported, since it mostly stands where a comma should.
std::string ReadFlags(const XmlNode& node, const std::string& attribute);

}

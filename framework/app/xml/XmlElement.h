#pragma once
#include <map>
#include <string>
#include <vector>

// One piece of a text that XmlReader reads.
struct XmlElement {
    enum Type { None, Start, End, Text, Instruction, Comment };

    Type type = None;
    std::string section;      // the open tags around it, "a/b/c"
    std::string value;        // tag name, text, or an instruction's target
    std::string instruction;  // the rest of an instruction, or a comment's text
    std::map<std::string, std::string> attributes;
    std::vector<std::string> attributeOrder;  // names as they were met, repeated ones too
};

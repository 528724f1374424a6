#pragma once
#include <string>

#include "framework/app/xml/XmlNode.h"

namespace ispy {

// What a script wants done with a switch.
enum class TriState { Keep, Set, Clear, Toggle };

inline TriState ReadTriState(const XmlNode& node, const std::string& attribute) {
    const std::string text = node.GetString(attribute);
    if (text == "toggle") return TriState::Toggle;
    return text == "1" ? TriState::Set : text == "0" ? TriState::Clear : TriState::Keep;
}

inline bool IsExplicit(TriState wish) { return wish == TriState::Set || wish == TriState::Clear; }

inline void ApplyTriState(TriState wish, bool& value) {
    if (wish != TriState::Keep) value = wish == TriState::Toggle ? !value : wish == TriState::Set;
}

}

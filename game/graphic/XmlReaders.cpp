#include "game/graphic/XmlReaders.h"

Rect ReadXmlRect(const XmlNode& node, const std::string& x, const std::string& y, const std::string& width,
                 const std::string& height) {
    return {node.GetInt(x), node.GetInt(y), node.GetInt(width), node.GetInt(height)};
}

Point ReadXmlIntPair(const XmlNode& node, const std::string& first, const std::string& second) {
    return {node.GetInt(first), node.GetInt(second)};
}

FloatPoint ReadXmlFloatPair(const XmlNode& node, const std::string& first, const std::string& second) {
    return {node.GetFloat(first), node.GetFloat(second)};
}

FloatPoint ReadXYPair(const std::string& name, const XmlNode& node) {
    std::string x = name + "_x";
    std::string y = name + "_y";
    if (node.HasAttribute(x) || node.HasAttribute(y)) return ReadXmlFloatPair(node, x, y);
    return ReadXmlFloatPair(node, name, name);
}

graphic::TimeWindow ReadStartEnd(const XmlNode& node) { return {node.GetFloat("start"), node.GetFloat("end")}; }

Color ReadColorAttribute(const XmlNode& node, const std::string& attribute) {
    return ParseHexColor(node.GetString(attribute));
}

std::vector<XmlNode> GetLeadingChildren(const XmlNode& parent, const std::string& name) {
    std::vector<XmlNode> children;
    TiXmlNode* child = parent.IsValid() ? parent.GetElement()->FirstChild() : nullptr;
    for (; child && child->ToElement(); child = child->NextSibling())
        if (child->ValueStr() == name) children.emplace_back(int(children.size()), name, parent.GetHandle());
    return children;
}

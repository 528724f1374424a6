#include "game/graphic/XmlReaders.h"

#include <cmath>
#include <cstdlib>

#include "framework/app/diagnosis/TellProblem.h"

namespace {

double LimitCoordinate(double value, const XmlNode& node, const std::string& attribute) {
    if (std::abs(value) <= cCoordinateLimit) return value;
    TellProblem(node, "\"" + attribute + "\" is out of range");
    return std::isnan(value) ? 0 : std::copysign(cCoordinateLimit, value);
}

}

int ReadCoordinate(const XmlNode& node, const std::string& attribute) {
    return int(LimitCoordinate(double(std::strtoll(node.GetNumber(attribute), nullptr, 10)), node, attribute));
}

float ReadFloatCoordinate(const XmlNode& node, const std::string& attribute) {
    return float(LimitCoordinate(node.GetDouble(attribute), node, attribute));
}

Rect ReadXmlRect(const XmlNode& node, const std::string& x, const std::string& y, const std::string& width,
                 const std::string& height) {
    return {ReadCoordinate(node, x), ReadCoordinate(node, y), ReadCoordinate(node, width),
            ReadCoordinate(node, height)};
}

Point ReadXmlIntPair(const XmlNode& node, const std::string& first, const std::string& second) {
    return {ReadCoordinate(node, first), ReadCoordinate(node, second)};
}

FloatPoint ReadXmlFloatPair(const XmlNode& node, const std::string& first, const std::string& second) {
    return {ReadFloatCoordinate(node, first), ReadFloatCoordinate(node, second)};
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
        if (child->ValueStr() == name) children.emplace_back(*child->ToElement());
    return children;
}

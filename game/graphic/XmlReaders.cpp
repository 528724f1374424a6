#include "game/graphic/XmlReaders.h"

#include "game/graphic/GameServices.h"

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

namespace {

int HexDigit(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
    if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
    return 0;
}

}

Color ParseHexColor(const std::string& text) {
    if (text.size() < 8) return {};
    auto channel = [&text](int at) { return HexDigit(text[at]) * 16 + HexDigit(text[at + 1]); };
    return {channel(0), channel(2), channel(4), channel(6)};
}

Color ReadColorAttribute(const XmlNode& node, const std::string& attribute) {
    return ParseHexColor(node.GetString(attribute));
}

bool LoadSoundList(const XmlNode& node) {
    if (!node.IsValid()) return false;
    auto* services = graphic::GameServices::Current();
    if (!services) return true;
    for (XmlNode sound = node.GetChild("Sound"); sound.IsValid(); sound.Next())
        services->LoadEffectSound(sound.GetString("path"), sound.GetString("id"));
    return true;
}

std::vector<XmlNode> GetLeadingChildren(const XmlNode& parent, const std::string& name) {
    std::vector<XmlNode> children;
    TiXmlNode* child = parent.IsValid() ? parent.GetElement()->FirstChild() : nullptr;
    for (; child && child->ToElement(); child = child->NextSibling())
        if (child->ValueStr() == name) children.emplace_back(int(children.size()), name, parent.GetHandle());
    return children;
}

#include "framework/app/xml/XmlNode.h"

#include <cstdlib>
#include <cstring>

#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"

XmlNode::XmlNode(TiXmlElement& element) : name(element.ValueStr()), parent(element.Parent()), element(&element) {}

XmlNode::XmlNode(TiXmlNode* parent, const std::string& name)
    : name(name), parent(parent), element(parent ? parent->FirstChildElement(name) : nullptr) {}

void XmlNode::Next() {
    if (element) element = element->NextSiblingElement(name);
}

XmlNode XmlNode::GetChild(const std::string& name) const { return XmlNode(element, name); }

bool XmlNode::HasAttribute(const std::string& attribute) const { return element && element->Attribute(attribute); }

const char* XmlNode::GetString(const std::string& attribute) const {
    const std::string* text = element ? element->Attribute(attribute) : nullptr;
    return text ? text->c_str() : "";
}

const char* XmlNode::GetNumber(const std::string& attribute) const {
    const char* text = GetString(attribute);
    if (text[std::strspn(text, "+-.0123456789eE ")])
        TellProblem(*this, "\"" + attribute + "\" should be a number, and is \"" + text + "\"");
    return text;
}

int XmlNode::GetInt(const std::string& attribute) const { return std::atoi(GetNumber(attribute)); }
double XmlNode::GetDouble(const std::string& attribute) const { return ParseReal(GetNumber(attribute)); }

XmlNode XmlNode::AppendTo(TiXmlNode* parent, const std::string& name) {
    TiXmlNode* added = parent ? parent->InsertEndChild(TiXmlElement(name)) : nullptr;
    return added ? XmlNode(*added->ToElement()) : XmlNode();
}

XmlNode XmlNode::AddChild(const std::string& name) const { return AppendTo(element, name); }

void XmlNode::SetAttribute(const std::string& attribute, const std::string& text) const {
    if (element) element->SetAttribute(attribute, text);
}

void XmlNode::SetIntAttribute(const std::string& attribute, int value) const {
    SetAttribute(attribute, std::to_string(value));
}

void XmlNode::SetFloatAttribute(const std::string& attribute, float value) const {
    SetAttribute(attribute, StrFormat("%f", double(value)));
}

std::string XmlNode::GetPlace() const {
    const TiXmlNode* node = element ? element : parent;
    if (!node || !node->GetDocument()) return "<" + name + ">";
    const std::string& file = node->GetDocument()->ValueStr();
    return node->ToElement() ? file + ":" + std::to_string(node->Row()) : file;
}

#include "framework/app/xml/XmlNode.h"

#include <cstdlib>
#include <cstring>

#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"

TiXmlElement* XmlNode::GetElement() const { return parent.ChildElement(name, index).ToElement(); }

XmlNode XmlNode::GetChild(const std::string& name) const { return XmlNode(0, name, GetHandle()); }

bool XmlNode::HasAttribute(const std::string& attribute) const {
    TiXmlElement* element = GetElement();
    return element && element->Attribute(attribute);
}

const char* XmlNode::GetString(const std::string& attribute) const {
    TiXmlElement* element = GetElement();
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
    if (!parent || !parent->InsertEndChild(TiXmlElement(name))) return {};
    int index = -1;
    for (TiXmlElement* each = parent->FirstChildElement(name); each; each = each->NextSiblingElement(name)) ++index;
    return XmlNode(index, name, TiXmlHandle(parent));
}

XmlNode XmlNode::AddChild(const std::string& name) const { return AppendTo(GetElement(), name); }

void XmlNode::SetAttribute(const std::string& attribute, const std::string& text) const {
    if (TiXmlElement* element = GetElement()) element->SetAttribute(attribute, text);
}

void XmlNode::SetIntAttribute(const std::string& attribute, int value) const {
    SetAttribute(attribute, std::to_string(value));
}

void XmlNode::SetFloatAttribute(const std::string& attribute, float value) const {
    SetAttribute(attribute, StrFormat("%f", double(value)));
}

std::string XmlNode::GetPlace() const {
    const TiXmlNode* node = IsValid() ? GetElement() : parent.ToNode();
    if (!node || !node->GetDocument()) return "<" + name + ">";
    const std::string& file = node->GetDocument()->ValueStr();
    return node->ToElement() ? file + ":" + std::to_string(node->Row()) : file;
}

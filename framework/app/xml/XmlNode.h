#pragma once
#include <string>

#include <tinyxml.h>

// A cursor on one element of an XmlFile. It never dangles: what is absent reads as zero, false or "".
//   for (XmlNode level = file.GetChild("Level"); level.IsValid(); level.Next()) ...
class XmlNode {
public:
    XmlNode() = default;
    explicit XmlNode(TiXmlElement& element);
    XmlNode(TiXmlNode* parent, const std::string& name);  // the first one of that name

    bool IsValid() const { return element != nullptr; }
    void Next();  // to the next one of the same name
    XmlNode GetChild(const std::string& name) const;
    bool HasChild(const std::string& name) const { return GetChild(name).IsValid(); }

    bool HasAttribute(const std::string& attribute) const;
    const char* GetString(const std::string& attribute) const;  // never null
    const char* GetNumber(const std::string& attribute) const;  // its text; one that is not a number is reported
    int GetInt(const std::string& attribute) const;
    double GetDouble(const std::string& attribute) const;
    float GetFloat(const std::string& attribute) const { return float(GetDouble(attribute)); }
    bool GetBool(const std::string& attribute) const { return GetInt(attribute) != 0; }  // "true" reads false

    XmlNode AddChild(const std::string& name) const;
    void SetAttribute(const std::string& attribute, const std::string& text) const;
    void SetIntAttribute(const std::string& attribute, int value) const;
    void SetBoolAttribute(const std::string& attribute, bool value) const { SetIntAttribute(attribute, value); }
    void SetFloatAttribute(const std::string& attribute, float value) const;

    // Adds a last element; without a parent there is none, and the cursor is invalid.
    static XmlNode AppendTo(TiXmlNode* parent, const std::string& name);

    std::string GetPlace() const;  // "file:line"; that of its parent when it is absent
    TiXmlElement* GetElement() const { return element; }

private:
    std::string name;
    TiXmlNode* parent = nullptr;
    TiXmlElement* element = nullptr;
};

#pragma once
#include <string>

#include "framework/app/xml/XmlNode.h"

// One XML document: a data file, always read from the disk, or a new one to be written. It has no root: several
// elements may share the top level.
class XmlFile {
public:
    XmlFile();  // empty, for writing
    explicit XmlFile(const std::string& path);
    XmlFile(const XmlFile&) = delete;
    XmlFile& operator=(const XmlFile&) = delete;

    void Load(const std::string& path);  // a fault is printed; then everything reads as absent
    bool IsLoaded() const { return loaded; }
    XmlNode GetChild(const std::string& name);
    XmlNode GetFirstChild();  // whatever its name
    bool HasChild(const std::string& name) { return GetChild(name).IsValid(); }
    XmlNode AddChild(const std::string& name);
    bool SaveAs(const std::string& path);  // false when not everything reached the file

private:
    bool loaded = false;
    TiXmlDocument document;
    std::string path;
};

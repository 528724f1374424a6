#include "framework/app/xml/XmlFile.h"

#include <cstdio>

#include "framework/app/diagnosis/TellProblem.h"
#include "platform/files/Files.h"
#include "platform/system/Text.h"

// The parser calls itself for every element inside another and would run out of stack.
static bool NestsTooDeep(const std::string& content) {
    constexpr int DeepestNesting = 5000;
    int depth = 0;
    for (size_t start = content.find('<'); start != std::string::npos; start = content.find('<', start + 1)) {
        char kind = content[start + 1];
        if (kind == '/') --depth;
        if (kind == '/' || kind == '!' || kind == '?') continue;
        size_t end = content.find('>', start);
        if (end == std::string::npos) return false;
        if (content[end - 1] != '/' && ++depth > DeepestNesting) return true;
    }
    return false;
}

XmlFile::XmlFile() : loaded(true) { document.InsertEndChild(TiXmlDeclaration("0.1", "UTF8", "")); }

XmlFile::XmlFile(const std::string& path) { Load(path); }

void XmlFile::Load(const std::string& newPath) {
    path = newPath;
    document.Clear();
    document.ClearError();
    document.SetValue(path);
    std::string content;
    if (!platform::ReadWholeFile(path, content)) {
        document.SetError(TiXmlBase::TIXML_ERROR_OPENING_FILE, nullptr, nullptr, TIXML_ENCODING_UNKNOWN);
    } else if (content.empty()) {
        document.SetError(TiXmlBase::TIXML_ERROR_DOCUMENT_EMPTY, nullptr, nullptr, TIXML_ENCODING_UNKNOWN);
    } else if (NestsTooDeep(content)) {
        document.SetError(TiXmlBase::TIXML_ERROR_PARSING_ELEMENT, nullptr, nullptr, TIXML_ENCODING_UNKNOWN);
    } else {
        // The parser trusts the lengths that UTF-8 announces and would read past the end of broken text.
        TiXmlEncoding encoding = platform::IsUtf8(content) ? TIXML_ENCODING_UTF8 : TIXML_ENCODING_LEGACY;
        document.Parse(content.c_str(), nullptr, encoding);
    }
    loaded = !document.Error();
    if (loaded) return;
    std::printf("ERROR <%s>\n", document.ErrorDesc());
    TellProblem(path + ":" + std::to_string(document.ErrorRow()), document.ErrorDesc());
    document.Clear();
}

XmlNode XmlFile::GetChild(const std::string& name) { return XmlNode(0, name, TiXmlHandle(&document)); }
XmlNode XmlFile::GetFirstChild() {
    const TiXmlElement* first = document.FirstChildElement();
    return first ? GetChild(first->ValueStr()) : XmlNode();
}
XmlNode XmlFile::AddChild(const std::string& name) { return XmlNode::AppendTo(&document, name); }

bool XmlFile::SaveAs(const std::string& newPath) {
    path = newPath;
    TiXmlPrinter printer;
    document.Accept(&printer);
    return platform::WriteWholeFile(path, printer.Str());
}

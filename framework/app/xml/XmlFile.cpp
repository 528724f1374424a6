#include "framework/app/xml/XmlFile.h"

#include <cctype>
#include <cstdio>
#include <string_view>

#include "framework/app/diagnosis/TellProblem.h"
#include "platform/files/Files.h"
#include "platform/system/Text.h"

namespace {

constexpr size_t cNowhere = std::string::npos;

size_t FindEndOfElementTag(const std::string& content, size_t start) {
    size_t at = content.find_first_of(">\"'", start);
    while (at != cNowhere && content[at] != '>') {
        const size_t closingQuote = content.find(content[at], at + 1);
        at = closingQuote == cNowhere ? cNowhere : content.find_first_of(">\"'", closingQuote + 1);
    }
    return at;
}

// The parser calls itself for every element inside another and would run out of stack.
bool NestsTooDeep(const std::string& content) {
    constexpr int deepest = 5000;
    int depth = 0;
    for (size_t at = content.find('<'); at != cNowhere && depth <= deepest; at = content.find('<', at)) {
        const std::string_view tag = std::string_view(content).substr(at);
        const auto first = uint8_t(content[at + 1]);
        if (std::isalpha(first) || first == '_' || first >= 127) {
            at = FindEndOfElementTag(content, at);
            if (at != cNowhere && content[at - 1] != '/') ++depth;
        } else if (tag.starts_with("<!--")) {
            at = content.find("-->", at + 4);
        } else {
            if (first == '/' && depth > 0) --depth;
            at = content.find(tag.starts_with("<![CDATA[") ? "]]>" : ">", at);
        }
    }
    return depth > deepest;
}

// The parser keeps carriage returns, and it trusts the lengths that UTF-8 announces: it would read past the end of
// broken text.
std::string MakeFitToParse(const std::string& content) {
    std::string even;
    even.reserve(content.size());
    for (size_t i = 0; i < content.size(); ++i)
        if (content[i] != '\r') even += content[i];
        else if (content[i + 1] != '\n') even += '\n';
    return platform::IsUtf8(even) ? even : platform::WideToUtf8(platform::Utf8ToWide(even));
}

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
        document.Parse(MakeFitToParse(content).c_str(), nullptr, TIXML_ENCODING_UTF8);
    }
    loaded = !document.Error();
    if (loaded) return;
    std::printf("ERROR <%s>\n", document.ErrorDesc());
    if (!path.empty())
        TellProblem(platform::NativePath(path) + ":" + std::to_string(document.ErrorRow()), document.ErrorDesc());
    document.Clear();
}

XmlNode XmlFile::GetChild(const std::string& name) { return XmlNode(&document, name); }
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

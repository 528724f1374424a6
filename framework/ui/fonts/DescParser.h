#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/ui/fonts/DataElement.h"

namespace Lumo {

// Reads a descriptor file: commands that end in ";", each a word and its arguments. What a command does is up to the
// subclass; once it has given a value a name, later commands can use that name for it.
class DescParser {
public:
    virtual ~DescParser() = default;

    bool LoadFile(const std::string& path);
    bool ParseCommand(const std::wstring& text);  // without its ";"
    bool SplitElements(const std::wstring& text, ListDataElement& out);

    virtual bool ReportError(const std::string& message);  // always false, to be returned at once
    virtual const DataElement* FindDefine(const std::wstring& name) const;
    virtual bool HandleCommand(const ListDataElement& command) = 0;

    // Arguments of commands; false when the element has another shape.
    bool ElementToString(const DataElement& element, std::wstring& out) const;
    bool ElementToStringList(const DataElement& element, std::vector<std::wstring>& out);
    bool ElementToIntList(const DataElement& element, std::vector<int>& out);
    bool ElementToDoubleList(const DataElement& element, std::vector<double>& out);
    bool ElementToList(const DataElement& element, ListDataElement& out);
    bool CopyListResolved(const ListDataElement& source, ListDataElement& out);
    static std::wstring ElementToText(const DataElement& element);
    static bool IsImmediate(const std::wstring& text);
    static std::wstring Unquote(const std::wstring& text);

    std::string error;  // the last message
    int lineNumber = 0;
    std::wstring commandText;

protected:
    std::map<std::wstring, std::unique_ptr<DataElement>> defines;        // by upper-case name
    std::unique_ptr<DataElement> CopyDefined(const DataElement& value);  // null, and reported, when it is too large

private:
    bool SplitList(const std::wstring& text, ListDataElement& out, size_t& position, int depth);
    bool ReportUnknown(const std::wstring& name);

    int copiedValues = 0;  // over the whole file
};

}

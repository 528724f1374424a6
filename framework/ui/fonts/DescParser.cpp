#include "framework/ui/fonts/DescParser.h"

#include "framework/app/basics/Helpers.h"
#include "framework/app/basics/TextUtils.h"
#include "framework/app/files/Pak.h"
#include "platform/system/Text.h"

namespace Lumo {

namespace {

constexpr int cDeepestList = 64;
constexpr int cMostValues = 200000;  // names that stand for lists of names could grow without end

// Two bytes a character, the low one first; a lone last byte is dropped.
std::wstring PairsToWide(const std::string& bytes) {
    std::wstring text;
    for (size_t i = 0; i + 1 < bytes.size(); i += 2) text += wchar_t(uint8_t(bytes[i]) | uint8_t(bytes[i + 1]) << 8);
    return text;
}

std::wstring DecodeFile(const std::string& bytes) {
    if (bytes.compare(0, 2, "\xFF\xFE") == 0) return PairsToWide(bytes.substr(2));
    if (bytes.compare(0, 3, "\xEF\xBB\xBF") == 0) return Utf8ToWide(bytes.substr(3));
    return platform::CodePageToWide(bytes);
}

// Quotes as both readers see them: one kind inside the other is ordinary text.
struct Quotes {
    wchar_t open = 0;

    bool Take(wchar_t character) {  // true for a character that opens or closes a quoted text
        if ((character != L'\'' && character != L'"') || (open && open != character)) return false;
        open = open ? 0 : character;
        return true;
    }
};

// Cuts a file's text into commands.
class CommandReader {
public:
    explicit CommandReader(std::wstring text) : text(std::move(text)) {}

    // False at the end of the file. `line` is where the command begins.
    bool Next(std::wstring& command, int& line) {
        command.clear();
        quotes = {};
        atLineStart = true;
        escaped = inComment = false;
        while (position < text.size()) {
            wchar_t character = text[position++];
            if (character == L'\r') continue;
            if (character == L'\n') ++currentLine;
            if (Skip(character)) continue;
            if (character == L';' && !quotes.open) return true;
            if (command.empty()) line = currentLine;
            Keep(character, command);
        }
        return !command.empty();
    }

private:
    bool Skip(wchar_t character) {
        if (character == L'\n') {
            bool drop = inComment || atLineStart;
            inComment = false;
            atLineStart = true;
            return drop;
        }
        if (inComment) return true;
        if (!atLineStart) return false;
        if (character == L' ' || character == L'\t') return true;
        atLineStart = false;
        return inComment = character == L'#';
    }

    void Keep(wchar_t character, std::wstring& command) {
        command += character;
        if (escaped) escaped = false;
        else if (character == L'\\' && quotes.open) escaped = true;
        else quotes.Take(character);
    }

    std::wstring text;
    size_t position = 0;
    int currentLine = 1;
    Quotes quotes;
    bool atLineStart = true;
    bool escaped = false;
    bool inComment = false;
};

template <class Number> bool ToNumbers(const std::vector<std::wstring>& texts, std::vector<Number>& out,
                                       bool (*convert)(const std::wstring&, Number&)) {
    out.clear();
    for (const std::wstring& text : texts)
        if (!convert(text, out.emplace_back())) return false;
    return true;
}

const std::wstring& TextOf(const DataElement& element) { return static_cast<const SingleDataElement&>(element).text; }
const ListDataElement& ListOf(const DataElement& element) { return static_cast<const ListDataElement&>(element); }

// How many single values it holds; a list that is nested too deeply counts as too many.
int CountValues(const DataElement& element, int depth = 0) {
    if (!element.isList) return 1;
    if (depth == cDeepestList) return cMostValues;
    int count = 1;
    for (const auto& item : ListOf(element).elements) count += CountValues(*item, depth + 1);
    return count;
}

}

bool DescParser::LoadFile(const std::string& path) {
    copiedValues = 0;
    error.clear();
    std::string bytes;
    if (!PakReadAll(path, bytes) || bytes.size() < 3) return false;
    CommandReader reader(DecodeFile(bytes));
    bool good = true;
    while (good && reader.Next(commandText, lineNumber)) good = commandText.empty() || ParseCommand(commandText);
    commandText.clear();
    lineNumber = 0;
    return good;
}

bool DescParser::ParseCommand(const std::wstring& text) {
    ListDataElement command;
    if (!SplitElements(text, command)) return false;
    if (command.elements.empty()) return true;
    if (command.elements[0]->isList) return ReportError("Missing Command");
    return HandleCommand(command);
}

bool DescParser::SplitElements(const std::wstring& text, ListDataElement& out) {
    size_t position = 0;
    return SplitList(text, out, position, 0);
}

bool DescParser::SplitList(const std::wstring& text, ListDataElement& out, size_t& position, int depth) {
    Quotes quotes;
    SingleDataElement* open = nullptr;
    auto append = [&](wchar_t character) {
        if (!open) {
            auto single = std::make_unique<SingleDataElement>();
            open = single.get();
            out.elements.push_back(std::move(single));
        }
        open->text += character;
    };
    while (position < text.size()) {
        wchar_t character = text[position++];
        if (character == L'\\') {
            if (position < text.size()) append(text[position++]);
        } else if (quotes.Take(character) || quotes.open) {
            append(character);
        } else if (character == L')') {
            return depth > 0 || ReportError("Unexpected List End");
        } else if (character == L'(') {
            if (open || depth == cDeepestList) return ReportError("Unexpected List Start");
            auto list = std::make_unique<ListDataElement>();
            ListDataElement& inside = *list;
            out.elements.push_back(std::move(list));
            if (!SplitList(text, inside, position, depth + 1)) return false;
        } else if (character == L' ' || character == L'\t' || character == L'\n' || character == L',') {
            open = nullptr;
        } else {
            append(character);
        }
    }
    if (quotes.open)
        return ReportError(quotes.open == L'"' ? "Unterminated Double Quotes" : "Unterminated Single Quotes");
    return depth == 0 || ReportError("Unterminated List");
}

bool DescParser::ReportError(const std::string& message) {
    error = message;
    return false;
}

bool DescParser::ReportUnknown(const std::wstring& name) {
    return ReportError("Unable to Dereference \"" + WideToUtf8(name) + "\"");
}

const DataElement* DescParser::FindDefine(const std::wstring& name) const {
    auto found = defines.find(Upper(name));
    return found == defines.end() ? nullptr : found->second.get();
}

bool DescParser::ElementToString(const DataElement& element, std::wstring& out) const {
    out.clear();
    if (element.isList) return false;
    const DataElement* value = FindDefine(TextOf(element));
    if (!value) value = &element;
    if (value->isList) return false;
    out = Unquote(TextOf(*value));
    return true;
}

bool DescParser::ElementToStringList(const DataElement& element, std::vector<std::wstring>& out) {
    out.clear();
    ListDataElement resolved;
    const ListDataElement* list = &resolved;
    if (element.isList) {
        if (!CopyListResolved(ListOf(element), resolved)) return false;
    } else {
        const DataElement* value = FindDefine(TextOf(element));
        if (!value) return ReportUnknown(TextOf(element));
        if (!value->isList) return false;
        list = &ListOf(*value);
    }
    for (const auto& item : list->elements) {
        if (item->isList) {
            out.clear();
            return false;
        }
        out.push_back(TextOf(*item));
    }
    return true;
}

bool DescParser::ElementToIntList(const DataElement& element, std::vector<int>& out) {
    std::vector<std::wstring> texts;
    return ElementToStringList(element, texts) && ToNumbers<int>(texts, out, StringToInt);
}

bool DescParser::ElementToDoubleList(const DataElement& element, std::vector<double>& out) {
    std::vector<std::wstring> texts;
    return ElementToStringList(element, texts) && ToNumbers<double>(texts, out, StringToDouble);
}

bool DescParser::ElementToList(const DataElement& element, ListDataElement& out) {
    if (element.isList) return CopyListResolved(ListOf(element), out);
    const DataElement* value = FindDefine(TextOf(element));
    if (!value || !value->isList) return false;
    out.elements.clear();
    for (const auto& item : ListOf(*value).elements) out.elements.push_back(item->Duplicate());
    return true;
}

bool DescParser::CopyListResolved(const ListDataElement& source, ListDataElement& out) {
    for (const auto& element : source.elements) {
        if (element->isList) {
            auto list = std::make_unique<ListDataElement>();
            if (!CopyListResolved(ListOf(*element), *list)) return false;
            out.elements.push_back(std::move(list));
            continue;
        }
        const std::wstring& text = TextOf(*element);
        if (text.empty()) continue;
        if (IsImmediate(text)) {
            out.elements.push_back(std::make_unique<SingleDataElement>(Unquote(text)));
        } else if (const DataElement* value = FindDefine(text)) {
            std::unique_ptr<DataElement> copy = CopyDefined(*value);
            if (!copy) return false;
            out.elements.push_back(std::move(copy));
        } else {
            return ReportUnknown(text);
        }
    }
    return true;
}

std::unique_ptr<DataElement> DescParser::CopyDefined(const DataElement& value) {
    copiedValues += CountValues(value);
    if (copiedValues < cMostValues) return value.Duplicate();
    ReportError("List Too Long");
    return nullptr;
}

std::wstring DescParser::ElementToText(const DataElement& element) {
    if (!element.isList) return TextOf(element);
    std::wstring text;
    for (const auto& item : ListOf(element).elements) text += (text.empty() ? L"" : L", ") + ElementToText(*item);
    return L"(" + text + L")";
}

bool DescParser::IsImmediate(const std::wstring& text) {
    return !text.empty() && std::wstring(L"0123456789-+'\"").find(text[0]) != std::wstring::npos;
}

// In a run of quotes the first one goes, so a doubled quote inside the value stands for one.
std::wstring DescParser::Unquote(const std::wstring& text) {
    if (text.empty() || (text[0] != L'\'' && text[0] != L'"')) return text;
    std::wstring result;
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] != text[0] || (i > 0 && text[i - 1] == text[0])) result += text[i];
    return result;
}

}

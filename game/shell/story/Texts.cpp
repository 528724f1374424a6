#include "game/shell/story/Texts.h"

#include <sstream>

#include "framework/app/basics/TextUtils.h"
#include "framework/app/diagnosis/TellProblem.h"
#include "platform/files/Files.h"

namespace story {

static std::wstring Trim(const std::wstring& text) {
    const wchar_t* blanks = L" \t\r\n\xFEFF";
    const size_t start = text.find_first_not_of(blanks);
    return start == std::wstring::npos ? L"" : text.substr(start, text.find_last_not_of(blanks) + 1 - start);
}

Texts& Texts::Instance() {
    static Texts texts;
    return texts;
}

void Texts::Load(const std::string& path) {
    std::string content;
    if (path.empty()) return;
    if (!platform::ReadWholeFile(path, content) || content.empty())
        return TellProblem(path, "the story cannot be loaded");
    if (const char* mark = "\xEF\xBB\xBF"; content.starts_with(mark)) content.erase(0, 3);  // it would hide a comment
    std::istringstream lines(content);
    Dialog* dialog = nullptr;
    int row = 0;
    for (std::string bytes; std::getline(lines, bytes);) {
        ++row;
        if (bytes.starts_with('#')) continue;
        const std::wstring line = Trim(Utf8ToWide(bytes));
        if (line.empty()) {
            dialog = nullptr;
        } else if (dialog) {
            if (line.find(L':') == std::wstring::npos)
                TellProblem(path + ":" + std::to_string(row), "what is said follows its speaker and a colon");
            dialog->push_back(DialogLine::Parse(line));
        } else {
            dialog = &dialogs[line];
            dialog->clear();  // a later dialog of the same name replaces it
        }
    }
}

const Texts::Dialog* Texts::FindDialog(const std::string& name) const {
    const auto found = dialogs.find(Trim(Utf8ToWide(name)));
    return found == dialogs.end() ? nullptr : &found->second;
}

}

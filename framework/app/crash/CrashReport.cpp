#include "framework/app/crash/CrashReport.h"

#include <sstream>

namespace {

constexpr std::string CrashReport::*cTexts[] = {
    &CrashReport::errorTitle,  &CrashReport::errorText,      &CrashReport::clipboardText, &CrashReport::server,
    &CrashReport::productName, &CrashReport::productVersion, &CrashReport::attachmentPath};

}

std::string CrashReport::Pack() const {
    std::string packed;
    const auto add = [&](const std::string& text) { packed.append(text.c_str()) += '\0'; };
    for (const auto text : cTexts) add(this->*text);
    for (const auto& [name, value] : fields) {
        add(name);
        add(value);
    }
    return packed;
}

CrashReport CrashReport::Unpack(const std::string& packed) {
    std::istringstream texts(packed);
    CrashReport report;
    for (const auto text : cTexts) std::getline(texts, report.*text, '\0');
    for (std::string name; std::getline(texts, name, '\0');) std::getline(texts, report.fields[name], '\0');
    return report;
}

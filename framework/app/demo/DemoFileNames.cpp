#include "framework/app/demo/DemoFileNames.h"

#include "framework/app/basics/Helpers.h"
#include "framework/app/files/NumberedFiles.h"
#include "platform/files/Files.h"

namespace Lumo {

std::string InDataFolder(const std::string& name) {
    const bool isAbsolute = name.size() >= 2 && (name[0] == '/' || name[1] == ':' || name[2] == '\\');
    return isAbsolute ? name : GetAppDataFolder() + name;
}

std::string NumberedDemoFile(const std::string& prefix, int64_t number) {
    return InDataFolder(prefix) + std::to_string(number) + ".dmo";
}

int GetLastDemoFileNum(const std::string& prefix, int keep, bool deleteOldest) {
    const std::set<int> numbers = FindFileNumbers(InDataFolder(prefix), ".dmo");
    if (numbers.empty()) return 0;
    if (deleteOldest && int(numbers.size()) >= keep) platform::DeleteFile(NumberedDemoFile(prefix, *numbers.begin()));
    return *numbers.rbegin();
}

}

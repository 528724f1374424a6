#include "framework/app/files/NumberedFiles.h"

#include <charconv>
#include <climits>

#include "platform/files/Files.h"

std::set<int> FindFileNumbers(const std::string& stem, const std::string& suffix) {
    const size_t digitsStart = stem.size() - (stem.find_last_of("/\\") + 1);
    std::set<int> numbers;
    for (const platform::FolderEntry& entry : platform::ListFolder(stem + "*" + suffix)) {
        if (entry.name.size() <= digitsStart) continue;
        int number = 0;
        const auto read =
            std::from_chars(entry.name.data() + digitsStart, entry.name.data() + entry.name.size(), number);
        if (read.ec == std::errc() && number < INT_MAX) numbers.insert(number);  // there must be a next one
    }
    return numbers;
}

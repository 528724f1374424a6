#include "framework/app/files/PakWriter.h"

#include <climits>
#include <cstdint>

#include "framework/app/basics/Helpers.h"
#include "framework/app/files/PakFormat.h"
#include "framework/app/files/PakInterface.h"

namespace {

void AppendNumber(std::string& to, uint64_t value, int bytes) {
    for (int i = 0; i < bytes; ++i) to += char(value >> (8 * i));
}

}

bool WritePak(const std::string& pack, const std::string& folder, const std::vector<std::string>& files) {
    std::string directory, data;
    AppendNumber(directory, pak::Magic, 4);
    AppendNumber(directory, pak::Version, 4);
    for (const std::string& file : files) {
        std::string path = AddTrailingSlash(folder) + file, name = NormalizePakName(file), content;
        if (name.starts_with(".\\")) name.erase(0, 2);
        if (name.size() > 255 || !platform::ReadWholeFile(path, content) || content.size() > INT_MAX) return false;
        AppendNumber(directory, 0, 1);
        AppendNumber(directory, name.size(), 1);
        directory += name;
        AppendNumber(directory, content.size(), 4);
        AppendNumber(directory, uint64_t(platform::LastWriteTime(path)), 8);
        data += content;
    }
    AppendNumber(directory, pak::EndOfDirectory, 1);
    directory += data;
    for (char& byte : directory) byte ^= char(pak::Scramble);
    return platform::WriteWholeFile(pack, directory);
}

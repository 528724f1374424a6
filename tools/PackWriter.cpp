// Packs all files of a folder: PackWriter main.pak FOLDER
#include <cstdio>
#include <filesystem>

#include "framework/app/basics/Helpers.h"
#include "framework/app/files/PakWriter.h"
#include "platform/files/Files.h"

static void CollectFiles(const std::string& folder, const std::string& below, std::vector<std::string>& files) {
    for (const platform::FolderEntry& entry : platform::ListFolder(AddTrailingSlash(folder) + below + "*")) {
        if (entry.name.starts_with(".")) continue;
        if (entry.isFolder) CollectFiles(folder, below + entry.name + "/", files);
        else files.push_back(below + entry.name);
    }
}

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "Usage: %s PACK FOLDER\n", arguments[0]);
        return 2;
    }
    std::vector<std::string> files;
    CollectFiles(arguments[2], "", files);
    std::erase_if(files, [&](const std::string& file) {  // the last run's pack may be in the folder
        std::error_code absent;
        return std::filesystem::equivalent(std::filesystem::path(arguments[2]) / file, arguments[1], absent);
    });
    if (files.empty() || !WritePak(arguments[1], arguments[2], files)) {
        std::fprintf(stderr, "Cannot pack \"%s\" into \"%s\".\n", arguments[2], arguments[1]);
        return 1;
    }
    std::printf("%zu files in %s\n", files.size(), arguments[1]);
    return 0;
}

#pragma once
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

// A folder of its own for a test, and the working directory while the test runs.
class TempFolder {
public:
    TempFolder() : before(std::filesystem::current_path()) {
        std::string name = (std::filesystem::temp_directory_path() / "orvessa-XXXXXX").string();
        path = mkdtemp(name.data());
        std::filesystem::current_path(path);
    }
    ~TempFolder() {
        std::filesystem::current_path(before);
        std::filesystem::remove_all(path);
    }
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;

    void Write(const std::string& name, const std::string& content) const {
        std::filesystem::create_directories((path / name).parent_path());
        std::ofstream(path / name, std::ios::binary) << content;
    }
    std::string Read(const std::string& name) const {
        std::ifstream file(path / name, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

    std::filesystem::path path;

private:
    std::filesystem::path before;
};

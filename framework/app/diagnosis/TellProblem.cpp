#include "framework/app/diagnosis/TellProblem.h"

#include <cstdio>
#include <mutex>
#include <set>

#include "framework/app/basics/Helpers.h"
#include "framework/app/xml/XmlNode.h"

void TellProblem(const std::string& file, const std::string& problem) {
    static std::mutex lock;
    static std::set<std::string> told;
    const std::string line = file + ": " + problem;
    std::lock_guard guard(lock);
    if (told.insert(GetCurrentDir() + line).second) std::fprintf(stderr, "%s\n", line.c_str());
}

void TellProblem(const XmlNode& where, const std::string& problem) { TellProblem(where.GetPlace(), problem); }

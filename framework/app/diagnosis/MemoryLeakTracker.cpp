#include "framework/app/diagnosis/MemoryLeakTracker.h"

#include <ctime>

#include "framework/app/basics/Helpers.h"
#include "platform/files/Files.h"
#include "platform/system/Time.h"

MemoryLeakTracker gMemoryLeakTracker;

MemoryLeakTracker::~MemoryLeakTracker() {
    if (reportAtExit) DumpLeaks();
}

void MemoryLeakTracker::Add(const void* block, const std::string& file, int line, int size) {
    std::lock_guard guard(lock);
    records[block] = {file, line, size};
}

void MemoryLeakTracker::Remove(const void* block) {
    std::lock_guard guard(lock);
    records.erase(block);
}

void MemoryLeakTracker::DumpLeaks() {
    std::lock_guard guard(lock);
    std::tm now = platform::LocalTime();
    char date[64];
    std::strftime(date, sizeof date, "%a %b %e %H:%M:%S %Y\n", &now);
    std::string report = StrFormat("Memory Leak Report for %s\n", date);
    long long total = 0;
    for (const auto& [block, record] : records) {
        report += StrFormat("%s(%d) : Leak %d byte%s\n", record.file.c_str(), record.line, record.size,
                            record.size > 1 ? "s" : "");
        total += record.size;
    }
    report += std::string(59, '-') + "\n";
    report += StrFormat("Total Unfreed: %lld bytes (%lldKB)\n\n", total, total / 1024);
    if (platform::WriteWholeFile("mem_leaks.txt", report)) OutputDebugF("\n%s", report.c_str());
}

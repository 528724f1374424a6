#pragma once
#include <map>
#include <string>

#include "framework/app/basics/CritSectLock.h"

// Blocks of memory that somebody registered and has not given back.
class MemoryLeakTracker {
public:
    ~MemoryLeakTracker();

    void Add(const void* block, const std::string& file, int line, int size);
    void Remove(const void* block);
    void DumpLeaks();  // writes "mem_leaks.txt"

    bool reportAtExit = false;

private:
    struct Record {
        std::string file;
        int line;
        int size;
    };
    CritSectLock lock;
    std::map<const void*, Record> records;
};

extern MemoryLeakTracker gMemoryLeakTracker;  // outlives the application

#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "framework/app/basics/Buffer.h"

namespace Lumo {

// A recorded run as it is stored on the disk.
struct DemoFile {
    struct Marker {
        std::string name;
        int update = 0;
    };

    bool Read(const std::string& path, const std::string& expectedProductVersion, std::string& error);
    bool Write(const std::string& path) const;

    uint32_t randSeed = 0;
    std::string productVersion;
    std::vector<Marker> demoMarkers;
    int demoEndUpdate = 0;
    Buffer demoBuffer;  // the commands
};

// False when fewer bytes are left.
bool ReadBlock(Buffer& source, int length, Buffer& block);

}

#include "framework/app/demo/DemoFile.h"

#include <algorithm>

#include "platform/files/Files.h"

namespace Lumo {
namespace {

constexpr int32_t cMagic = 0x42BEEF78;
constexpr int32_t cFormatWithMarkers = 2;
constexpr int cLongestProductVersion = 255;

std::string BytesOf(const Buffer& buffer) { return {buffer.GetDataPtr(), buffer.GetDataPtr() + buffer.GetDataLen()}; }

bool ReadMarkers(Buffer& file, std::vector<DemoFile::Marker>& markers) {
    Buffer block;
    if (!ReadBlock(file, file.ReadLong(), block)) return false;
    const int count = block.ReadLong();
    while (int(markers.size()) < count && !block.AtEnd()) {
        DemoFile::Marker& marker = markers.emplace_back(DemoFile::Marker{block.ReadString()});
        if (block.BitsLeft() < 32) return false;
        marker.update = block.ReadLong();
    }
    return int(markers.size()) == count;
}

}

bool ReadBlock(Buffer& source, int length, Buffer& block) {
    if (length < 0 || length > source.BitsLeft() / 8) return false;
    block.Clear();
    for (int i = 0; i < length; ++i) block.WriteByte(source.ReadByte());
    return true;
}

bool DemoFile::Read(const std::string& path, const std::string& expectedProductVersion, std::string& error) {
    const auto fail = [&](const std::string& why = "Invalid demo file.") {
        error = why;
        return false;
    };
    *this = {};
    if (!platform::FileExists(path)) return fail("Demo file not found: " + path);
    const platform::MappedFile mapped(path);
    if (mapped.Size() > size_t(Buffer::MaxBytes) - 1) return fail();
    Buffer file, version;
    file.SetData(mapped.Data(), int(mapped.Size()));

    if (file.ReadLong() != cMagic) return fail();
    const auto format = uint32_t(file.ReadLong());
    randSeed = uint32_t(file.ReadLong());
    if (file.AtEnd() || !ReadBlock(file, std::min<int>(uint16_t(file.ReadShort()), cLongestProductVersion), version))
        return fail();
    productVersion = BytesOf(version);
    if (productVersion != expectedProductVersion)
        return fail("This demo file appears to be for '" + productVersion + "'");
    if (format >= cFormatWithMarkers && !ReadMarkers(file, demoMarkers)) return fail();
    demoEndUpdate = file.ReadLong();
    if (demoEndUpdate < 0 || file.AtEnd()) return fail();
    return ReadBlock(file, file.BitsLeft() / 8, demoBuffer);
}

bool DemoFile::Write(const std::string& path) const {
    Buffer markers, head;
    markers.WriteLong(int32_t(demoMarkers.size()));
    for (const Marker& marker : demoMarkers) {
        markers.WriteString(marker.name);
        markers.WriteLong(marker.update);
    }
    head.WriteLong(cMagic);
    head.WriteLong(cFormatWithMarkers);
    head.WriteLong(int32_t(randSeed));
    head.WriteString(productVersion);
    head.WriteLong(markers.GetDataLen());
    head.WriteBytes(markers.GetDataPtr(), markers.GetDataLen());
    head.WriteLong(demoEndUpdate);
    return platform::WriteWholeFile(path, BytesOf(head) + BytesOf(demoBuffer));
}

}

#include "audio/effects/SoundFiles.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include <tremor/ivorbisfile.h>

#include "audio/music/FMOD_INSTANCE.h"
#include "framework/app/basics/Helpers.h"
#include "framework/app/files/Pak.h"
#include "platform/files/Files.h"

namespace Lumo {

using platform::SoundBuffer;
using platform::SoundBufferPointer;
using platform::SoundDevice;
using platform::SoundFormat;

namespace {
constexpr uint8_t cCacheKey = 0x5C;  // cached files state their own key; new ones get this one
constexpr int64_t cMaxBytes = int64_t(1) << 31;
constexpr size_t cMaxSourceName = 255;

struct ClosePak {
    void operator()(PakFile* file) const { PakClose(file); }
};

// A file that is read piece by piece; every size found in it is checked against what is left.
class SoundFile {
public:
    explicit SoundFile(const std::string& path) : file(PakOpen(path)) {
        if (!file) return;
        PakSeek(file.get(), 0, SEEK_END);
        size = PakTell(file.get());
        PakSeek(file.get(), 0, SEEK_SET);
    }

    explicit operator bool() const { return file != nullptr; }
    PakFile* Get() const { return file.get(); }

    int64_t Position() const { return PakTell(file.get()); }
    int64_t Left() const { return size - Position(); }
    bool SeekTo(int64_t position) { return position <= size && PakSeek(file.get(), long(position), SEEK_SET) == 0; }

    bool Read(void* target, size_t bytes) { return PakRead(target, 1, bytes, file.get()) == bytes; }

    bool ReadId(const char* id) {
        char found[4];
        return Read(found, 4) && std::memcmp(found, id, 4) == 0;
    }

    template <class Number> bool ReadNumber(Number& number) {  // lowest byte first
        uint8_t bytes[sizeof number];
        if (!Read(bytes, sizeof bytes)) return false;
        number = 0;
        for (size_t i = 0; i < sizeof bytes; ++i) number = Number(number | Number(bytes[i]) << (8 * i));
        return true;
    }

    bool ReadBigEndian(uint32_t& number) {
        const bool isRead = ReadNumber(number);
        number = __builtin_bswap32(number);
        return isRead;
    }

private:
    std::unique_ptr<PakFile, ClosePak> file;
    int64_t size = 0;
};

// A new buffer and the place of its samples; null when the device refuses it.
struct NewBuffer {
    NewBuffer(SoundDevice& device, const SoundFormat& format, int64_t length) {
        size_t size = 0;
        if (length <= 0 || length > cMaxBytes ||
            platform::Failed(device.CreateSoundBuffer(format, size_t(length), buffer)) ||
            platform::Failed(buffer->Lock(bytes, size)))
            buffer = nullptr;
    }

    SoundBufferPointer Finish(bool isComplete) {
        return !platform::Failed(buffer->Unlock()) && isComplete ? std::move(buffer) : nullptr;
    }

    SoundBufferPointer buffer;
    uint8_t* bytes = nullptr;
};

bool ReadFormat(SoundFile& file, SoundFormat& format) {
    uint16_t tag, channels, blockAlign, bits;
    uint32_t rate, bytesPerSecond;
    if (!file.ReadNumber(tag) || !file.ReadNumber(channels) || !file.ReadNumber(rate) ||
        !file.ReadNumber(bytesPerSecond) || !file.ReadNumber(blockAlign) || !file.ReadNumber(bits) || tag != 1)
        return false;
    format = {channels, int(std::min<uint32_t>(rate, INT32_MAX)), bits};
    return true;
}

// The "dep " chunk: the file that this one was decoded from must not have changed since.
bool IsSourceUnchanged(SoundFile& file) {
    uint16_t length;
    uint64_t time;
    if (!file.ReadNumber(length)) return false;
    std::string source(std::min<size_t>(length, cMaxSourceName), '\0');
    return file.Read(source.data(), source.size()) && file.ReadNumber(time) &&
           time == uint64_t(PakLastWriteTime(source));
}

SoundBufferPointer ReadData(SoundDevice& device, SoundFile& file, const SoundFormat& format, uint32_t length,
                            uint8_t key) {
    NewBuffer samples(device, format, length);
    if (!samples.buffer) return nullptr;
    const bool isComplete = file.Read(samples.bytes, length);
    if (key) std::for_each(samples.bytes, samples.bytes + length, [key](uint8_t& byte) { byte ^= key; });
    return samples.Finish(isComplete);
}
}

SoundBufferPointer ReadWaveFile(SoundDevice& device, const std::string& path) {
    SoundFile file(path);
    uint32_t length;
    if (!file || !file.ReadId("RIFF") || !file.ReadNumber(length) || !file.ReadId("WAVE")) return nullptr;
    SoundFormat format{1, 22050, 16};
    uint8_t key = 0;
    char id[4];
    while (file.Read(id, 4) && file.ReadNumber(length) && length <= file.Left()) {
        const int64_t next = file.Position() + length;
        const auto is = [&](const char* name) { return std::memcmp(id, name, 4) == 0; };
        if (is("data")) return ReadData(device, file, format, length, key);
        if ((is("fmt ") && !ReadFormat(file, format)) || (is("dep ") && !IsSourceUnchanged(file)) ||
            (is("xor ") && !file.ReadNumber(key)) || !file.SeekTo(next))
            return nullptr;
    }
    return nullptr;
}

namespace {
// The length stated in an OGG file may be wrong, so memory grows only with what is really decoded.
std::vector<uint8_t> DecodeAll(OggVorbis_File& stream, int64_t length) {
    constexpr size_t cStep = 1 << 16;
    std::vector<uint8_t> samples;
    size_t filled = 0;
    while (int64_t(filled) < length) {
        samples.resize(std::min(size_t(length), filled + cStep));
        int link;
        const long bytes =
            ov_read(&stream, reinterpret_cast<char*>(samples.data() + filled), int(samples.size() - filled), &link);
        if (bytes <= 0) return {};
        filled += size_t(bytes);
    }
    return samples;
}
}

SoundBufferPointer DecodeOggFile(SoundDevice& device, const std::string& path) {
    SoundFile file(path);
    if (!file) return nullptr;
    const ov_callbacks callbacks{[](void* target, size_t size, size_t count, void* file) {
                                     return PakRead(target, size, count, static_cast<PakFile*>(file));
                                 },
                                 [](void* file, ogg_int64_t offset, int origin) {
                                     return PakSeek(static_cast<PakFile*>(file), long(offset), origin);
                                 },
                                 nullptr, [](void* file) { return PakTell(static_cast<PakFile*>(file)); }};
    OggVorbis_File stream;
    if (ov_open_callbacks(file.Get(), &stream, nullptr, 0, callbacks) != 0) return nullptr;
    const std::unique_ptr<OggVorbis_File, int (*)(OggVorbis_File*)> guard(&stream, ov_clear);
    const vorbis_info* info = ov_info(&stream, -1);
    const int64_t length = ov_pcm_total(&stream, -1) * info->channels * 2;
    if (length <= 0 || length > cMaxBytes) return nullptr;
    const auto decoded = DecodeAll(stream, length);
    NewBuffer samples(device, {info->channels, int(info->rate), 16}, int64_t(decoded.size()));
    if (!samples.buffer) return nullptr;
    std::copy(decoded.begin(), decoded.end(), samples.bytes);
    return samples.Finish(true);
}

namespace {
constexpr uint32_t cMuLaw = 1, cLinear8 = 2;

// Eight segments, the loudest one (the lowest codes) 128 times as steep as the quietest.
int16_t MuLawSample(uint8_t code) {
    static constexpr int cOffsets[8] = {40672, 22368, 12192, 6592, 3536, 1880, 988, 510};
    const int magnitude = code | 0x80;
    const int segment = (magnitude >> 4) - 8;
    const int level = 4 * (cOffsets[segment] - (256 >> segment) * magnitude);
    return int16_t(code & 0x80 ? level : -level);
}
}

SoundBufferPointer ReadAuFile(SoundDevice& device, const std::string& path) {
    SoundFile file(path);
    uint32_t offset, size, encoding, rate, channels;
    if (!file || !file.ReadId(".snd") || !file.ReadBigEndian(offset) || !file.ReadBigEndian(size) ||
        !file.ReadBigEndian(encoding) || !file.ReadBigEndian(rate) || !file.ReadBigEndian(channels) ||
        (encoding != cMuLaw && encoding != cLinear8) || !file.SeekTo(offset) || size > file.Left())
        return nullptr;
    const int sampleSize = encoding == cMuLaw ? 2 : 1;
    const SoundFormat format{int(std::min(channels, 3u)), int(std::min<uint32_t>(rate, INT32_MAX)), 8 * sampleSize};
    NewBuffer samples(device, format, int64_t(size) * sampleSize);
    if (!samples.buffer) return nullptr;
    std::vector<uint8_t> codes(size);
    const bool isComplete = file.Read(codes.data(), size);
    if (encoding == cMuLaw)
        std::transform(codes.begin(), codes.end(), reinterpret_cast<int16_t*>(samples.bytes), MuLawSample);
    else  // signed in the file, unsigned in the buffer
        std::transform(codes.begin(), codes.end(), samples.bytes, [](uint8_t code) { return uint8_t(code ^ 0x80); });
    return samples.Finish(isComplete);
}

namespace {
// The lowest byte first.
std::string Number(uint64_t value, int size) {
    std::string bytes;
    for (; size > 0; --size, value >>= 8) bytes += char(value & 0xFF);
    return bytes;
}

std::string Chunk(const char* id, const std::string& data) { return id + Number(data.size(), 4) + data; }

void WriteCachedWave(const std::string& path, SoundBuffer& buffer, const std::string& source) {
    uint8_t* bytes;
    size_t length;
    if (path.empty() || platform::Failed(buffer.Lock(bytes, length))) return;
    std::string samples(reinterpret_cast<char*>(bytes), length);
    for (char& byte : samples) byte = char(byte ^ cCacheKey);
    const std::string origin = Number(source.size(), 2) + source + Number(uint64_t(PakLastWriteTime(source)), 8);
    const std::string text =
        MakeWaveFile(buffer.Format(), samples, Chunk("dep ", origin) + Chunk("xor ", Number(cCacheKey, 1)));
    buffer.Unlock();

    std::FILE* file = platform::OpenFile(path, "wb");
    if (!file) return;
    const bool isWritten = std::fwrite(text.data(), 1, text.size(), file) == text.size();
    // A partial file would only use up the last of the disk, which the players' progress needs.
    if (std::fclose(file) != 0 || !isWritten) platform::DeleteFile(path);
}
}

std::string MakeWaveFile(const SoundFormat& format, const std::string& samples, const std::string& moreChunks) {
    const auto rate = uint64_t(format.rate), blockAlign = uint64_t(format.BlockAlign());
    const std::string description = Number(1, 2) + Number(uint64_t(format.channels), 2) + Number(rate, 4) +
                                    Number(rate * blockAlign, 4) + Number(blockAlign, 2) +
                                    Number(uint64_t(format.bits), 2);
    return "RIFF" + Number(samples.size() + 36, 4) + "WAVE" + Chunk("fmt ", description) + moreChunks +
           Chunk("data", samples);
}

std::string SoundCachePath(const std::string& name, const std::string& folder) {
    if (name.size() <= 2 || !StaysInside(name)) return "";
    return GetAppDataFolder() + "cached\\" + folder + name + ".wav";
}

SoundBufferPointer DecodeMp3File(SoundDevice& device, const std::string& path, const FMOD_INSTANCE& fmod) {
    const uint32_t sample = fmod.FSOUND_Sample_Load(-1, path.c_str(), 0, 0);
    if (!sample) return nullptr;
    std::string bytes;
    fmod.Read(sample, bytes);
    NewBuffer made(device, fmod.FormatOf(sample), int64_t(bytes.size()));
    fmod.FSOUND_Sample_Free(sample);
    if (!made.buffer) return nullptr;
    std::memcpy(made.bytes, bytes.data(), bytes.size());
    return made.Finish(true);
}

SoundBufferPointer ReadSound(SoundDevice& device, const std::string& name, const FMOD_INSTANCE* fmod) {
    const std::string cache = SoundCachePath(name);
    if (!cache.empty()) {
        if (auto buffer = ReadWaveFile(device, cache)) return buffer;
        MakeDirectories(GetFileDir(cache));
    }
    if (auto buffer = ReadWaveFile(device, name + ".wav")) return buffer;

    const auto decodeMp3 = [fmod](SoundDevice& target, const std::string& path) {
        return fmod ? DecodeMp3File(target, path, *fmod) : nullptr;
    };
    const struct {
        const char* extension;
        std::function<SoundBufferPointer(SoundDevice&, const std::string&)> read;
    } decoders[] = {{".mp3", decodeMp3}, {".ogg", DecodeOggFile}, {".au", ReadAuFile}};
    for (const auto& decoder : decoders)
        if (auto buffer = decoder.read(device, name + decoder.extension)) {
            WriteCachedWave(cache, *buffer, name + decoder.extension);
            return buffer;
        }
    return nullptr;
}

}

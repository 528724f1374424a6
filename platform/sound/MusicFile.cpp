#include "platform/sound/MusicFile.h"

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <vector>

#include <SDL.h>
#include <mpg123.h>
#include <tremor/ivorbisfile.h>
#include <libopenmpt/libopenmpt.hpp>

#include "platform/files/Files.h"
#include "platform/sound/Mixer.h"

namespace platform {

namespace {
// The whole file, so that the thread that plays never waits for the disk.
class MemoryFile {
public:
    explicit MemoryFile(const std::string& path) {
        const MappedFile file(path);
        if (file.Data()) bytes.assign(file.Data(), file.Data() + file.Size());
    }

    const std::vector<uint8_t>& Bytes() const { return bytes; }
    bool StartsWith(const char* signature) const {
        const size_t length = std::strlen(signature);
        return bytes.size() >= length && std::memcmp(bytes.data(), signature, length) == 0;
    }

    size_t Read(void* target, size_t count) {
        count = std::min(count, bytes.size() - position);
        std::memcpy(target, bytes.data() + position, count);
        position += count;
        return count;
    }

    int64_t Seek(int64_t offset, int origin) {
        const int64_t base = origin == SEEK_SET ? 0 : origin == SEEK_CUR ? int64_t(position) : int64_t(bytes.size());
        if (base + offset < 0 || base + offset > int64_t(bytes.size())) return -1;
        position = size_t(base + offset);
        return int64_t(position);
    }

    int64_t Tell() const { return int64_t(position); }

private:
    std::vector<uint8_t> bytes;
    size_t position = 0;
};

// SDL reserves whatever a chunk of the file claims to hold.
std::vector<uint8_t> WithTrueChunkSizes(std::vector<uint8_t> wave) {
    constexpr size_t cFirst = 12, cHeader = 8;
    uint32_t length = 0;
    for (size_t at = cFirst; at + cHeader <= wave.size(); at += cHeader + length + (length & 1)) {
        std::memcpy(&length, &wave[at + 4], sizeof length);
        length = uint32_t(std::min<size_t>(length, wave.size() - at - cHeader));
        std::memcpy(&wave[at + 4], &length, sizeof length);
    }
    return wave;
}

class WaveMusic final : public MusicFile {
public:
    explicit WaveMusic(const MemoryFile& file) {
        const std::vector<uint8_t> wave = WithTrueChunkSizes(file.Bytes());
        SDL_AudioSpec spec{};
        uint8_t* data = nullptr;
        uint32_t length = 0;
        if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(wave.data(), int(wave.size())), 1, &spec, &data, &length)) return;
        format = {spec.channels, spec.freq, 16};
        SDL_AudioCVT convert;
        if (SDL_BuildAudioCVT(&convert, spec.format, spec.channels, spec.freq, AUDIO_S16SYS, spec.channels,
                              spec.freq) >= 0) {
            samples.resize((size_t(length) * size_t(convert.len_mult) + 1) / 2);
            if (length > 0) std::memcpy(samples.data(), data, length);
            convert.buf = reinterpret_cast<uint8_t*>(samples.data());
            convert.len = int(length);
            if (convert.needed) SDL_ConvertAudio(&convert);
            samples.resize(size_t(convert.needed ? convert.len_cvt : int(length)) / 2);
        }
        SDL_FreeWAV(data);
    }

    int Read(int16_t* target, int frames) override {
        const int64_t length = int64_t(samples.size()) / format.channels;
        frames = int(std::min<int64_t>(frames, length - position));
        std::copy_n(samples.data() + position * format.channels, frames * format.channels, target);
        position += frames;
        return frames;
    }

    bool Seek(int64_t frame) override {
        if (frame < 0 || frame > int64_t(samples.size()) / format.channels) return false;
        position = frame;
        return true;
    }

    bool IsOpen() const { return !samples.empty(); }

private:
    std::vector<int16_t> samples;
    int64_t position = 0;
};

class VorbisMusic final : public MusicFile {
public:
    explicit VorbisMusic(MemoryFile&& source) : file(std::move(source)) {
        const ov_callbacks callbacks{[](void* target, size_t size, size_t count, void* file) {
                                         return size ? static_cast<MemoryFile*>(file)->Read(target, size * count) / size
                                                     : 0;
                                     },
                                     [](void* file, ogg_int64_t offset, int origin) {
                                         return static_cast<MemoryFile*>(file)->Seek(offset, origin) < 0 ? -1 : 0;
                                     },
                                     nullptr, [](void* file) { return long(static_cast<MemoryFile*>(file)->Tell()); }};
        isOpen = ov_open_callbacks(&file, &stream, nullptr, 0, callbacks) == 0;
        if (isOpen) format = {ov_info(&stream, -1)->channels, int(ov_info(&stream, -1)->rate), 16};
    }
    ~VorbisMusic() override {
        if (isOpen) ov_clear(&stream);
    }

    int Read(int16_t* samples, int frames) override {
        int link;
        long bytes;
        do {
            bytes = ov_read(&stream, reinterpret_cast<char*>(samples), frames * format.BlockAlign(), &link);
        } while (bytes == OV_HOLE);
        // A later link of a chained file may differ in its channels, which this stream cannot play.
        if (bytes <= 0 || ov_info(&stream, -1)->channels != format.channels) return 0;
        return int(bytes) / format.BlockAlign();
    }

    bool Seek(int64_t frame) override { return ov_pcm_seek(&stream, frame) == 0; }
    bool IsOpen() const { return isOpen; }

private:
    MemoryFile file;
    OggVorbis_File stream{};
    bool isOpen = false;
};

class Mp3Music final : public MusicFile {
public:
    explicit Mp3Music(MemoryFile&& source) : file(std::move(source)) {
        static const int ready = mpg123_init();
        stream = ready == MPG123_OK ? mpg123_new(nullptr, nullptr) : nullptr;
        if (!stream) return;
        long rate = 0;
        int encoding = 0;
        mpg123_param(stream, MPG123_ADD_FLAGS, MPG123_QUIET, 0);
        mpg123_replace_reader_handle(
            stream,
            [](void* file, void* target, size_t count) {
                return ssize_t(static_cast<MemoryFile*>(file)->Read(target, count));
            },
            [](void* file, off_t offset, int origin) {
                return off_t(static_cast<MemoryFile*>(file)->Seek(offset, origin));
            },
            nullptr);
        isOpen = mpg123_open_handle(stream, &file) == MPG123_OK &&
                 mpg123_getformat(stream, &rate, &format.channels, &encoding) == MPG123_OK &&
                 mpg123_format_none(stream) == MPG123_OK &&
                 mpg123_format(stream, rate, format.channels, MPG123_ENC_SIGNED_16) == MPG123_OK;
        format.rate = int(rate);
    }
    ~Mp3Music() override { mpg123_delete(stream); }

    int Read(int16_t* samples, int frames) override {
        size_t bytes = 0;
        int result;
        do {
            result =
                mpg123_read(stream, reinterpret_cast<uint8_t*>(samples), size_t(frames * format.BlockAlign()), &bytes);
        } while (result == MPG123_NEW_FORMAT && bytes == 0);
        return int(bytes) / format.BlockAlign();
    }

    bool Seek(int64_t frame) override { return mpg123_seek(stream, frame, SEEK_SET) >= 0; }
    bool IsOpen() const { return isOpen; }

private:
    MemoryFile file;
    mpg123_handle* stream = nullptr;
    bool isOpen = false;
};

class TrackerMusic final : public MusicFile {
public:
    explicit TrackerMusic(const MemoryFile& file) : module(file.Bytes()) {}

    int Read(int16_t* samples, int frames) override {
        return int(module.read_interleaved_stereo(Mixer::cRate, size_t(frames), samples));
    }
    bool Seek(int64_t frame) override {
        module.set_position_seconds(double(frame) / Mixer::cRate);
        return true;
    }
    bool SeekOrder(int order) override {
        if (order < 0 || order >= module.get_num_orders()) return false;
        module.set_position_order_row(order, 0);
        return true;
    }
    void SetRepeating(bool repeats) override { module.set_repeat_count(repeats ? -1 : 0); }

private:
    openmpt::module module;
};

template <class Music> std::unique_ptr<MusicFile> OpenAs(MemoryFile&& file) {
    constexpr int lowestRate = 100, highestRate = 384000;  // the time that mixing takes grows with the rate
    auto music = std::make_unique<Music>(std::move(file));
    const SoundFormat& format = music->Format();
    const bool playable = music->IsOpen() && (format.channels == 1 || format.channels == 2) &&
                          format.rate >= lowestRate && format.rate <= highestRate;
    return playable ? std::move(music) : nullptr;
}
}

std::unique_ptr<MusicFile> OpenStream(const std::string& path) {
    MemoryFile file(path);
    if (file.Bytes().empty()) return nullptr;
    if (file.StartsWith("RIFF")) return OpenAs<WaveMusic>(std::move(file));
    if (file.StartsWith("OggS")) return OpenAs<VorbisMusic>(std::move(file));
    return OpenAs<Mp3Music>(std::move(file));
}

std::unique_ptr<MusicFile> OpenTracker(const std::string& path) {
    try {
        return std::make_unique<TrackerMusic>(MemoryFile(path));
    } catch (const openmpt::exception&) {
        return nullptr;
    }
}

}

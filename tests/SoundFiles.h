#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "platform/sound/SoundDevice.h"
#include "platform/sound/SoundModules.h"
#include "platform/system/Modules.h"

// Small sound files, and the device that plays them, made for tests.
namespace sound_files {

using Bytes = std::string;

// The lowest byte first.
inline Bytes Number(uint32_t value, int bytes) {
    Bytes number;
    for (; bytes > 0; --bytes, value >>= 8) number += char(value);
    return number;
}

inline Bytes Chunk(const Bytes& id, const Bytes& data) { return id + Number(uint32_t(data.size()), 4) + data; }

inline Bytes FormatChunk(const platform::SoundFormat& format) {
    const auto blockAlign = uint32_t(format.BlockAlign()), rate = uint32_t(format.rate);
    return Chunk("fmt ", Number(1, 2) + Number(uint32_t(format.channels), 2) + Number(rate, 4) +
                             Number(rate * blockAlign, 4) + Number(blockAlign, 2) + Number(uint32_t(format.bits), 2));
}

inline Bytes Wave(const Bytes& chunks) { return "RIFF" + Number(uint32_t(chunks.size() + 4), 4) + "WAVE" + chunks; }

// A square wave, so that its peak is its level at any moment.
inline Bytes Tone(int level, int frames, int halfPeriod = 50) {
    Bytes samples;
    for (int i = 0; i < frames; ++i) samples += Number(uint32_t(i / halfPeriod % 2 ? -level : level), 2);
    return Wave(FormatChunk({1, 44100, 16}) + Chunk("data", samples));
}

// Ten silent frames of MPEG audio, 128 kbit/s at 44100 Hz.
inline Bytes SilentMp3() {
    std::string mp3;
    for (int i = 0; i < 10; ++i) mp3 += "\xFF\xFB\x90\xC4" + std::string(413, '\0');
    return mp3;
}

// A tracker module of one pattern in two orders, with one looping square wave.
inline Bytes TrackerPiece() {
    std::string sample(30, '\0');
    sample.replace(22, 8, std::string("\0\x20\0\x40\0\0\0\x20", 8));
    std::string module =
        std::string(20, '\0') + sample + std::string(30 * 30, '\0') + '\2' + '\x7F' + std::string(128, '\0') + "M.K.";
    module +=
        std::string("\x01\xAC\x10\0", 4) + std::string(1020, '\0') + std::string(32, '\x60') + std::string(32, '\xA0');
    return module;
}

struct Au {
    uint32_t offset = 24;
    uint32_t size = 4;
    uint32_t encoding = 1;
    Bytes data{"abcd"};

    Bytes Make() const {
        Bytes file = ".snd";
        for (const uint32_t number : {offset, size, encoding, 8000u, 1u}) file += Number(__builtin_bswap32(number), 4);
        return file + data;
    }
};

// Null where there is no sound.
inline std::unique_ptr<platform::SoundDevice> OpenDevice() {
    platform::OfferSoundDevice();
    std::unique_ptr<platform::SoundDevice> device;
    reinterpret_cast<platform::CreateSoundDevice>(
        platform::GetSymbol(platform::LoadModule("dsound.dll"), "DirectSoundCreate"))(device);
    return device;
}

}

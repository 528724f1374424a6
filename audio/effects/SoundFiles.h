#pragma once
#include <string>

#include "platform/sound/SoundDevice.h"

// Sound files, from the pack or the disk, as buffers of the sound device. Null: missing, broken, or of another kind.
namespace Lumo {

class FMOD_INSTANCE;

// By name without extension: a WAV, OGG or AU file. What has to be decoded is kept in the player's folder "cached",
// and read from there until the file changes. MP3 files are read only with `fmod`, and only from the disk.
platform::SoundBufferPointer ReadSound(platform::SoundDevice& device, const std::string& name,
                                       const FMOD_INSTANCE* fmod = nullptr);

platform::SoundBufferPointer ReadWaveFile(platform::SoundDevice& device, const std::string& path);  // cached ones too
platform::SoundBufferPointer DecodeOggFile(platform::SoundDevice& device, const std::string& path);
platform::SoundBufferPointer ReadAuFile(platform::SoundDevice& device, const std::string& path);
platform::SoundBufferPointer DecodeMp3File(platform::SoundDevice& device, const std::string& path,
                                           const FMOD_INSTANCE& fmod);

// Empty for a name outside the game's folder: that has no place in the cache.
std::string SoundCachePath(const std::string& name, const std::string& folder = "");
// The content of a WAV file; `moreChunks` go between its format and its samples.
std::string MakeWaveFile(const platform::SoundFormat& format, const std::string& samples,
                         const std::string& moreChunks = "");

}

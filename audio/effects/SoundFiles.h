#pragma once
#include <string>

#include "platform/sound/SoundDevice.h"

// Sound files, from the pack or the disk, as buffers of the sound device. Null: missing, broken, or of another kind.
namespace Lumo {

// By name without extension: a WAV, OGG or AU file. What has to be decoded is kept in the player's folder "cached",
// and read from there until the file changes.
platform::SoundBufferPointer ReadSound(platform::SoundDevice& device, const std::string& name);

platform::SoundBufferPointer ReadWaveFile(platform::SoundDevice& device, const std::string& path);  // cached ones too
platform::SoundBufferPointer DecodeOggFile(platform::SoundDevice& device, const std::string& path);
platform::SoundBufferPointer ReadAuFile(platform::SoundDevice& device, const std::string& path);

}

#pragma once
#include <cstdint>

#include "platform/window/Window.h"

// Music by handle, the functions of the built-in "bass.dll": streams (WAV, OGG, MP3 files) and tracker pieces share
// one range of handles, in which 0 means none. Main thread only.
namespace platform {

enum ChannelState : uint32_t { ChannelStopped = 0, ChannelPlaying = 1, ChannelPaused = 3 };
enum ChannelFlag : uint32_t { ChannelLoops = 4 };
enum MusicConfig : uint32_t { BufferMilliseconds = 0, StreamVolume = 5, TrackerVolume = 6 };  // volumes: 0 to 100

int BASS_Init(int device, uint32_t rate, uint32_t flags, Window* window, const void* guid);
int BASS_Free();  // and all that is still loaded
int BASS_Start();
int BASS_Stop();
uint32_t BASS_SetConfig(uint32_t option, uint32_t value);

uint32_t BASS_StreamCreateFile(int fromMemory, const char* file, uint32_t offset, uint32_t length, uint32_t flags);
uint32_t BASS_MusicLoad(int fromMemory, const char* file, uint32_t offset, uint32_t length, uint32_t flags,
                        uint32_t rate);
int BASS_StreamFree(uint32_t handle);
int BASS_MusicFree(uint32_t handle);

int BASS_ChannelPlay(uint32_t handle, int restart);  // continues where it was, or starts over after its end
int BASS_ChannelStop(uint32_t handle);               // keeps the position
int BASS_ChannelPause(uint32_t handle);
uint32_t BASS_ChannelIsActive(uint32_t handle);
int BASS_ChannelSetFlags(uint32_t handle, uint32_t flags);
// Volume 0 to 100; rate and pan stay as they are.
int BASS_ChannelSetAttributes(uint32_t handle, int rate, int volume, int pan);
// For a stream, the position is in bytes of 16-bit samples; for a tracker piece, it is an order with bit 31 set.
int BASS_ChannelSetPosition(uint32_t handle, uint64_t position);
uint64_t StreamPosition(uint32_t handle, float seconds);  // the position at that time
// Attribute 0: loudness of a tracker piece; 100 is normal.
int BASS_MusicSetAttribute(uint32_t handle, uint32_t attribute, uint32_t value);

}

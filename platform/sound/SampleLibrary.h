#pragma once
#include <cstdint>

#include "platform/window/Window.h"

// The functions of the built-in "fmod.dll": samples, decoded as a whole and played on numbered channels, and songs,
// which are tracker pieces. Both have handles; 0 means none. Samples may be made and read on any thread.
namespace platform {

enum SampleMode : uint32_t {
    SampleOnce = 1,
    SampleLoops = 2,
    Sample8Bits = 8,
    Sample16Bits = 0x10,
    SampleMono = 0x20,
    SampleStereo = 0x40
};

int FSOUND_SetHWND(Window* window);
int FSOUND_SetBufferSize(int milliseconds);
int FSOUND_Init(int rate, int channels, uint32_t flags);
int FSOUND_Close();  // and frees all that is still loaded

uint32_t FSOUND_Sample_Load(int index, const char* file, uint32_t mode, int length);  // WAV, OGG, MP3; always 16 bits
uint32_t FSOUND_Sample_Alloc(int index, int frames, uint32_t mode, int rate, int volume, int pan, int priority);
int FSOUND_Sample_Free(uint32_t sample);
// In bytes. The first piece holds everything, the second is always empty.
int FSOUND_Sample_Lock(uint32_t sample, int offset, int length, void** first, void** second, uint32_t* firstLength,
                       uint32_t* secondLength);
int FSOUND_Sample_Unlock(uint32_t sample, void* first, void* second, uint32_t firstLength, uint32_t secondLength);
int FSOUND_Sample_SetLoopPoints(uint32_t sample, int start, int frames);
int FSOUND_Sample_GetLength(uint32_t sample);  // frames
// Only the rate is filled in.
int FSOUND_Sample_GetDefaults(uint32_t sample, int* rate, int* volume, int* pan, int* priority);
uint32_t FSOUND_Sample_GetMode(uint32_t sample);

// Silent until its volume is set, so that no fade starts with a click.
int FSOUND_PlaySound(int channel, uint32_t sample);
int FSOUND_StopSound(int channel);
int FSOUND_SetVolume(int channel, int volume);  // 0 to 100
int FSOUND_SetPaused(int channel, int paused);
int FSOUND_SetLoopMode(int channel, uint32_t mode);
int FSOUND_IsPlaying(int channel);  // a paused one too

uint32_t FMUSIC_LoadSong(const char* file);
int FMUSIC_PlaySong(uint32_t song);
int FMUSIC_StopSong(uint32_t song);
int FMUSIC_SetLooping(uint32_t song, uint32_t mode);
int FMUSIC_SetOrder(uint32_t song, int order);
int FMUSIC_SetPaused(uint32_t song, int paused);
int FMUSIC_SetMasterVolume(uint32_t song, int volume);  // 0 to 100
int FMUSIC_IsPlaying(uint32_t song);

// Each function with the size of its arguments in bytes, which ends its exported name: "_FSOUND_Init@12".
// clang-format off
#define FMOD_FUNCTIONS(DO)                                                                           \
    DO(FSOUND_SetBufferSize, 4) DO(FSOUND_SetHWND, 4) DO(FSOUND_Init, 12) DO(FSOUND_Close, 0)        \
    DO(FSOUND_Sample_Load, 16) DO(FSOUND_Sample_Alloc, 28) DO(FSOUND_Sample_Free, 4)                 \
    DO(FSOUND_Sample_Lock, 28) DO(FSOUND_Sample_Unlock, 20) DO(FSOUND_Sample_SetLoopPoints, 12)      \
    DO(FSOUND_Sample_GetLength, 4) DO(FSOUND_Sample_GetDefaults, 20) DO(FSOUND_Sample_GetMode, 4)    \
    DO(FSOUND_PlaySound, 8) DO(FSOUND_StopSound, 4) DO(FSOUND_SetVolume, 8) DO(FSOUND_SetPaused, 8)  \
    DO(FSOUND_SetLoopMode, 8) DO(FSOUND_IsPlaying, 4)                                                \
    DO(FSOUND_Stream_OpenFile, 12) DO(FSOUND_Stream_Close, 4) DO(FSOUND_Stream_Play, 8)              \
    DO(FMUSIC_LoadSong, 4) DO(FMUSIC_PlaySong, 4) DO(FMUSIC_StopSong, 4) DO(FMUSIC_SetLooping, 8)    \
    DO(FMUSIC_SetOrder, 8) DO(FMUSIC_SetPaused, 8) DO(FMUSIC_SetMasterVolume, 8) DO(FMUSIC_IsPlaying, 4)
// clang-format on

// The program looks these up but never calls them.
inline int FSOUND_Stream_OpenFile() { return 0; }
inline int FSOUND_Stream_Close() { return 0; }
inline int FSOUND_Stream_Play() { return 0; }

bool OfferSampleLibrary();  // registers the library, once

}

#pragma once
#include <memory>

#include "platform/sound/MusicLibrary.h"

namespace platform {
struct Module;
}

namespace Lumo {

// The music library's functions, bound by name. The program ends when the library lacks one that it needs.
class BASS_INSTANCE {
public:
    BASS_INSTANCE();
    virtual ~BASS_INSTANCE() = default;

    platform::Module* module = nullptr;  // null when there is no library
    bool isVersion2 = false;             // else Init and MusicLoad take one argument less

    decltype(&platform::BASS_Init) BASS_Init = nullptr;
    int (*BASS_InitOld)(int device, uint32_t rate, uint32_t flags, platform::Window* window) = nullptr;
    decltype(&platform::BASS_Free) BASS_Free = nullptr;
    decltype(&platform::BASS_Start) BASS_Start = nullptr;
    decltype(&platform::BASS_Stop) BASS_Stop = nullptr;
    decltype(&platform::BASS_SetConfig) BASS_SetConfig = nullptr;
    int (*BASS_SetGlobalVolumes)(int music, int samples, int streams) = nullptr;

    decltype(&platform::BASS_StreamCreateFile) BASS_StreamCreateFile = nullptr;
    decltype(&platform::BASS_StreamFree) BASS_StreamFree = nullptr;
    decltype(&platform::BASS_MusicLoad) BASS_MusicLoad = nullptr;
    uint32_t (*BASS_MusicLoadOld)(int fromMemory, const char* file, uint32_t offset, uint32_t length,
                                  uint32_t flags) = nullptr;
    decltype(&platform::BASS_MusicFree) BASS_MusicFree = nullptr;
    decltype(&platform::BASS_MusicSetAttribute) BASS_MusicSetAttribute = nullptr;

    decltype(&platform::BASS_ChannelPlay) BASS_ChannelPlay = nullptr;
    decltype(&platform::BASS_ChannelStop) BASS_ChannelStop = nullptr;
    decltype(&platform::BASS_ChannelPause) BASS_ChannelPause = nullptr;
    decltype(&platform::BASS_ChannelIsActive) BASS_ChannelIsActive = nullptr;
    decltype(&platform::BASS_ChannelSetFlags) BASS_ChannelSetFlags = nullptr;
    decltype(&platform::BASS_ChannelSetAttributes) BASS_ChannelSetAttributes = nullptr;
    decltype(&platform::BASS_ChannelSetPosition) BASS_ChannelSetPosition = nullptr;

private:
    template <class Function> bool Bind(Function& function, const char* name);
    template <class Function> void Require(Function& function, const char* name);
};

std::shared_ptr<BASS_INSTANCE> AcquireBassLibrary();

}

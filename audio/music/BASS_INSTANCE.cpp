#include "audio/music/BASS_INSTANCE.h"

#include "audio/music/BoundLibrary.h"
#include "framework/app/basics/Helpers.h"
#include "platform/sound/SoundModules.h"
#include "platform/system/Modules.h"

namespace Lumo {

namespace {
[[maybe_unused]] const bool musicOffered = platform::OfferMusicLibrary();
}

template <class Function> bool BASS_INSTANCE::Bind(Function& function, const char* name) {
    function = reinterpret_cast<Function>(platform::GetSymbol(module, name));
    return function != nullptr;
}

template <class Function> void BASS_INSTANCE::Require(Function& function, const char* name) {
    if (!Bind(function, name)) EndForLibrary(StrFormat("%s function not found in bass.dll", name));
}

BASS_INSTANCE::BASS_INSTANCE() : module(platform::LoadModule("bass.dll")) {
    if (!module) return;
    void (*unused)() = nullptr;
    isVersion2 = Bind(BASS_SetConfig, "BASS_SetConfig");
    if (isVersion2) Require(BASS_Init, "BASS_Init");
    else Require(BASS_InitOld, "BASS_Init");
    Require(BASS_Free, "BASS_Free");
    Require(BASS_Stop, "BASS_Stop");
    Require(BASS_Start, "BASS_Start");
    if (!Bind(BASS_SetGlobalVolumes, "BASS_SetGlobalVolumes") && !Bind(unused, "BASS_SetVolume"))
        EndForLibrary("Neither BASS_SetGlobalVolumes or BASS_SetVolume found in bass.dll");

    Require(BASS_ChannelStop, "BASS_ChannelStop");
    Require(BASS_ChannelPlay, "BASS_ChannelPlay");
    Require(BASS_ChannelPause, "BASS_ChannelPause");
    Require(BASS_ChannelSetAttributes, "BASS_ChannelSetAttributes");
    Require(BASS_ChannelSetPosition, "BASS_ChannelSetPosition");
    Require(BASS_ChannelIsActive, "BASS_ChannelIsActive");
    Require(BASS_ChannelSetFlags, "BASS_ChannelSetFlags");
    if (isVersion2) Require(BASS_MusicLoad, "BASS_MusicLoad");
    else Require(BASS_MusicLoadOld, "BASS_MusicLoad");
    Require(BASS_MusicFree, "BASS_MusicFree");
    Require(BASS_MusicSetAttribute, "BASS_MusicSetAttribute");
    Require(BASS_StreamCreateFile, "BASS_StreamCreateFile");
    Require(BASS_StreamFree, "BASS_StreamFree");

    // Nothing calls these, yet a library without them is not the one that the program knows.
    for (const char* name : {"BASS_GetVolume",          "BASS_GetInfo",
                             "BASS_GetVersion",         "BASS_ChannelGetAttributes",
                             "BASS_ChannelGetPosition", "BASS_ChannelSlideAttributes",
                             "BASS_ChannelIsSliding",   "BASS_ChannelGetLevel",
                             "BASS_ChannelSetSync",     "BASS_ChannelRemoveSync",
                             "BASS_ChannelGetData",     "BASS_FXSetParameters",
                             "BASS_FXGetParameters",    "BASS_ChannelSetFX",
                             "BASS_ChannelRemoveFX",    "BASS_MusicGetAttribute",
                             "BASS_MusicGetOrders",     "BASS_MusicGetOrderPosition",
                             "BASS_SampleLoad",         "BASS_SampleFree",
                             "BASS_SampleSetInfo",      "BASS_SampleGetInfo",
                             "BASS_SampleGetChannel",   "BASS_SampleStop",
                             "BASS_ErrorGetCode"})
        Require(unused, name);
}

std::shared_ptr<BASS_INSTANCE> AcquireBassLibrary() { return AcquireLibrary<BASS_INSTANCE>("bass.dll"); }

}

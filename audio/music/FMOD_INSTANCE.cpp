#include "audio/music/FMOD_INSTANCE.h"

#include "audio/music/BoundLibrary.h"
#include "platform/system/Modules.h"

namespace Lumo {

namespace {
[[maybe_unused]] const bool samplesOffered = platform::OfferSampleLibrary();

template <class Function> void Require(platform::Module* module, Function& function, const std::string& name) {
    function = reinterpret_cast<Function>(platform::GetSymbol(module, name));
    if (!function) EndForLibrary("\"" + name + "\" function not found in fmod.dll");
}
}

FMOD_INSTANCE::FMOD_INSTANCE() : module(platform::LoadModule("fmod.dll")) {
    if (!module) return;
#define REQUIRE(name, bytes) Require(module, name, "_" #name "@" #bytes);
    FMOD_FUNCTIONS(REQUIRE)
#undef REQUIRE
}

platform::SoundFormat FMOD_INSTANCE::FormatOf(uint32_t sample) const {
    const uint32_t mode = FSOUND_Sample_GetMode(sample);
    platform::SoundFormat format{mode & platform::SampleMono ? 1 : 2, 0, mode & platform::Sample8Bits ? 8 : 16};
    FSOUND_Sample_GetDefaults(sample, &format.rate, nullptr, nullptr, nullptr);
    return format;
}

template <class Use> bool FMOD_INSTANCE::UseLocked(uint32_t sample, int length, Use use) const {
    void *first, *second;
    uint32_t firstLength, secondLength;
    if (!FSOUND_Sample_Lock(sample, 0, length, &first, &second, &firstLength, &secondLength)) return false;
    use(static_cast<char*>(first), firstLength);
    FSOUND_Sample_Unlock(sample, first, second, firstLength, secondLength);
    return true;
}

bool FMOD_INSTANCE::Read(uint32_t sample, std::string& bytes) const {
    const int length = FSOUND_Sample_GetLength(sample) * FormatOf(sample).BlockAlign();
    return UseLocked(sample, length, [&](const char* locked, size_t count) { bytes.assign(locked, count); });
}

bool FMOD_INSTANCE::Write(uint32_t sample, const std::string& bytes) const {
    return UseLocked(sample, int(bytes.size()), [&](char* locked, size_t count) { bytes.copy(locked, count); });
}

std::shared_ptr<FMOD_INSTANCE> AcquireFmodLibrary() { return AcquireLibrary<FMOD_INSTANCE>("fmod.dll"); }

}

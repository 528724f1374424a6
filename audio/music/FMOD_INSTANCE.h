#pragma once
#include <memory>
#include <string>

#include "platform/sound/Resampler.h"
#include "platform/sound/SampleLibrary.h"

namespace platform {
struct Module;
}

namespace Lumo {

// The functions of the second music library, bound by name. The program ends when the library lacks one.
class FMOD_INSTANCE {
public:
    FMOD_INSTANCE();
    virtual ~FMOD_INSTANCE() = default;

    // A sample's content.
    platform::SoundFormat FormatOf(uint32_t sample) const;
    bool Read(uint32_t sample, std::string& bytes) const;
    bool Write(uint32_t sample, const std::string& bytes) const;

    platform::Module* module = nullptr;  // null when there is no library

#define DECLARE(name, bytes) decltype(&platform::name) name = nullptr;
    FMOD_FUNCTIONS(DECLARE)
#undef DECLARE

private:
    template <class Use> bool UseLocked(uint32_t sample, int length, Use use) const;
};

std::shared_ptr<FMOD_INSTANCE> AcquireFmodLibrary();

}

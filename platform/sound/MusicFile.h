#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "platform/sound/Resampler.h"

// Music that is decoded while it plays, as 16-bit samples.
namespace platform {

class MusicFile {
public:
    virtual ~MusicFile() = default;

    const SoundFormat& Format() const { return format; }
    virtual int Read(int16_t* samples, int frames) = 0;  // how many frames there were; 0 at the end
    virtual bool Seek(int64_t frame) = 0;
    virtual bool SeekOrder(int /*order*/) { return false; }  // tracker pieces only
    virtual int64_t LoopStart() const { return 0; }          // the frame at which a repetition begins
    virtual void SetRepeating(bool) {}  // a tracker piece then never ends: it continues where its own data says

protected:
    SoundFormat format;
};

// Null when the file is missing or in none of these formats.
std::unique_ptr<MusicFile> OpenStream(const std::string& path);   // WAV, OGG, MP3; told apart by their content
std::unique_ptr<MusicFile> OpenTracker(const std::string& path);  // MOD, XM, IT, S3M ...

}

#include "platform/sound/SampleLibrary.h"

#include <atomic>
#include <map>
#include <mutex>

#include "platform/sound/MusicVoice.h"
#include "platform/system/Modules.h"

namespace platform {
namespace {

constexpr int cMostFrames = 1 << 27;  // some fifty minutes

struct Sample {
    int Frames() const { return int(values.size()) / format.channels; }

    SoundFormat format;
    std::vector<int16_t> values;
    bool loops = false;
    int loopStart = 0, end = cMostFrames;
};

// Holds on to its sample, which may be freed while it plays.
class SampleMusic final : public MusicFile {
public:
    explicit SampleMusic(std::shared_ptr<Sample> sample) : sample(std::move(sample)) { format = this->sample->format; }

    int Read(int16_t* values, int frames) override {
        const int count = std::clamp(std::min(sample->end, sample->Frames()) - position, 0, frames);
        std::copy_n(sample->values.begin() + position * format.channels, count * format.channels, values);
        position += count;
        return count;
    }
    bool Seek(int64_t frame) override {
        position = int(std::clamp<int64_t>(frame, 0, sample->Frames()));
        return true;
    }
    int64_t LoopStart() const override { return sample->loopStart; }

private:
    std::shared_ptr<Sample> sample;
    int position = 0;
};

using Voices = std::map<int64_t, std::unique_ptr<MusicVoice>>;

struct SampleLibrary {
    std::shared_ptr<Mixer> mixer;
    int channelCount = 0;
    Voices channels, songs;
    std::atomic<uint32_t> lastHandle{0};
    std::mutex samplesLock;
    std::map<uint32_t, std::shared_ptr<Sample>> samples;
};

SampleLibrary& Library() {
    static SampleLibrary library;
    return library;
}

uint32_t Keep(Sample sample) {
    std::lock_guard guard(Library().samplesLock);
    const uint32_t handle = ++Library().lastHandle;
    Library().samples[handle] = std::make_shared<Sample>(std::move(sample));
    return handle;
}

std::shared_ptr<Sample> Find(uint32_t handle) {
    std::lock_guard guard(Library().samplesLock);
    const auto found = Library().samples.find(handle);
    return found == Library().samples.end() ? nullptr : found->second;
}

MusicVoice* Find(const Voices& voices, int64_t key) {
    const auto found = voices.find(key);
    return found == voices.end() ? nullptr : found->second.get();
}

MusicVoice* Channel(int channel) { return Find(Library().channels, channel); }
MusicVoice* Song(uint32_t song) { return Find(Library().songs, song); }

// Channels and songs share these.
int Stop(MusicVoice* voice) {
    if (voice) voice->SetState(ChannelStopped);
    return voice != nullptr;
}

int SetVolume(MusicVoice* voice, int volume) {
    if (voice) voice->SetVolume(std::clamp(volume, 0, 100));
    return voice != nullptr;
}

int SetLooping(MusicVoice* voice, uint32_t mode) {
    if (voice) voice->SetLooping(mode & SampleLoops);
    return voice != nullptr;
}

int IsPlaying(MusicVoice* voice) { return voice && voice->State() != ChannelStopped; }

int SetPaused(MusicVoice* voice, int paused) {
    if (!IsPlaying(voice)) return 0;
    paused ? voice->SetState(ChannelPaused) : voice->Play(false);
    return 1;
}

bool RegisterFunctions() {
#define OFFER(name, bytes) RegisterSymbol("fmod.dll", "_" #name "@" #bytes, reinterpret_cast<void*>(&name));
    FMOD_FUNCTIONS(OFFER)
#undef OFFER
    return true;
}

}

int FSOUND_SetHWND(Window*) { return 1; }
int FSOUND_SetBufferSize(int) { return 1; }

int FSOUND_Init(int, int channels, uint32_t) {
    Library().mixer = Mixer::Open();
    Library().channelCount = Library().mixer ? channels : 0;
    return Library().mixer != nullptr;
}

int FSOUND_Close() {
    SampleLibrary& library = Library();
    library.channels.clear();
    library.songs.clear();
    library.channelCount = 0;
    library.mixer = nullptr;
    std::lock_guard guard(library.samplesLock);
    library.samples.clear();
    return 1;
}

uint32_t FSOUND_Sample_Load(int, const char* file, uint32_t, int) {
    constexpr int cBlockFrames = 4096;
    const auto music = OpenStream(file);
    if (!music) return 0;
    Sample sample{music->Format(), {}};
    std::vector<int16_t> block(size_t(cBlockFrames * sample.format.channels));
    while (const int count = music->Read(block.data(), cBlockFrames)) {
        if (sample.Frames() > cMostFrames) return 0;
        sample.values.insert(sample.values.end(), block.begin(), block.begin() + count * sample.format.channels);
    }
    return sample.values.empty() ? 0 : Keep(std::move(sample));
}

uint32_t FSOUND_Sample_Alloc(int, int frames, uint32_t mode, int rate, int, int, int) {
    if (frames <= 0 || frames > cMostFrames || rate <= 0 || mode & Sample8Bits) return 0;
    const int channels = mode & SampleMono ? 1 : 2;
    return Keep({{channels, rate, 16}, std::vector<int16_t>(size_t(frames * channels)), (mode & SampleLoops) != 0});
}

int FSOUND_Sample_Free(uint32_t sample) {
    std::lock_guard guard(Library().samplesLock);
    return int(Library().samples.erase(sample));
}

int FSOUND_Sample_Lock(uint32_t handle, int offset, int length, void** first, void** second, uint32_t* firstLength,
                       uint32_t* secondLength) {
    const auto sample = Find(handle);
    if (!sample || offset < 0 || length < 0 ||
        size_t(offset) + size_t(length) > sample->values.size() * sizeof(int16_t))
        return 0;
    *first = reinterpret_cast<char*>(sample->values.data()) + offset;
    *firstLength = uint32_t(length);
    *second = nullptr;
    *secondLength = 0;
    return 1;
}

int FSOUND_Sample_Unlock(uint32_t sample, void*, void*, uint32_t, uint32_t) { return Find(sample) != nullptr; }

int FSOUND_Sample_SetLoopPoints(uint32_t handle, int start, int frames) {
    const auto sample = Find(handle);
    if (!sample || start < 0 || frames <= 0 || frames > sample->Frames() - start) return 0;
    sample->loopStart = start;
    sample->end = start + frames;
    return 1;
}

int FSOUND_Sample_GetLength(uint32_t handle) {
    const auto sample = Find(handle);
    return sample ? sample->Frames() : 0;
}

int FSOUND_Sample_GetDefaults(uint32_t handle, int* rate, int*, int*, int*) {
    const auto sample = Find(handle);
    if (sample && rate) *rate = sample->format.rate;
    return sample != nullptr;
}

uint32_t FSOUND_Sample_GetMode(uint32_t handle) {
    const auto sample = Find(handle);
    if (!sample) return 0;
    return Sample16Bits | (sample->format.channels == 1 ? SampleMono : SampleStereo) |
           (sample->loops ? uint32_t(SampleLoops) : 0);
}

int FSOUND_PlaySound(int channel, uint32_t handle) {
    const auto sample = Find(handle);
    if (!sample || channel < 0 || channel >= Library().channelCount) return 0;
    auto& voice = Library().channels[channel];
    voice = std::make_unique<MusicVoice>(Library().mixer, std::make_unique<SampleMusic>(sample), false);
    voice->SetVolume(0);
    voice->SetLooping(sample->loops);
    voice->Play(true);
    return 1;
}

int FSOUND_StopSound(int channel) { return Stop(Channel(channel)); }
int FSOUND_SetVolume(int channel, int volume) { return SetVolume(Channel(channel), volume); }
int FSOUND_SetPaused(int channel, int paused) { return SetPaused(Channel(channel), paused); }
int FSOUND_SetLoopMode(int channel, uint32_t mode) { return SetLooping(Channel(channel), mode); }
int FSOUND_IsPlaying(int channel) { return IsPlaying(Channel(channel)); }

uint32_t FMUSIC_LoadSong(const char* file) {
    auto music = Library().mixer ? OpenTracker(file) : nullptr;
    if (!music) return 0;
    const uint32_t song = ++Library().lastHandle;
    Library().songs[song] = std::make_unique<MusicVoice>(Library().mixer, std::move(music), true);
    return song;
}

int FMUSIC_PlaySong(uint32_t song) {
    if (Song(song)) Song(song)->Play(true);
    return Song(song) != nullptr;
}

int FMUSIC_SetOrder(uint32_t song, int order) {
    if (Song(song)) Song(song)->SetPosition(uint64_t(order));
    return Song(song) != nullptr;
}

int FMUSIC_StopSong(uint32_t song) { return Stop(Song(song)); }
int FMUSIC_SetLooping(uint32_t song, uint32_t mode) { return SetLooping(Song(song), mode); }
int FMUSIC_SetPaused(uint32_t song, int paused) { return SetPaused(Song(song), paused); }
int FMUSIC_SetMasterVolume(uint32_t song, int volume) { return SetVolume(Song(song), volume); }
int FMUSIC_IsPlaying(uint32_t song) { return IsPlaying(Song(song)); }

bool OfferSampleLibrary() {
    static const bool offered = RegisterFunctions();
    return offered;
}

}

#include "audio/effects/DSoundInstance.h"

#include <algorithm>
#include <cmath>

namespace Lumo {

namespace {
constexpr int cSilence = -10000;
constexpr int cQuietest = -2000;
constexpr double cSemitone = 1.0594630943592953;

// In hundredths of a decibel. What has no logarithm is silent.
int VolumeToDecibels(double volume) {
    const double level = std::min((std::log10(9 * volume + 1) - 1) * 2333, 10000.0);
    return level > cQuietest - 1 ? int(level) : cSilence;
}
}

bool DSoundInstance::IsSilent(double volume) { return VolumeToDecibels(volume) == cSilence; }

DSoundInstance::DSoundInstance(platform::SoundBufferPointer newBuffer, double masterVolume)
    : buffer(std::move(newBuffer)), masterVolume(masterVolume) {
    if (buffer) defaultFrequency = buffer->Frequency();
    ApplyVolume();
}

bool DSoundInstance::Play(bool loop, bool releaseAfterwards) {
    Stop();
    looping = loop;
    hasPlayed = true;
    autoRelease = releaseAfterwards;
    return buffer && !platform::Failed(buffer->Play(looping));
}

void DSoundInstance::Stop() {
    if (!buffer) return;
    Halt();
    autoRelease = false;
}

void DSoundInstance::Halt() {
    if (!buffer) return;
    buffer->Stop();
    buffer->Rewind();
}

bool DSoundInstance::IsPlaying() { return hasPlayed && buffer && buffer->IsPlaying(); }

void DSoundInstance::SetVolume(double newVolume) {
    volume = newVolume;
    ApplyVolume();
}

void DSoundInstance::SetBaseVolume(double newVolume) {
    baseVolume = newVolume;
    ApplyVolume();
}

void DSoundInstance::SetMasterVolume(double newVolume) {
    masterVolume = newVolume;
    ApplyVolume();
}

void DSoundInstance::ApplyVolume() {
    if (buffer) buffer->SetVolume(VolumeToDecibels(volume * baseVolume * masterVolume));
}

void DSoundInstance::SetPan(int newPan) {
    pan = newPan;
    ApplyPan();
}

void DSoundInstance::SetBasePan(int newPan) {
    basePan = newPan;
    ApplyPan();
}

void DSoundInstance::ApplyPan() {
    if (buffer) buffer->SetPan(pan + basePan);
}

void DSoundInstance::AdjustPitch(double semitones) {
    if (buffer)
        buffer->SetFrequency(int(std::clamp(std::pow(cSemitone, semitones) * defaultFrequency, 100.0, 100000.0)));
}

void DSoundInstance::Release() {
    Stop();
    released = true;
}

bool DSoundInstance::IsReleased() {
    if (!released && autoRelease && hasPlayed && !IsPlaying()) Release();
    return released;
}

}

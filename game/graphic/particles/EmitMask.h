#pragma once
#include <cstdint>

#include "framework/display/images/MemoryImage.h"
#include "game/graphic/particles/ParticlesWrapper.h"

// Lets particles be born only where a mask, centred on their emitters, is more opaque than the threshold.
inline void SetEmitMask(int threshold, ParticlesWrapper& particles, const uint8_t* alphas, int stride, int width,
                        int height) {
    for (ParticleEmitter& emitter : particles.system.emitters)
        emitter.SetSpawnMask(height, alphas, stride, width, threshold);
}

inline void SetEmitMaskFromImage(Lumo::MemoryImage& image, int threshold, ParticlesWrapper& particles) {
    constexpr int alphaByte = 3;
    if (const auto* bytes = reinterpret_cast<const uint8_t*>(image.GetBits()))
        SetEmitMask(threshold, particles, bytes + alphaByte, sizeof(uint32_t), image.GetWidth(), image.GetHeight());
}

#pragma once

// Lowers the music for a while, so that a sound can be heard over it.
class MusicController {
public:
    virtual ~MusicController() = default;
    virtual void DuckMusic(float fraction, float seconds) = 0;  // fraction 1: silent
};

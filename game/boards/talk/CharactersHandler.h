#pragma once

// Called when a cast has come to rest.
class CharactersHandler {
public:
    virtual void OnAppeared() = 0;
    virtual void OnLeft() = 0;
    virtual void OnSpeakerChanged(int /*index*/) {}

protected:
    ~CharactersHandler() = default;
};

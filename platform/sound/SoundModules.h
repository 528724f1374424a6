#pragma once

// The sound libraries that the program finds by name, "dsound.dll" and "bass.dll", and the volume over both.
namespace platform {

// 0 to 65535; false while no sound device is open.
bool GetWaveVolume(int& volume);
bool SetWaveVolume(int volume);

// Each registers its library, once. Code that binds one calls this before main(), so that tests can replace it later.
bool OfferSoundDevice();
bool OfferMusicLibrary();

}

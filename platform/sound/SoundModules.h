#pragma once

// The sound libraries that the program finds by name, "dsound.dll" and "bass.dll", and the volume over both.
namespace platform {

// 0 to 65535; false while no sound device is open.
bool GetWaveVolume(int& volume);
bool SetWaveVolume(int volume);

// Each makes its library known, once. Whoever binds one calls it before main(), so that tests can replace it later.
bool OfferSoundDevice();
bool OfferMusicLibrary();

}

#include <atomic>

#include "framework/app/files/Pak.h"
#include "framework/display/formats/ImageLib.h"
#include "platform/display/J2kCodec.h"
#include "platform/system/Modules.h"

namespace ImageLib {

namespace {

constexpr int cOldestVersion = 0x120000;

struct Codec {
    platform::J2kGetVersion* getVersion;
    platform::J2kOpenCustom* openCustom;
    platform::J2kClose* close;
    platform::J2kGetResolutionDimensions* getResolutionDimensions;
    platform::J2kDecode* decode;
};
Codec gCodec;
std::atomic<bool> gLoaded = false;

template <class Function> bool Bind(platform::Module* module, const char* name, Function*& function) {
    function = reinterpret_cast<Function*>(platform::GetSymbol(module, name));
    return function;
}

int J2kSeek(void* file, long offset) { return PakSeek(static_cast<PakFile*>(file), offset, SEEK_SET); }
int J2kRead(void* buffer, int count, void* file) {
    return int(PakRead(buffer, 1, size_t(count), static_cast<PakFile*>(file)));
}
void J2kClose(void*) {}  // ReadJ2kImage closes its file itself

std::unique_ptr<Image> Decode(platform::J2kPicture* picture) {
    int width = 0, height = 0;
    if (gCodec.getResolutionDimensions(picture, 0, &width, &height) != 0) return nullptr;
    auto image = Image::Create(width, height);
    if (!image) return nullptr;
    auto pixels = reinterpret_cast<uint8_t*>(image->mBits.data());
    int pitch = width * 4, size = pitch * height;
    if (gCodec.decode(picture, &pixels, &size, "bpp=4,rl=0", &pitch) != 0) return nullptr;
    for (uint32_t& pixel : image->mBits) pixel |= 0xFF000000;
    return image;
}

}

void LoadJ2kCodec() {
    platform::RegisterJ2kCodec();
    platform::Module* module = platform::LoadModule("j2k-codec.dll");
    gLoaded = module && Bind(module, "_J2K_getVersion@0", gCodec.getVersion) &&
              Bind(module, "_J2K_OpenCustom@8", gCodec.openCustom) && Bind(module, "_J2K_Close@4", gCodec.close) &&
              Bind(module, "_J2K_GetResolutionDimensions@16", gCodec.getResolutionDimensions) &&
              Bind(module, "_J2K_Decode@20", gCodec.decode) && gCodec.getVersion() >= cOldestVersion;
}

void FreeJ2kCodec() { gLoaded = false; }

std::unique_ptr<Image> ReadJ2kImage(const std::string& path) {
    if (!gLoaded) return nullptr;
    const std::unique_ptr<PakFile, void (*)(PakFile*)> file(PakOpen(path), PakClose);
    if (!file) return nullptr;
    const platform::J2kCallbacks callbacks{J2kSeek, J2kRead, J2kClose};
    const std::unique_ptr<platform::J2kPicture, platform::J2kClose*> picture(gCodec.openCustom(file.get(), &callbacks),
                                                                             gCodec.close);
    return picture ? Decode(picture.get()) : nullptr;
}

}

#pragma once
#include <cstdint>

// The JPEG 2000 decoder, as the module "j2k-codec.dll" offers it.
namespace platform {

struct J2kPicture;

// How the decoder gets at its file. Called only while the picture is being opened.
struct J2kCallbacks {
    int (*seek)(void* file, long offset);
    int (*read)(void* buffer, int count, void* file);  // bytes read
    void (*close)(void* file);
};

// The types of the module's functions.
using J2kGetVersion = int();
using J2kOpenCustom = J2kPicture*(void* file, const J2kCallbacks* callbacks);  // null when it is not JPEG 2000
using J2kClose = void(J2kPicture* picture);
using J2kGetResolutionDimensions = int(J2kPicture* picture, int level, int* width, int* height);  // 0: done
using J2kDecode = int(J2kPicture* picture, uint8_t** pixels, int* size, const char* options, int* pitch);

// Registers the module; does nothing when that has been done.
void RegisterJ2kCodec();

}

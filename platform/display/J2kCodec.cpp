#include "platform/display/J2kCodec.h"

#include <openjpeg.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <string>

#include "platform/system/Modules.h"

namespace platform {

struct J2kPicture {
    ~J2kPicture() {
        opj_image_destroy(image);
        opj_destroy_codec(codec);
        opj_stream_destroy(stream);
    }

    std::string content;
    size_t position = 0;
    opj_stream_t* stream = nullptr;
    opj_codec_t* codec = nullptr;
    opj_image_t* image = nullptr;
};

namespace {

constexpr int cVersion = 0x120000;  // the first that the game accepts

OPJ_SIZE_T Read(void* buffer, OPJ_SIZE_T count, void* user) {
    J2kPicture& picture = *static_cast<J2kPicture*>(user);
    count = std::min(count, picture.content.size() - picture.position);
    if (count == 0) return OPJ_SIZE_T(-1);
    std::memcpy(buffer, picture.content.data() + picture.position, count);
    picture.position += count;
    return count;
}

OPJ_BOOL Seek(OPJ_OFF_T position, void* user) {
    J2kPicture& picture = *static_cast<J2kPicture*>(user);
    if (position < 0 || size_t(position) > picture.content.size()) return OPJ_FALSE;
    picture.position = size_t(position);
    return OPJ_TRUE;
}

OPJ_OFF_T Skip(OPJ_OFF_T count, void* user) {
    return Seek(OPJ_OFF_T(static_cast<J2kPicture*>(user)->position) + count, user) ? count : -1;
}

std::string ReadAll(void* file, const J2kCallbacks& callbacks) {
    std::string content;
    char block[65536];
    callbacks.seek(file, 0);
    for (int count; (count = callbacks.read(block, sizeof block, file)) > 0;) content.append(block, size_t(count));
    callbacks.close(file);
    return content;
}

bool ReadHeader(J2kPicture& picture) {
    const bool isBare = picture.content.starts_with("\xFF\x4F\xFF\x51");  // without the JP2 boxes around it
    picture.codec = opj_create_decompress(isBare ? OPJ_CODEC_J2K : OPJ_CODEC_JP2);
    picture.stream = opj_stream_default_create(OPJ_TRUE);
    opj_stream_set_user_data(picture.stream, &picture, nullptr);
    opj_stream_set_user_data_length(picture.stream, picture.content.size());
    opj_stream_set_read_function(picture.stream, Read);
    opj_stream_set_skip_function(picture.stream, Skip);
    opj_stream_set_seek_function(picture.stream, Seek);
    opj_dparameters_t parameters;
    opj_set_default_decoder_parameters(&parameters);
    return opj_setup_decoder(picture.codec, &parameters) &&
           opj_read_header(picture.stream, picture.codec, &picture.image) && picture.image->numcomps >= 1 &&
           picture.image->numcomps <= 4;
}

int GetVersion() { return cVersion; }

J2kPicture* OpenCustom(void* file, const J2kCallbacks* callbacks) {
    auto picture = std::make_unique<J2kPicture>();
    picture->content = ReadAll(file, *callbacks);
    return ReadHeader(*picture) ? picture.release() : nullptr;
}

void Close(J2kPicture* picture) { delete picture; }

int GetResolutionDimensions(J2kPicture* picture, int level, int* width, int* height) {
    const opj_image_t& image = *picture->image;
    *width = int(image.x1 - image.x0) >> level;
    *height = int(image.y1 - image.y0) >> level;
    return 0;
}

// One colour of the picture, in 8 bits. Parts of a lower resolution are stretched.
class Channel {
public:
    Channel(const opj_image_comp_t& part, int width, int height) : part(part), width(width), height(height) {}

    bool IsUsable() const { return part.data && part.w > 0 && part.h > 0 && part.prec >= 1 && part.prec <= 31; }

    int At(int x, int y) const {
        const int64_t column = int64_t(x) * part.w / width, row = int64_t(y) * part.h / height;
        const int64_t level = part.data[row * part.w + column] + (part.sgnd ? int64_t(1) << (part.prec - 1) : 0);
        return int(std::clamp<int64_t>(level * 255 / ((int64_t(1) << part.prec) - 1), 0, 255));
    }

private:
    const opj_image_comp_t& part;
    const int width;
    const int height;
};

uint32_t Pack(double red, double green, double blue) {
    const auto channel = [](double value) { return uint32_t(std::clamp(value + 0.5, 0.0, 255.0)); };
    return 0xFF000000 | channel(red) << 16 | channel(green) << 8 | channel(blue);
}

uint32_t PackYcc(int luma, int blue, int red) {
    blue -= 128;
    red -= 128;
    return Pack(luma + 1.402 * red, luma - 0.344136 * blue - 0.714136 * red, luma + 1.772 * blue);
}

int Decode(J2kPicture* picture, uint8_t** pixels, int* size, const char*, int* pitch) {
    int width, height;
    GetResolutionDimensions(picture, 0, &width, &height);
    if (*pitch < width * 4 || *size / *pitch < height) return 1;
    const opj_image_t& image = *picture->image;
    if (!opj_decode(picture->codec, picture->stream, picture->image)) return 1;

    const int step = image.numcomps < 3 ? 0 : 1;  // grey serves for all three
    const Channel channels[] = {
        {image.comps[0], width, height}, {image.comps[step], width, height}, {image.comps[2 * step], width, height}};
    if (!std::all_of(std::begin(channels), std::end(channels),
                     [](const Channel& channel) { return channel.IsUsable(); }))
        return 1;
    const auto pack = image.color_space == OPJ_CLRSPC_SYCC && step ? PackYcc : [](int red, int green, int blue) {
        return Pack(red, green, blue);
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const uint32_t pixel = pack(channels[0].At(x, y), channels[1].At(x, y), channels[2].At(x, y));
            std::memcpy(*pixels + size_t(y) * size_t(*pitch) + size_t(x) * 4, &pixel, 4);
        }
    return 0;
}

template <class Function> void Register(const char* name, Function* function) {
    RegisterSymbol("j2k-codec.dll", name, reinterpret_cast<void*>(function));
}

}

void RegisterJ2kCodec() {
    static const bool registered = [] {
        Register<J2kGetVersion>("_J2K_getVersion@0", GetVersion);
        Register<J2kOpenCustom>("_J2K_OpenCustom@8", OpenCustom);
        Register<J2kClose>("_J2K_Close@4", Close);
        Register<J2kGetResolutionDimensions>("_J2K_GetResolutionDimensions@16", GetResolutionDimensions);
        Register<J2kDecode>("_J2K_Decode@20", Decode);
        return true;
    }();
    (void)registered;
}

}

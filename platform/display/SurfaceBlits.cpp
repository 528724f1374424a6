#include "platform/display/SurfaceBlits.h"

#include <cstring>
#include <vector>

namespace platform {
namespace {

// A key is compared without the top byte of 32-bit pixels.
template <class Pixel> constexpr uint32_t colorMask = sizeof(Pixel) == 4 ? 0xFFFFFF : 0xFFFF;

template <class Pixel> void CopyKeyedRow(Pixel* __restrict to, const Pixel* __restrict from, int width, uint32_t key) {
    for (int x = 0; x < width; ++x) to[x] = (from[x] & colorMask<Pixel>) == key ? to[x] : from[x];
}

template <class Pixel> void Copy(const BlitJob& job) {
    const Box& part = job.visible;
    int sourceX = job.source.x + part.x - job.destination.x, sourceY = job.source.y + part.y - job.destination.y;
    uint32_t key = job.key & colorMask<Pixel>;
    size_t rowBytes = part.width * sizeof(Pixel);
    if (!job.keyed && int(rowBytes) == job.to.pitch && int(rowBytes) == job.from.pitch) {
        std::memmove(job.to.At<Pixel>(0, part.y), job.from.At<Pixel>(0, sourceY), rowBytes * part.height);
        return;
    }
    // Within one surface the rows still to be read must not be written first.
    bool upwards = job.to.pixels == job.from.pixels && part.y > sourceY;
    for (int i = 0; i < part.height; ++i) {
        int row = upwards ? part.height - 1 - i : i;
        Pixel* to = job.to.At<Pixel>(part.x, part.y + row);
        const Pixel* from = job.from.At<Pixel>(sourceX, sourceY + row);
        if (job.keyed) CopyKeyedRow(to, from, part.width, key);
        else std::memmove(to, from, rowBytes);
    }
}

// 16.16 positions in the source.
struct Steps {
    explicit Steps(const BlitJob& job)
        : stepX((int64_t(job.source.width) << 16) / job.destination.width),
          stepY((int64_t(job.source.height) << 16) / job.destination.height),
          startX((int64_t(job.source.x) << 16) + stepX * (job.visible.x - job.destination.x)),
          startY((int64_t(job.source.y) << 16) + stepY * (job.visible.y - job.destination.y)) {}
    int64_t stepX, stepY, startX, startY;
};

template <class Pixel> void StretchNearest(const BlitJob& job) {
    const Box& part = job.visible;
    Steps steps(job);
    std::vector<int> columns(part.width);
    for (int x = 0; x < part.width; ++x) columns[x] = int((steps.startX + steps.stepX * x) >> 16);
    std::vector<Pixel> stretched(part.width);
    uint32_t key = job.key & colorMask<Pixel>;

    int last = -1;
    for (int y = 0; y < part.height; ++y) {
        int row = int((steps.startY + steps.stepY * y) >> 16);
        if (row != last) {
            const Pixel* from = job.from.At<Pixel>(0, row);
            for (int x = 0; x < part.width; ++x) stretched[x] = from[columns[x]];
            last = row;
        }
        Pixel* to = job.to.At<Pixel>(part.x, part.y + y);
        if (job.keyed) CopyKeyedRow(to, stretched.data(), part.width, key);
        else std::memcpy(to, stretched.data(), part.width * sizeof(Pixel));
    }
}

// Mixes neighbouring pixels; every source row is widened once and kept while two destination rows need it.
class SmoothStretch {
public:
    explicit SmoothStretch(const BlitJob& job) : job(job), steps(job), columns(job.visible.width) {
        for (int x = 0; x < job.visible.width; ++x) {
            columns[x] = Place(steps.startX + steps.stepX * x, steps.stepX, job.source.x, job.source.width);
        }
        for (Row& row : rows) row.pixels.resize(job.visible.width);
    }

    void Draw() {
        const Box& part = job.visible;
        for (int y = 0; y < part.height; ++y) {
            Sample sample = Place(steps.startY + steps.stepY * y, steps.stepY, job.source.y, job.source.height);
            const uint8_t* upper = Widened(sample.first);
            const uint8_t* lower = Widened(sample.second);
            Mix(job.to.At<uint8_t>(0, part.y + y) + part.x * 4, upper, lower, part.width * 4, sample.weight);
        }
    }

private:
    struct Sample {
        int first = 0, second = 0, weight = 0;  // the second's share, 0 to 255
    };
    struct Row {
        int number = -1;
        std::vector<uint32_t> pixels;
    };

    // Pixel centres of source and destination correspond, and the edge pixels are repeated.
    static Sample Place(int64_t position, int64_t step, int start, int length) {
        int64_t centre = position + step / 2 - 0x8000;
        int64_t least = int64_t(start) << 16, most = int64_t(start + length - 1) << 16;
        centre = centre < least ? least : centre > most ? most : centre;
        int first = int(centre >> 16);
        return {first, first < start + length - 1 ? first + 1 : first, int(centre >> 8) & 255};
    }

    const uint8_t* Widened(int number) {
        Row& row = rows[number & 1];
        if (row.number != number) {
            row.number = number;
            const uint32_t* from = job.from.At<uint32_t>(0, number);
            for (size_t x = 0; x < columns.size(); ++x) {
                const Sample& sample = columns[x];
                row.pixels[x] = MixPixel(from[sample.first], from[sample.second], uint32_t(sample.weight));
            }
        }
        return reinterpret_cast<const uint8_t*>(row.pixels.data());
    }

    static uint32_t MixPixel(uint32_t a, uint32_t b, uint32_t weight) {
        uint32_t even = ((a & 0xFF00FF) * (256 - weight) + (b & 0xFF00FF) * weight) >> 8;
        uint32_t odd = ((a >> 8) & 0xFF00FF) * (256 - weight) + ((b >> 8) & 0xFF00FF) * weight;
        return (even & 0xFF00FF) | (odd & 0xFF00FF00);
    }

    static void Mix(uint8_t* __restrict to, const uint8_t* upper, const uint8_t* lower, int count, int weight) {
        uint16_t below = uint16_t(weight), above = uint16_t(256 - weight);
        for (int i = 0; i < count; ++i) to[i] = uint8_t(uint16_t(upper[i] * above + lower[i] * below) >> 8);
    }

    const BlitJob& job;
    Steps steps;
    std::vector<Sample> columns;
    Row rows[2];
};

template <class Pixel> void Blit(const BlitJob& job) {
    bool sameSize = job.source.width == job.destination.width && job.source.height == job.destination.height;
    if (sameSize) Copy<Pixel>(job);
    else if (job.smooth && !job.keyed && sizeof(Pixel) == 4) SmoothStretch(job).Draw();
    else StretchNearest<Pixel>(job);
}

}

void Blit16(const BlitJob& job) { Blit<uint16_t>(job); }
void Blit32(const BlitJob& job) { Blit<uint32_t>(job); }

}

#pragma once
#include <cstdlib>
#include <filesystem>
#include <string>

#include "framework/display/formats/ImageLib.h"
#include "framework/display/images/MemoryImage.h"

// With ORVESSA_FRAMES naming a folder, keeps a picture there as PNG, for somebody to look at.
inline void KeepFrame(Lumo::MemoryImage& image, const std::string& name) {
    const char* folder = std::getenv("ORVESSA_FRAMES");
    if (!folder) return;
    std::filesystem::create_directories(folder);
    const size_t count = size_t(image.GetWidth()) * image.GetHeight();
    ImageLib::Image frame{image.GetWidth(), image.GetHeight(), {image.GetBits(), image.GetBits() + count}};
    ImageLib::WritePngImage(std::string(folder) + "/" + name + ".png", frame);
}

#pragma once
#include <cstdint>

// What reader and writer of pack files must agree on. A pack is: magic, version, directory, end byte, then the data of
// all entries in the directory's order. Numbers are little-endian.
namespace pak {

constexpr uint8_t Scramble = 0xA7;  // every byte of the file is XORed with it
constexpr uint32_t Magic = 0xBAC04AC0;
constexpr uint32_t Version = 0;
constexpr uint8_t EndOfDirectory = 0x80;

}

#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <vector>

#include "platform/maths/Color.h"

namespace platform {

// A picture in memory. Row 0 of the pixels is at the bottom.
struct Picture {
    int Width = 0, Height = 0;
    std::vector<Color32> Pixels;
};

// Reads a PNG, JPG or WebP file. Any thread may call it. Returns none if the file can't be read, or if the picture has
// more than `mostPixels` or a side of more than 16384.
std::optional<Picture> DecodePicture(std::span<const uint8_t> file, int64_t mostPixels = 40'000'000);
// Like DecodePicture, but reads only the size: Pixels stays empty, and damage behind the header isn't noticed.
std::optional<Picture> MeasurePicture(std::span<const uint8_t> file);
// Reads a photo, and shrinks it until its longer side is at most `longestSide`. JPG files are also turned upright, and
// may have more pixels than DecodePicture allows.
std::optional<Picture> DecodePhoto(std::span<const uint8_t> file, int longestSide);
// Each new pixel is the average of those that it covers. All sizes must be at least 1.
Picture Scaled(int width, int height, std::span<const Color32>, int newWidth, int newHeight);
std::vector<uint8_t> EncodePng(int width, int height, std::span<const Color32>, bool alpha = true);
// `quality` is 1 to 100. JPG drops alpha.
std::vector<uint8_t> EncodeJpg(int width, int height, std::span<const Color32>, int quality);
std::vector<uint8_t> EncodeWebp(int width, int height, std::span<const Color32>, int quality);
// Writes a WebP or JPG if the file has such an extension, else a PNG.
void WritePicture(const std::filesystem::path& file, int width, int height, std::span<const Color32>);

} // namespace platform

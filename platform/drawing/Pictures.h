#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <vector>

#include "platform/maths/Color.h"

namespace platform {

// Pixels with row 0 at the bottom.
struct Picture {
    int Width = 0, Height = 0;
    std::vector<Color32> Pixels;
};

// PNG, JPG and WebP, from any thread. Values are taken as they are stored. None for anything else, a damaged file, or
// more pixels than that: a large screen has 33 million.
std::optional<Picture> DecodePicture(std::span<const uint8_t> file, int64_t mostPixels = 40'000'000);
// One that somebody took: upright, however the camera was held, and its longer side at most that long. A JPG shrinks
// while it is read, so it may have more pixels than others.
std::optional<Picture> DecodePhoto(std::span<const uint8_t> file, int longestSide);
// Each pixel is the mean of those that it covers. All sizes are 1 or more.
Picture Scaled(int width, int height, std::span<const Color32>, int newWidth, int newHeight);
std::vector<uint8_t> EncodePng(int width, int height, std::span<const Color32>, bool alpha = true);
// Quality 1 to 100. Both mix the colours of neighbours; only WebP keeps alpha.
std::vector<uint8_t> EncodeJpg(int width, int height, std::span<const Color32>, int quality);
std::vector<uint8_t> EncodeWebp(int width, int height, std::span<const Color32>, int quality);
// As its extension says: .png for drawings and numbers, .jpg and .webp for whatever looks like a photo.
void WritePicture(const std::filesystem::path& file, int width, int height, std::span<const Color32>);

} // namespace platform

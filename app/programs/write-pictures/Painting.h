#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Curves.h"
#include "platform/maths/Vector.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// Helpers to paint textures. Coordinates run from 0 to 1, starting at the lower left. Tiling textures have period 1.
namespace pictures {

// Returns 1 on a line, falling to 0 at the distance `width`.
inline float Line(float distance, float width) { return 1 - platform::Smooth(0, width, std::fabs(distance)); }

// A grid of numbers, such as the heights of a texture.
class Field {
public:
    Field(int width, int height) : width_(width), height_(height), values_(static_cast<size_t>(width * height)) {}
    Field(int width, int height, const std::function<float(platform::Vector2)>& value);

    int Width() const { return width_; }
    int Height() const { return height_; }
    float& At(int x, int y) { return values_[static_cast<size_t>(y * width_ + x)]; }
    float At(int x, int y) const { return values_[static_cast<size_t>(y * width_ + x)]; }
    float Around(int x, int y) const;            // the field tiles
    float Sample(platform::Vector2 at) const;    // interpolated; the field tiles
    Field Blurred(float pixels) const;           // the field tiles
    void Stretch(float low = 0, float high = 1); // scales the values to this range

private:
    int width_, height_;
    std::vector<float> values_;
};

// Noise from -1 to 1 that tiles, with `wavesX` and `wavesY` waves along the sides. If `wavesY` is 0, it equals
// `wavesX`.
class TiledNoise {
public:
    TiledNoise(int seed, int wavesX, int wavesY = 0) : seed_(seed), x_(wavesX), y_(wavesY > 0 ? wavesY : wavesX) {}
    float operator()(platform::Vector2 at) const;

private:
    int seed_, x_, y_;
};
// The sum of several TiledNoise. Each has half the strength and twice the frequency of the one before.
class TiledClouds {
public:
    TiledClouds(int seed, int waves, int octaves);
    float operator()(platform::Vector2 at) const;

private:
    std::vector<TiledNoise> octaves_;
};

// Voronoi cells around random points, one in each square of a grid that tiles.
class TiledCells {
public:
    TiledCells(int seed, int count) : seed_(seed), count_(count) {}
    struct Place {
        float Near, Next; // distances to the nearest and second nearest point, in squares of the grid
        float Number;     // random number of the cell, 0 to 1
    };
    Place operator()(platform::Vector2 at) const;

private:
    int seed_, count_;
};

class Canvas {
public:
    Canvas(int width, int height, const std::function<platform::Color(platform::Vector2)>& color);
    void Save(const std::filesystem::path& file) const; // creates missing folders; see WritePicture

private:
    int width_, height_;
    std::vector<platform::Color32> pixels_;
};

// Calculates a normal map. `height` is in widths of the picture. Without `alpha`, the map is opaque.
Canvas NormalsOf(const Field& height, const std::function<float(platform::Vector2)>& alpha = {});

// Each of these functions writes one package of pictures. `content` is the content folder.
void WriteCarpetPictures(const std::filesystem::path& content);
void WriteGravelPictures(const std::filesystem::path& content);
void WriteFoundationPictures(const std::filesystem::path& content);
void WriteFishPictures(const std::filesystem::path& content);
void WriteItemPictures(const std::filesystem::path& content);
void WritePlantPictures(const std::filesystem::path& content);
void WriteDecorationPictures(const std::filesystem::path& content);
void WriteScenePictures(const std::filesystem::path& content);
void WriteGamePictures(const std::filesystem::path& content);

} // namespace pictures

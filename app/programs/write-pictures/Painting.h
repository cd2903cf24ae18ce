#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Curves.h"
#include "platform/maths/Vector.h"

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// What the pictures are painted with. Places count from 0 to 1, from the lower left; all textures that repeat do so
// at 1.
namespace pictures {

// The area around a line, 1 on it and 0 from that distance on.
inline float Line(float distance, float width) { return 1 - platform::Smooth(0, width, std::fabs(distance)); }

// A grid of numbers.
class Field {
public:
    Field(int width, int height) : width_(width), height_(height), values_(static_cast<size_t>(width * height)) {}
    Field(int width, int height, const std::function<float(platform::Vector2)>& value);

    int Width() const { return width_; }
    int Height() const { return height_; }
    float& At(int x, int y) { return values_[static_cast<size_t>(y * width_ + x)]; }
    float At(int x, int y) const { return values_[static_cast<size_t>(y * width_ + x)]; }
    float Around(int x, int y) const;            // as if the field repeated
    float Sample(platform::Vector2 at) const;    // blended, and repeating
    Field Blurred(float pixels) const;           // over its edges, as if it repeated
    void Stretch(float low = 0, float high = 1); // to this range

private:
    int width_, height_;
    std::vector<float> values_;
};

// Noise that repeats at 1: so many waves from edge to edge. −1 to 1.
class TiledNoise {
public:
    TiledNoise(int seed, int wavesX, int wavesY = 0) : seed_(seed), x_(wavesX), y_(wavesY > 0 ? wavesY : wavesX) {}
    float operator()(platform::Vector2 at) const;

private:
    int seed_, x_, y_;
};
// Several of them, each half as strong and twice as fine as the last.
class TiledClouds {
public:
    TiledClouds(int seed, int waves, int octaves);
    float operator()(platform::Vector2 at) const;

private:
    std::vector<TiledNoise> octaves_;
};

// Cells around random points, one in each square of a grid that repeats at 1.
class TiledCells {
public:
    TiledCells(int seed, int count) : seed_(seed), count_(count) {}
    struct Place {
        float Near, Next; // distances to the two nearest points, in squares
        float Number;     // of the cell, 0 to 1
    };
    Place operator()(platform::Vector2 at) const;

private:
    int seed_, count_;
};

class Canvas {
public:
    Canvas(int width, int height, const std::function<platform::Color(platform::Vector2)>& color);
    void Save(const std::filesystem::path& file) const; // with its folders, see WritePicture

private:
    int width_, height_;
    std::vector<platform::Color32> pixels_;
};

// The normals of a relief, whose heights are in parts of the picture's width.
Canvas NormalsOf(const Field& height, const std::function<float(platform::Vector2)>& alpha = {});

// One per package; the folder is content/.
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

#include "Painting.h"

#include "platform/drawing/Pictures.h"
#include "platform/maths/Noise.h"

#include <algorithm>

namespace pictures {

using namespace platform;

namespace {

Vector2 MiddleOf(int x, int y, int width, int height) {
    return {(static_cast<float>(x) + 0.5f) / static_cast<float>(width),
            (static_cast<float>(y) + 0.5f) / static_cast<float>(height)};
}

int Wrapped(int i, int size) { return (i % size + size) % size; }

} // namespace

Field::Field(int width, int height, const std::function<float(Vector2)>& value) : Field(width, height) {
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) At(x, y) = value(MiddleOf(x, y, width, height));
}

float Field::Around(int x, int y) const { return At(Wrapped(x, width_), Wrapped(y, height_)); }

float Field::Sample(Vector2 at) const {
    const float x = at.x * static_cast<float>(width_) - 0.5f, y = at.y * static_cast<float>(height_) - 0.5f;
    const int left = FloorToInt(x), low = FloorToInt(y);
    const float u = x - static_cast<float>(left), v = y - static_cast<float>(low);
    return Lerp(Lerp(Around(left, low), Around(left + 1, low), u),
                Lerp(Around(left, low + 1), Around(left + 1, low + 1), u), v);
}

Field Field::Blurred(float pixels) const {
    const int reach = std::max(1, CeilToInt(static_cast<double>(pixels * 2.5f)));
    std::vector<float> weights;
    float sum = 0;
    for (int i = -reach; i <= reach; ++i) {
        const float x = static_cast<float>(i) / pixels;
        sum += weights.emplace_back(std::exp(-x * x / 2));
    }
    Field rows(width_, height_), both(width_, height_);
    const auto blur = [&](const Field& from, Field& to, int dx, int dy) {
        for (int y = 0; y < height_; ++y)
            for (int x = 0; x < width_; ++x) {
                float value = 0;
                for (int i = -reach; i <= reach; ++i)
                    value += weights[static_cast<size_t>(i + reach)] * from.Around(x + i * dx, y + i * dy);
                to.At(x, y) = value / sum;
            }
    };
    blur(*this, rows, 1, 0);
    blur(rows, both, 0, 1);
    return both;
}

void Field::Stretch(float low, float high) {
    const auto [least, most] = std::ranges::minmax(values_);
    for (float& value : values_) value = low + (high - low) * InverseLerp(least, most, value);
}

namespace {

// Returns a pseudorandom number from 0 to 1 for a grid point.
float Dice(int seed, int x, int y) {
    uint32_t h = static_cast<uint32_t>(seed) * 0x9E3779B9u + static_cast<uint32_t>(x) * 0x85EBCA6Bu +
                 static_cast<uint32_t>(y) * 0xC2B2AE35u;
    h = (h ^ h >> 15) * 0x2C1B3C6Du;
    h = (h ^ h >> 12) * 0x297A2D39u;
    return static_cast<float>((h ^ h >> 15) >> 8) / 16777216.0f;
}

} // namespace

float TiledNoise::operator()(Vector2 at) const {
    const float x = at.x * static_cast<float>(x_), y = at.y * static_cast<float>(y_);
    const float left = std::floor(x), low = std::floor(y);
    const auto corner = [&](int dx, int dy) {
        const float angle =
            2 * Pi * Dice(seed_, Wrapped(static_cast<int>(left) + dx, x_), Wrapped(static_cast<int>(low) + dy, y_));
        return std::cos(angle) * (x - left - static_cast<float>(dx)) +
               std::sin(angle) * (y - low - static_cast<float>(dy));
    };
    const auto ease = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    const float u = ease(x - left), v = ease(y - low);
    return Clamp(Lerp(Lerp(corner(0, 0), corner(1, 0), u), Lerp(corner(0, 1), corner(1, 1), u), v) * 1.5f, -1.0f, 1.0f);
}

TiledClouds::TiledClouds(int seed, int waves, int octaves) {
    for (int i = 0; i < octaves; ++i) octaves_.emplace_back(seed + i, waves << i);
}

float TiledClouds::operator()(Vector2 at) const {
    float sum = 0, share = 0.55f;
    for (const TiledNoise& octave : octaves_) {
        sum += octave(at) * share;
        share *= 0.5f;
    }
    return sum;
}

TiledCells::Place TiledCells::operator()(Vector2 at) const {
    const float x = at.x * static_cast<float>(count_), y = at.y * static_cast<float>(count_);
    const int left = FloorToInt(static_cast<double>(x)), low = FloorToInt(static_cast<double>(y));
    Place place{9, 9, 0};
    for (int cy = low - 1; cy <= low + 1; ++cy)
        for (int cx = left - 1; cx <= left + 1; ++cx) {
            const int wx = Wrapped(cx, count_), wy = Wrapped(cy, count_);
            const Vector2 point(static_cast<float>(cx) + Dice(seed_, wx, wy),
                                static_cast<float>(cy) + Dice(seed_ + 1, wx, wy));
            const float away = Distance(point, Vector2(x, y));
            if (away < place.Near)
                place = {away, place.Near, Dice(seed_ + 2, wx, wy)};
            else
                place.Next = Min(place.Next, away);
        }
    return place;
}

Canvas::Canvas(int width, int height, const std::function<Color(Vector2)>& color) : width_(width), height_(height) {
    pixels_.reserve(static_cast<size_t>(width * height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) pixels_.emplace_back(color(MiddleOf(x, y, width, height)));
}

void Canvas::Save(const std::filesystem::path& file) const {
    std::filesystem::create_directories(file.parent_path());
    WritePicture(file, width_, height_, pixels_);
}

Canvas NormalsOf(const Field& height, const std::function<float(Vector2)>& alpha) {
    const float perPixel = static_cast<float>(height.Width()) / 2;
    return {height.Width(), height.Height(), [&](Vector2 at) {
                const int x = FloorToInt(static_cast<double>(at.x * static_cast<float>(height.Width())));
                const int y = FloorToInt(static_cast<double>(at.y * static_cast<float>(height.Height())));
                const Vector3 normal = Vector3((height.Around(x - 1, y) - height.Around(x + 1, y)) * perPixel,
                                               (height.Around(x, y - 1) - height.Around(x, y + 1)) * perPixel, 1)
                                           .Normalized();
                return Color(normal.x * 0.5f + 0.5f, normal.y * 0.5f + 0.5f, normal.z * 0.5f + 0.5f,
                             alpha ? alpha(at) : 1);
            }};
}

} // namespace pictures

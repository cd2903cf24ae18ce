#include "Painting.h"

#include "platform/drawing/Pictures.h"
#include "platform/maths/Noise.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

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

float TiledNoise::operator()(Vector2 at) const {
    const float waves = static_cast<float>(waves_);
    const float x = at.x * waves, y = at.y * waves, left = std::floor(x), low = std::floor(y);
    const auto corner = [&](int dx, int dy) {
        const int cx = Wrapped(static_cast<int>(left) + dx, waves_), cy = Wrapped(static_cast<int>(low) + dy, waves_);
        uint32_t h = static_cast<uint32_t>(seed_) * 0x9E3779B9u + static_cast<uint32_t>(cy * waves_ + cx) * 0x85EBCA6Bu;
        h = (h ^ h >> 15) * 0x2C1B3C6Du;
        h = (h ^ h >> 12) * 0x297A2D39u;
        const float angle = static_cast<float>(h ^ h >> 15) / 4294967296.0f * 2 * Pi;
        return std::cos(angle) * (x - left - static_cast<float>(dx)) +
               std::sin(angle) * (y - low - static_cast<float>(dy));
    };
    const auto ease = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    const float u = ease(x - left), v = ease(y - low);
    return Clamp(Lerp(Lerp(corner(0, 0), corner(1, 0), u), Lerp(corner(0, 1), corner(1, 1), u), v) * 1.5f, -1.0f, 1.0f);
}

Canvas::Canvas(int width, int height, const std::function<Color(Vector2)>& color) : width_(width), height_(height) {
    pixels_.reserve(static_cast<size_t>(width * height));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) pixels_.emplace_back(color(MiddleOf(x, y, width, height)));
}

void Canvas::Save(const std::filesystem::path& file) const {
    std::filesystem::create_directories(file.parent_path());
    const bool alpha = std::ranges::any_of(pixels_, [](Color32 pixel) { return pixel.a < 255; });
    const std::vector<uint8_t> png = EncodePng(width_, height_, pixels_, alpha);
    std::ofstream out(file, std::ios::binary);
    out.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
    if (!out) throw std::runtime_error("can't write " + file.string());
}

Canvas NormalsOf(const Field& height, float strength) {
    const float perPixel = strength * static_cast<float>(height.Width()) / 2;
    return {height.Width(), height.Height(), [&](Vector2 at) {
                const int x = FloorToInt(static_cast<double>(at.x * static_cast<float>(height.Width())));
                const int y = FloorToInt(static_cast<double>(at.y * static_cast<float>(height.Height())));
                const Vector3 normal = Vector3((height.Around(x - 1, y) - height.Around(x + 1, y)) * perPixel,
                                               (height.Around(x, y - 1) - height.Around(x, y + 1)) * perPixel, 1)
                                           .Normalized();
                return Color(normal.x * 0.5f + 0.5f, normal.y * 0.5f + 0.5f, normal.z * 0.5f + 0.5f);
            }};
}

} // namespace pictures

#pragma once

#include "platform/drawing/Texture.h"

#include <string>

namespace platform {

// A part of a picture. Pixels count from the lower left.
struct Sprite {
    Ref<Texture> Picture;
    Rect Area;
    Vector4 Borders;           // left, bottom, right, top: what keeps its size when the sprite is stretched
    Vector2 Pivot{0.5f, 0.5f}; // fraction of the area
    float PixelsPerUnit = 1;
    std::string Name; // its path, if it has one

    explicit operator bool() const { return static_cast<bool>(Picture); }
    friend bool operator==(const Sprite&, const Sprite&) = default;
    auto Members() const { return std::tie(Picture, Area, Borders, Pivot, PixelsPerUnit); }
};

} // namespace platform

#pragma once

#include "platform/maths/Geometry.h"

#include <optional>

namespace kt7 {

// Which part of a picture stands behind a frame. The picture covers the frame at any time.
class CropFrame {
public:
    static constexpr float MostZoom = 8; // times the smallest size

    // Sizes of the picture in pixels, and of the frame in units.
    CropFrame(platform::Vector2 picture, platform::Vector2 frame);

    void Move(platform::Vector2 units);
    // The point of the picture at `at`, in units from the middle of the frame, stays there.
    void Zoom(float factor, platform::Vector2 at);

    // For the view: where the picture's middle lies, from the middle of the frame, and how large it is, in units.
    platform::Vector2 Offset() const { return (picture_ * 0.5f - center_) * scale_; }
    platform::Vector2 Size() const { return picture_ * scale_; }
    // What is inside, in pixels from the lower left; at least one.
    platform::RectInt Inside() const;

private:
    void Hold();

    const platform::Vector2 picture_, frame_;
    const float least_;        // units per pixel at which the picture just covers the frame
    float scale_ = least_;     // units per pixel
    platform::Vector2 center_; // pixel in the middle of the frame
};

// What a cropped picture shrinks to.
platform::Vector2Int SizeOfCrop(platform::Vector2Int cropped, std::optional<int> maximumWidth);

} // namespace kt7

#pragma once

#include "platform/maths/Geometry.h"

#include <optional>

namespace kt7 {

// The part of a picture that is visible in a crop frame. The picture fills the whole frame.
class CropFrame {
public:
    static constexpr float MostZoom = 8; // relative to the scale at which the picture just fills the frame

    // `picture` is a size in pixels, `frame` a size in UI units.
    CropFrame(platform::Vector2 picture, platform::Vector2 frame);

    void Move(platform::Vector2 units);
    // Scales the picture by `factor` around the point `at`, in UI units from the frame's centre.
    void Zoom(float factor, platform::Vector2 at);

    // Where to draw the picture, in UI units: its centre relative to the frame's centre, and its size.
    platform::Vector2 Offset() const { return (picture_ * 0.5f - center_) * scale_; }
    platform::Vector2 Size() const { return picture_ * scale_; }
    // The visible part in pixels, measured from the picture's lower left corner.
    platform::RectInt Inside() const;

private:
    // Moves the picture back if a part of the frame is empty.
    void Hold();

    const platform::Vector2 picture_, frame_;
    const float least_;        // units per pixel at which the picture just fills the frame
    float scale_ = least_;     // units per pixel
    platform::Vector2 center_; // the pixel at the frame's centre
};

// Returns the size to which a cropped picture is scaled: with the same ratio, but at most `maximumWidth` wide.
platform::Vector2Int SizeOfCrop(platform::Vector2Int cropped, std::optional<int> maximumWidth);

} // namespace kt7

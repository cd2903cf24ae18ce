/*
 * Computes which part of a picture shows through a frame while the player drags and zooms, and how
 * large the crop becomes. The centre is kept in picture pixels and the scale in frame units per
 * pixel; Move and Zoom end with Hold, which keeps the frame covered.
 */
#include "ui/flows/CropFrame.h"

#include <algorithm>
#include <cmath>

namespace kt7 {

using platform::Vector2, platform::Vector2Int;

// The larger ratio makes the picture cover the frame both ways: 4000 x 3000 in 400 x 400 gives
// max(0.1, 0.133) = 0.133.
CropFrame::CropFrame(Vector2 picture, Vector2 frame)
    : picture_(picture),
      frame_(frame),
      least_(std::max(frame.x / picture.x, frame.y / picture.y)),
      center_(picture * 0.5f) {}

void CropFrame::Move(Vector2 units) {
    // Dragging right moves the centre left: 10 units at scale 0.5 are 20 pixels.
    center_ = center_ - units / scale_;
    Hold();
}

void CropFrame::Zoom(float factor, Vector2 at) {
    // Remembers the pixel under `at`, measured from the frame's centre, to put it back there after
    // the scale has been clamped.
    const Vector2 under = center_ + at / scale_;
    scale_ = std::clamp(scale_ * factor, least_, least_ * MostZoom);
    center_ = under - at / scale_;
    Hold();
}

void CropFrame::Hold() {
    for (int axis = 0; axis < 2; ++axis) {
        // Without the minimum, rounding could make the lower bound exceed the upper one, which
        // std::clamp doesn't permit.
        const float half = std::min(frame_[axis] / scale_, picture_[axis]) / 2;
        center_[axis] = std::clamp(center_[axis], half, picture_[axis] - half);
    }
}

platform::RectInt CropFrame::Inside() const {
    int low[2], size[2];
    for (int axis = 0; axis < 2; ++axis) {
        const int all = static_cast<int>(picture_[axis]);
        size[axis] = std::clamp(static_cast<int>(std::lround(frame_[axis] / scale_)), 1, all);
        const float start = center_[axis] - static_cast<float>(size[axis]) / 2;
        // Uses the rounded size, so position plus size can't pass the picture's edge.
        low[axis] = std::clamp(static_cast<int>(std::lround(start)), 0, all - size[axis]);
    }
    return {low[0], low[1], size[0], size[1]};
}

// Only shrinks: 4000 x 3000 with a maximum of 1024 gives 1024 x 768. A maximum below 1 is ignored.
Vector2Int SizeOfCrop(Vector2Int cropped, std::optional<int> maximumWidth) {
    if (!maximumWidth || *maximumWidth >= cropped.x || *maximumWidth < 1) return cropped;
    const float ratio = static_cast<float>(cropped.x) / static_cast<float>(cropped.y);
    const float height = std::nearbyint(static_cast<float>(*maximumWidth) / ratio); // rounds halves to the even number
    return {*maximumWidth, std::max(static_cast<int>(height), 1)};
}

} // namespace kt7

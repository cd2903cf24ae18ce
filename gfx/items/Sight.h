#pragma once

#include "platform/maths/Geometry.h"

#include <initializer_list>
#include <optional>

namespace platform {
class Camera;
class SceneObject;
} // namespace platform

namespace kt7 {

// Returns whether the camera may see any part of the box.
bool Sees(const platform::Camera& camera, const platform::Box& box);

// Returns the rectangle around the meshes of `parts`, in pixels of the screen. None if no part of
// them is in front of the camera.
std::optional<platform::Rect> BoundsOnScreen(std::initializer_list<const platform::SceneObject*> parts,
                                             const platform::Camera& camera);

} // namespace kt7

#pragma once

#include "platform/maths/Geometry.h"

#include <initializer_list>
#include <optional>

namespace platform {
class Camera;
class SceneObject;
} // namespace platform

namespace kt7 {

// Whether any of the box may be in the picture.
bool Sees(const platform::Camera& camera, const platform::Box& box);

// Around all that is drawn of these, in pixels; none while nothing is.
std::optional<platform::Rect> BoundsOnScreen(std::initializer_list<const platform::SceneObject*> parts,
                                             const platform::Camera& camera);

} // namespace kt7

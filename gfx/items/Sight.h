#pragma once

namespace platform {
class Camera;
struct Box;
} // namespace platform

namespace kt7 {

// Whether any of the box may be in the picture.
bool Sees(const platform::Camera& camera, const platform::Box& box);

} // namespace kt7

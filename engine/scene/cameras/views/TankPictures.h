#pragma once

#include "platform/scene/Component.h"

#include <cstdint>
#include <vector>

namespace platform {
class Camera;
class RenderTexture;
class Texture2D;
} // namespace platform

namespace Shoalcore {

class AquariumCamera;
class IAquarium;
class OrbitView;
class SideView;
class TankEye;

class TankPictures {
public:
    TankPictures(AquariumCamera& camera, TankEye& eye, OrbitView& orbit, SideView& side)
        : camera_(camera), eye_(eye), orbit_(orbit), side_(side) {}

    platform::Ref<platform::Texture2D> Thumbnail(IAquarium& aquarium); // null during a platform::Rehearsal
    platform::Ref<platform::RenderTexture> Screenshot(platform::Camera& camera, bool highQuality);

private:
    AquariumCamera& camera_;
    TankEye& eye_;
    OrbitView& orbit_;
    SideView& side_;
};

} // namespace Shoalcore

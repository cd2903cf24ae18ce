#pragma once

#include "engine/contract/items/IAquariumItem.h"

#include <vector>

namespace platform {
class Camera;
}

namespace Shoalcore {

// Lets drops fall on a part of the water's surface.
struct WaterSurfaceRippleEmitter {
    platform::Rect emitRect; // x and z in the tank
    float power = 1;         // highest speed of a drop, in cm/s
    float dropsPerSecond = 1;
    float leftOverSeconds = 0; // time since the last drop
};

class IWaterSurface : public virtual IAquariumItem {
public:
    ~IWaterSurface() override;

    virtual platform::Collider* SurfaceCollider() const = 0; // a trigger above the water, or null
    virtual std::vector<WaterSurfaceRippleEmitter>& rippleEmitters() = 0;
    virtual void AddWave(platform::Vector3 point, float velocity) = 0;
    virtual void AddJellyHitWave(platform::Vector3 point) = 0;

    virtual void SetNightMode(bool night) = 0;
    virtual void SetIsDynamic(bool dynamic) = 0; // whether waves are simulated
    virtual void SetCamera(platform::Camera* camera) = 0;
    // Returns whether this height is above the surface, and shows the surface's side that is visible from there.
    virtual bool IsViewedFromAbove(float cameraHeight) = 0;
    virtual std::optional<platform::Vector3> WaterHitPosition(platform::Vector2 screenPosition) const = 0;
    // If the player has tapped the water from above, makes a wave and a sound and returns true.
    virtual bool FingerDidHitWaterSurface(platform::Vector2 screenPosition) = 0;
};

} // namespace Shoalcore

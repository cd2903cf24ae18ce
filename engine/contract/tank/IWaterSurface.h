#pragma once

#include "engine/contract/items/IAquariumItem.h"

#include <vector>

namespace platform {
class Camera;
}

namespace Shoalcore {

// Lets drops fall on a part of the water.
struct WaterSurfaceRippleEmitter {
    platform::Rect emitRect; // x and z in the tank
    float power = 1;         // speed of the highest wave
    float dropsPerSecond = 1;
    float leftOverSeconds = 0; // since the last drop
};

class IWaterSurface : public virtual IAquariumItem {
public:
    ~IWaterSurface() override;

    virtual platform::Collider* SurfaceCollider() const = 0; // a trigger above the water; or none
    virtual std::vector<WaterSurfaceRippleEmitter>& rippleEmitters() = 0;
    virtual void AddWave(platform::Vector3 point, float velocity) = 0;
    virtual void AddJellyHitWave(platform::Vector3 point) = 0;

    virtual void SetNightMode(bool night) = 0;
    virtual void SetIsDynamic(bool dynamic) = 0; // waves run
    virtual void SetCamera(platform::Camera* camera) = 0;
    virtual bool IsViewedFromAbove(float cameraHeight) = 0; // and shows that side
    virtual std::optional<platform::Vector3> WaterHitPosition(platform::Vector2 screenPosition) const = 0;
    virtual bool FingerDidHitWaterSurface(platform::Vector2 screenPosition) = 0;
};

} // namespace Shoalcore

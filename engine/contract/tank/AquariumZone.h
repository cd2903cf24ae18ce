#pragma once

#include "engine/contract/tank/TankEnums.h"
#include "platform/maths/Geometry.h"

namespace Shoalcore {

// A part of the water where creatures like to go. Lengths in cm.
class AquariumZone {
public:
    explicit AquariumZone(ZoneType type) : zoneType_(type) {}
    virtual ~AquariumZone();

    ZoneType zoneType() const { return zoneType_; }
    virtual bool IsInside(platform::Vector3 point) const = 0;
    // Returns whether going straight from `point` in this direction leads into the zone. Always true inside the zone.
    virtual bool IsPointingTowards(platform::Vector3 point, platform::Vector3 direction) const = 0;
    virtual platform::Vector3 GetRandomPointInsideZone() const = 0;
    virtual platform::Vector3 GetClosestPointInZone(platform::Vector3 point) const = 0;

private:
    ZoneType zoneType_;
};

class RectAquariumZone final : public AquariumZone {
public:
    RectAquariumZone(const platform::Box& bounds, ZoneType type) : AquariumZone(type), bounds_(bounds) {}

    bool IsInside(platform::Vector3 point) const override { return bounds_.Contains(point); }
    bool IsPointingTowards(platform::Vector3 point, platform::Vector3 direction) const override;
    platform::Vector3 GetRandomPointInsideZone() const override;
    platform::Vector3 GetClosestPointInZone(platform::Vector3 point) const override { return bounds_.Closest(point); }

private:
    platform::Box bounds_;
};

class SphereAquariumZone final : public AquariumZone {
public:
    SphereAquariumZone(platform::Vector3 center, float radius, ZoneType type)
        : AquariumZone(type), center_(center), radius_(radius) {}

    bool IsInside(platform::Vector3 point) const override {
        return platform::SqrDistance(point, center_) <= radius_ * radius_;
    }
    bool IsPointingTowards(platform::Vector3 point, platform::Vector3 direction) const override;
    platform::Vector3 GetRandomPointInsideZone() const override; // more likely near the centre
    platform::Vector3 GetClosestPointInZone(platform::Vector3 point) const override;

private:
    platform::Vector3 center_;
    float radius_;
};

} // namespace Shoalcore

#pragma once

#include "core/callbacks/Action.h"
#include "platform/maths/Geometry.h"

namespace Shoalcore {

class ICreature;

// Moves jellyfish. Their water is an upright cylinder around the origin.
class IJellySolver {
public:
    virtual ~IJellySolver();

    virtual void SetCylinder(float radius, float halfHeight, float waterLevel) = 0;
    virtual void SetWaterHit(kt7::Action<platform::Vector3> hit) = 0; // called when a jellyfish touches the surface
    // `height` gets a point and the size of a jellyfish, and returns the y of the ground below the point. If the point
    // is in the ground, `height` also stirs up dust, unless the size is 0.
    virtual void SetGround(kt7::Func<float, platform::Vector3, float> height) = 0;
    virtual bool Paused() const = 0;
    virtual void SetPaused(bool paused) = 0;
    virtual ICreature* GetClosestIntersecting(const platform::Ray& ray) const = 0; // null if the ray hits none
};

} // namespace Shoalcore

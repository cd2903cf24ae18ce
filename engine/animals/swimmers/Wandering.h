#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>

namespace platform {
class RigidBody;
}

namespace Shoalcore {

// The direction in which an animal swims. Without a target, it changes at random and leads around obstacles.
class Wandering {
public:
    struct Habits {
        float turn = 0.375f;   // maximum turn to the left or right at a time, in radians
        float climb = 1;       // 0 to 1; low for animals that stay near the ground
        float climbAround = 1; // like `climb`, while it swims around an obstacle
    };
    explicit Wandering(Habits habits) : habits_(habits) {}

    platform::Vector3 targetVector; // of length 1

    void Wander(float seconds);
    // Turns away from an obstacle on these layers. Returns false if there is none within `distance` ahead.
    bool Avoid(const platform::RigidBody& head, float distance, uint32_t layers);
    void RefreshWanderAngle(); // lets it wander on in the present direction
    void Rise() { wanderAngleY_ = MostSlope; }

private:
    static constexpr float MostSlope = 0.8f; // radians

    void SetNextWanderAngleTime();

    Habits habits_;
    float wanderAngleXZ_ = 0, wanderAngleY_ = 0;
    float nextWanderAngleChangeSec_ = 0;
};

} // namespace Shoalcore

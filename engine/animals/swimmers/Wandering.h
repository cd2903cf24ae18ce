#pragma once

#include "platform/maths/Vector.h"

#include <cstdint>

namespace platform {
class RigidBody;
}

namespace Shoalcore {

// Where a swimming animal heads as long as nothing calls it: a way that changes softly, and leads round what is ahead.
class Wandering {
public:
    struct Habits {
        float turn = 0.375f;   // radians by which the heading changes at most at a time
        float climb = 1;       // share of what it could rise by, for those that keep to the ground
        float climbAround = 1; // likewise when it swims round something
    };
    explicit Wandering(Habits habits) : habits_(habits) {}

    platform::Vector3 targetVector; // of length 1

    void Wander(float seconds);
    // Turns away when something on these layers lies within that distance ahead.
    bool Avoid(const platform::RigidBody& head, float distance, uint32_t layers);
    void RefreshWanderAngle(); // it goes on wandering the way that it swims now
    void Rise() { wanderAngleY_ = MostSlope; }

private:
    static constexpr float MostSlope = 0.8f; // radians

    void SetNextWanderAngleTime();

    Habits habits_;
    float wanderAngleXZ_ = 0, wanderAngleY_ = 0;
    float nextWanderAngleChangeSec_ = 0;
};

} // namespace Shoalcore

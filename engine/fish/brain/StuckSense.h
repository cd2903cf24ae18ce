#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <functional>

namespace Shoalcore {

class N_Fish;

// Notices that a fish doesn't get on: it hardly moves between walls, or it wants to go far and stays where it is.
class StuckSense {
public:
    struct Motion {
        platform::Vector3 Velocity, Spin, Position; // of the neck
    };

    explicit StuckSense(const N_Fish& fish) : fish_(fish) {}

    // Each physics step, with the speed that it wants, in cm a second. It asks whether there are so many walls around.
    bool Feel(const Motion& motion, float wantedSpeed, const std::function<bool(int)>& hasWallsAround);
    // Takes all samples anew; relaxed, it is content for a while.
    void Begin(bool relaxed);
    // How hard it breaks out, in lengths a second. Who is wedged in tries harder each time.
    float NextBreakout();

private:
    struct Sample {
        platform::Vector3 velocity, spin, way;
    };
    void Add(const Sample& sample, float sign);
    bool HardlyMoves(const Motion& motion, const std::function<bool(int)>& hasWallsAround);
    bool GetsNowhere(float wantedSpeed);

    const N_Fish& fish_;

    static constexpr int SampleCount = 30;
    std::array<Sample, SampleCount + 1> samples_{}; // a ring
    int first_ = 0, count_ = 0;
    Sample sum_;
    platform::Vector3 lastPosition_;

    // Since it last got on.
    struct Rest {
        platform::Vector3 place, heading;
        float seconds = 0, wanted = 0; // cm that it should have come far
    } rest_;

    double lastBreakout_ = -100; // seconds
    float breakoutSpeed_ = 1;
};

} // namespace Shoalcore

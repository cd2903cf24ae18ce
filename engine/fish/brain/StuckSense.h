#pragma once

#include "platform/maths/Vector.h"

#include <array>
#include <functional>

namespace Shoalcore {

class N_Fish;

// Notices that a fish is stuck: it hardly moves, or it wants to swim far but stays where it is.
class StuckSense {
public:
    struct Motion {
        platform::Vector3 Velocity, Spin, Position; // of the neck
    };

    explicit StuckSense(const N_Fish& fish) : fish_(fish) {}

    // Returns true if the fish is stuck. Call it in each physics step. `wantedSpeed` is in cm per second.
    // `hasWallsAround(n)` must tell whether there are at least n walls around the fish.
    bool Feel(const Motion& motion, float wantedSpeed, const std::function<bool(int)>& hasWallsAround);
    // Forgets all measurements, so a slow fish doesn't count as stuck for the next 0.6 seconds.
    void Begin();
    // Returns the speed at which the fish should break free, in lengths per second. It doubles, up to a limit, if the
    // last attempt was only a few seconds ago.
    float NextBreakout();

private:
    struct Sample {
        platform::Vector3 velocity, spin, way;
    };
    void Add(const Sample& sample, float sign);
    bool HardlyMoves(const Motion& motion, const std::function<bool(int)>& hasWallsAround);
    bool GetsNowhere(const Motion& motion, float wantedSpeed);

    const N_Fish& fish_;

    static constexpr int SampleCount = 30;
    std::array<Sample, SampleCount + 1> samples_{}; // ring buffer
    int first_ = 0, count_ = 0;
    Sample sum_;
    platform::Vector3 lastPosition_;

    // Where the fish last made progress, and what it has done since.
    struct Rest {
        platform::Vector3 place, heading;
        float seconds = 0, wanted = 0; // wanted: cm that the fish has tried to swim
    } rest_;

    double lastBreakout_ = -100; // time in seconds
    float breakoutSpeed_ = 1;
};

} // namespace Shoalcore

#pragma once

namespace Shoalcore {

// Constants for the way in which fish swim, tuned by eye. Lengths in cm, times in seconds, angles in degrees.
struct SwimTuning {
    float PullForce = 10;        // factor of the acceleration towards the next place
    float LookForce = 100;       // turns the head towards where it wants to go
    float BeatForce = 400;       // turns the head with the beat of the tail
    float LookDamping = 0.0001f; // of LookForce and BeatForce, relative to them
    float MostTurnForce = 400;   // limit of the force that turns the head; with more, a long tail would strike out
    float TiltShare = 0.25f;     // how much the body follows when the head turns up or down

    float LightestInFlow = 0.1f;  // mass in grams: the flow would throw lighter bodies about
    float OffTheGlass = 0.2f;     // distance that the spine keeps from the glass
    float StepsAhead = 5;         // number of physics steps in which a fish foresees the glass
    float StepsAheadPerCm = 0.5f; // the same per cm of the fish's length; the larger number of steps counts

    // The wave along the body. Speeds in radians of its phase per second.
    struct {
        float LeastSpeed = 3;
        float UsualSpeed = 25;      // in slow swimming, for a fish of 1 cm; is divided by the root of the length
        float Easiest = 0.8f;       // factor of the swing in slow swimming
        float Drifting = 0.15f;     // below this share of the usual speed, as in sleep, the tail comes to rest
        float LeastSwing = 10;      // for species whose swimMotionAngle is smaller
        float MostSwing = 20;       // limit of the swing
        float HalvedAt = 25;        // at this speed a body only follows half of the swing, so the swing is doubled
        float HeadShare = 0.2f;     // of the swing, for the front of the body
        float TailShare = 3;        // of the swing, for the end of the tail
        float FinLift = 0.4f;       // 0: the tail fin turns about its middle, 1: about its root
        float Lag = 200;            // lag of the phase at the tail, compared with the neck
        float Stiffness = 600;      // at the neck of a body at rest
        float StiffnessBySpeed = 6; // factor of the squared speed; from this speed on, BeatForce acts fully
        float MostStiffness = 3000;
        float Damping = 0.03f;   // relative to the stiffness
        float UsualSegments = 6; // bodies with more segments need more strength, since each one moves all behind it
    } Wave;

    // Small fish that are in no hurry beat their tail a few times, and then glide.
    struct {
        float SmallFish = 10;   // fish up to this length glide fully
        float LargeFish = 30;   // fish from this length on never glide
        float Beats = 2;        // smallest number of beats before a glide
        float MoreBeats = 4;    // largest number of additional beats
        float Time = 0.5f;      // shortest time of a glide
        float MoreTime = 1;     // longest additional time
        float Fastest = 1.3f;   // speed while beating, relative to a fish that never glides
        float Slowest = 0.3f;   // speed while gliding, relative to a fish that never glides
        float SpeedsUp = 1;     // how quickly the speed rises, per second
        float SlowsDown = 1.2f; // how quickly the speed falls, per second
        float Stills = 4;       // how quickly the tail stops and starts, per second
    } Glide;
};

inline constexpr SwimTuning Tuning{};

} // namespace Shoalcore

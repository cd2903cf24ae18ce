#pragma once

namespace Shoalcore {

// All that was tuned by eye about how fish swim. Lengths in cm, times in seconds, angles in degrees.
struct SwimTuning {
    float PullForce = 10;        // along the way, times what would reach the next place in one step
    float LookForce = 100;       // turns the head towards where it wants to go
    float BeatForce = 400;       // turns it with the beat of the tail
    float LookDamping = 0.0001f; // of both, as a share of their force
    float MostTurnForce = 400;   // a long tail would strike out
    float TiltShare = 0.25f;     // of the head's turning up and down, for the body

    float LightestInFlow = 0.1f;  // lighter bodies would be thrown about
    float OffTheGlass = 0.2f;     // that the spine keeps
    float StepsAhead = 5;         // in which fish see the glass coming: at least,
    float StepsAheadPerCm = 0.5f; // and by their length

    // The wave along the body. Speeds in radians of its phase per second.
    struct {
        float LeastSpeed = 3;
        float UsualSpeed = 25;      // in slow swimming, of a fish of 1 cm; less by the root of its length
        float Easiest = 0.8f;       // share of the swing then
        float Drifting = 0.15f;     // share of the usual effort, below which the tail comes to rest: asleep, or ill
        float LeastSwing = 10;      // at the middle of the body
        float MostSwing = 20;       // likewise
        float HalvedAt = 25;        // speed at which a body follows half of the swing
        float HeadShare = 0.2f;     // of the swing
        float TailShare = 3;        // likewise
        float FinLift = 0.4f;       // how far the tail fin turns about its root, not its middle
        float Lag = 200;            // from neck to tail
        float Stiffness = 600;      // of a body at rest, at its neck
        float StiffnessBySpeed = 6; // times the square of the wave's speed
        float MostStiffness = 3000;
        float Damping = 0.03f;   // as a share of the stiffness
        float UsualSegments = 6; // shorter ones need more strength: each moves all that hangs behind it
    } Wave;

    // What small fish do when they are in no hurry: a few beats, then they glide on.
    struct {
        float SmallFish = 10;   // up to there they do it fully,
        float LargeFish = 30;   // from there on not at all
        float Beats = 2;        // at least,
        float MoreBeats = 4;    // and at most so many more
        float Time = 0.5f;      // of gliding, at least,
        float MoreTime = 1;     // and at most so much more
        float Fastest = 1.3f;   // of the speed that they have on average
        float Slowest = 0.3f;   // likewise
        float SpeedsUp = 1;     // a second
        float SlowsDown = 1.2f; // likewise
        float Stills = 4;       // the tail, likewise
    } Glide;
};

inline constexpr SwimTuning Tuning{};

} // namespace Shoalcore

/*
 * Lets a fish swim along -x in a long tank and reduces its motion to a few figures. Swim first
 * sets the species' ragdoll data and a course, lets the motion settle, then samples skeleton,
 * heading and speed after each step. Sway gathers the sideways extremes, and the changes of speed
 * are sorted at the end. The caller's species keeps the changed data afterwards.
 */
#include "support/engine/StraightCourse.h"

#include "support/engine/FishTank.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

struct Sway {
    float low = 1e9f, high = -1e9f;
    void Add(float z) { low = Min(low, z), high = Max(high, z); }
    float Half() const { return (high - low) / 2; }
};

} // namespace

StraightCourse StraightCourse::Swim(FishData& species, int segments, float size, float beats) {
    FishTank tank({20000, 400, 1000});
    RagdollData& body = species.ragdollData;
    body.boneCount = segments;
    body.swimPhaseIncByBodyLengthMultiplier = 0.25f;
    if (species.useTopTextureProjection()) body.swimMotionAngle = 5;
    N_Fish& fish = tank.Add(species, size, {9000, 0, 0});
    // The last argument is a share of the top speed: 2 beats and size 10 ask for 2 * 2 * Pi * 0.25
    // * 10, about 31.4, before the division.
    SetCourse(fish, {-1, 0, 0},
              beats * 2 * Pi * body.swimPhaseIncByBodyLengthMultiplier * size /
                  (fish.aquarium()->maxFishSpeedInCmSec() * N_FishRagdoll::MoveSpeedEnhance(size)));
    tank.Run(240);

    StraightCourse seen;
    const N_FishRagdoll& skeleton = fish.ragdoll();
    const Vector3 start = fish.Transform().Position();
    Vector3 speedBefore;
    std::vector<float> jerks;
    Sway snout, tail;
    // Covers at least two beats and two seconds: 0.5 beats take 240 frames, 4 beats take 120.
    const int frames = static_cast<int>(Max(120.0f, 120 / beats));
    for (int i = 0; i < frames; ++i) {
        tank.Run();
        const RigidBody& last = skeleton.tailRigidbody();
        snout.Add(skeleton.headRigidbody().Position().z / size);
        // The measured point lies 0.15 body lengths from the last body along its own x axis.
        tail.Add((last.Position() / size + last.Rotation() * Vector3(0.15f, 0, 0)).z);
        for (int bone = N_FishRagdoll::Head; bone < skeleton.extBoneStartIdx(); ++bone) {
            const Vector3 side = skeleton.bones()[static_cast<size_t>(bone)]->Forward();
            seen.Tilt = Max(seen.Tilt, std::asin(Min(std::fabs(side.y), 1.0f)) * ToDegrees);
        }
        const Vector3 heading = fish.heading();
        seen.Nod = Max(seen.Nod, std::fabs(std::asin(Clamp(heading.y, -1.0f, 1.0f))) * ToDegrees);
        seen.Yaw = Max(seen.Yaw, std::fabs(std::atan2(heading.z, -heading.x)) * ToDegrees);
        const Vector3 speed = SpeedOf(fish) / size;
        if (i > 0) jerks.push_back(Distance(speed, speedBefore));
        speedBefore = speed;
    }
    seen.Snout = snout.Half();
    seen.Tail = tail.Half();
    seen.WayPerBeat = Distance(start, fish.Transform().Position()) / size / (static_cast<float>(frames) / 60 * beats);
    std::sort(jerks.begin(), jerks.end());
    // With 120 frames there are 119 changes, and index 117 leaves out only the largest.
    seen.Jerk = jerks[jerks.size() * 99 / 100];
    return seen;
}

} // namespace Shoalcore

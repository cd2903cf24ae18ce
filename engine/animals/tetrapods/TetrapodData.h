#pragma once

#include "engine/animals/AnimalData.h"
#include "engine/animals/swimmers/SpineRagdoll.h"
#include "platform/base/NamedEnum.h"

#include <array>

namespace TetrapodEngine {

PLATFORM_ENUM(TetrapodClass, int32_t, Newt, Turtle)
PLATFORM_ENUM(TetrapodWaterType, int32_t, None, Fresh, Salt)

// Rotations of a limb's two bones, relative to the pose in which the skin was made. For the left side.
struct LimbPoses {
    std::array<platform::Quaternion, 2> idle, swimFront, swimBehind;
    static void Describe(platform::Fields<LimbPoses>& f);
};

// A species of newts or turtles.
struct TetrapodData : Shoalcore::AnimalData {
    TetrapodClass tetrapodClass = TetrapodClass::Newt;
    float size = 10;              // of an adult, in cm
    float stayProbability = 0.5f; // probability that it rests, whenever it decides anew
    float maxOpenMouthAngle = 20; // degrees
    TetrapodWaterType waterType = TetrapodWaterType::Fresh;

    Shoalcore::SpineSettings spine;
    LimbPoses arms, legs;
    bool oppositeLimbsAlternate = false; // rows with the left arm and the right leg at once
    bool limbsBeatTogether = false;      // like wings, even while it turns
    float tailBeat = 0;                  // roughly how far each part of the spine bends while it swims, in degrees

    static void Describe(platform::Fields<TetrapodData>& f);
};

} // namespace TetrapodEngine

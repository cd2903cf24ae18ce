#pragma once

#include "engine/animals/AnimalData.h"
#include "engine/animals/swimmers/SpineRagdoll.h"
#include "platform/base/NamedEnum.h"

#include <array>

namespace TetrapodEngine {

PLATFORM_ENUM(TetrapodClass, int32_t, Newt, Turtle)
PLATFORM_ENUM(TetrapodWaterType, int32_t, None, Fresh, Salt)

// How the two bones of a limb are turned against the pose in which the skin was made; for the left side.
struct LimbPoses {
    std::array<platform::Quaternion, 2> idle, swimFront, swimBehind;
    static void Describe(platform::Fields<LimbPoses>& f);
};

// A species of newts or turtles.
struct TetrapodData : Shoalcore::AnimalData {
    TetrapodClass tetrapodClass = TetrapodClass::Newt;
    float size = 10;              // of a grown one, cm
    float stayProbability = 0.5f; // that it rests, at each of its decisions
    float maxOpenMouthAngle = 20; // degrees
    TetrapodWaterType waterType = TetrapodWaterType::Fresh;

    // How it moves.
    Shoalcore::SpineSettings spine;
    LimbPoses arms, legs;
    bool oppositeLimbsAlternate = false; // rows with the left arm and the right leg at once
    bool limbsBeatTogether = false;      // like wings, in turns too
    float tailBeat = 0;                  // degrees by which the spine bends from part to part as it swims

    static void Describe(platform::Fields<TetrapodData>& f);
};

} // namespace TetrapodEngine

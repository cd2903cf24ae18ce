#pragma once

#include "engine/animals/crabs/CrabAnimationData.h"
#include "engine/base/MeshRecipe.h"

namespace CrabEngine {

// The parts of the body, for the program write-pictures, which paints the textures.
enum class CrabPart { Shell, UpperLeg, LowerLeg, Toe, Arm, Palm, Thumb, Stalk, Eye, Mouth, Feeler };

// Indices of a crab's bones. The body is 0. Then come the legs from front to back, the right one of each pair first,
// then the eyes and the arms, the left one first.
struct CrabBones {
    static constexpr int OfLeg = 4, OfArm = 6, LegPairs = 4;
    static constexpr int Leg(int pair, bool left) { return 1 + pair * 2 * OfLeg + (left ? OfLeg : 0); }
    static constexpr int Eye(bool left) { return left ? 33 : 34; }
    static constexpr int Arm(bool left) { return left ? 35 : 41; }
    static constexpr int Count = 47;
};

// Creates the mesh of a crab. The shell is 1 wide, the legs are straight and horizontal, the claws in front.
struct CrabBody {
    float claws = 1;    // thickness of the arms and their claws, relative to the usual one
    bool round = false; // a domed shell with low bumps and blunt teeth

    Shoalcore::PlainMesh Make() const;
    CrabAnimationData Animation() const;

    static void Describe(platform::Fields<CrabBody>& f);
};

} // namespace CrabEngine

#pragma once

#include "engine/base/MeshRecipe.h"

namespace BigFishEngine {

// What the painter tells apart.
enum class BigFishPart { Body, Jaw, Eye, Dorsal, SecondDorsal, Pectoral, Pelvic, Anal, Tail };

// Forms of meshes, 1 long.
struct SharkBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<SharkBody>&) {}
};

struct OrcaBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<OrcaBody>&) {}
};

} // namespace BigFishEngine

#pragma once

#include "engine/base/MeshRecipe.h"

namespace BigFishEngine {

// What the painter tells apart.
enum class BigFishPart { Body, Jaw, Eye, Dorsal, SecondDorsal, Pectoral, Pelvic, Anal, Tail, Tooth, Horn };

// Forms of meshes, 1 long.
struct SharkBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<SharkBody>&) {}
};

struct OrcaBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<OrcaBody>&) {}
};

struct DolphinBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<DolphinBody>&) {}
};

struct HumpbackBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<HumpbackBody>&) {}
};

struct MosasaurBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<MosasaurBody>&) {}
};

// Wider than long, with a whip for a tail.
struct MantaBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<MantaBody>&) {}
};

} // namespace BigFishEngine

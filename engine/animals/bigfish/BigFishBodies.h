#pragma once

#include "engine/base/MeshRecipe.h"

namespace BigFishEngine {

// The parts of the body, for the program write-pictures, which paints the textures.
enum class BigFishPart { Body, Jaw, Eye, Dorsal, SecondDorsal, Pectoral, Pelvic, Anal, Tail, Tooth, Horn };

// These classes generate the meshes of big fish, which are about 1 unit long. A .mesh file chooses one by its class
// name (see MeshRecipe.h): { "form": "SharkBody" }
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

// Wider than long, with a tail like a whip.
struct MantaBody {
    Shoalcore::PlainMesh Make() const;
    static void Describe(platform::Fields<MantaBody>&) {}
};

} // namespace BigFishEngine

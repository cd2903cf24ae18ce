#pragma once

#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Mesh.h"

#include <string>

namespace Shoalcore {

// The mesh of a species' body, built on a single bone. The constructor calls `PrepareAfterLoad` on the species.
class BuiltBody {
public:
    BuiltBody(FishData& species, float sizeInCm);

    const platform::Mesh& Mesh() const { return *mesh_; }
    BodyParts& Parts() { return build_.parts; }
    // Describes all gaps between the skin and the rims of mouth, gills and eye. Empty if there are none.
    std::string OpenEdges();

private:
    const FishConstructor constructor_;
    FishMeshBuilderConfig build_;
    platform::Ref<platform::Mesh> mesh_;
};

} // namespace Shoalcore

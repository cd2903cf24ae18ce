#pragma once

#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Mesh.h"

#include <string>

namespace Shoalcore {

// The body of a species, which gets prepared, on one bone.
class BuiltBody {
public:
    BuiltBody(FishData& species, float sizeInCm);

    const platform::Mesh& Mesh() const { return *mesh_; }
    BodyParts& Parts() { return build_.parts; }
    // Where the skin is open beside a hole; empty for a sound one.
    std::string OpenEdges();

private:
    const FishConstructor constructor_;
    FishMeshBuilderConfig build_;
    platform::Ref<platform::Mesh> mesh_;
};

} // namespace Shoalcore

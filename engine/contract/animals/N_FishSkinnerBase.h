#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "platform/drawing/Mesh.h"

namespace Shoalcore {

class BodyEnhancementData;

// Assigns the vertices of a body under construction to its bones. Positions are in the units of FishData: x from 0 at
// the snout to 100 at the tail.
class N_FishSkinnerBase {
public:
    virtual ~N_FishSkinnerBase();

    virtual platform::BoneWeight GetBoneWeight(platform::Vector3 position, BoneHint hint = BoneHint::None,
                                               const BodyEnhancementData* enhancement = nullptr,
                                               float power = 1) const = 0;
    // A position in the finished mesh is (position + modelOffset) * modelScale, with the opposite sign of y.
    virtual float modelScale() const = 0;
    virtual platform::Vector3 modelOffset() const = 0;
};

} // namespace Shoalcore

#pragma once

namespace platform {
class Material;
}

namespace Shoalcore {

struct MossData;

// Shows two kinds of algae on a glass material; `mossB` may be null. The powers are from 0 to 1.
void SetAlgae(platform::Material& material, const MossData& mossA, float powerA, const MossData* mossB, float powerB);

} // namespace Shoalcore

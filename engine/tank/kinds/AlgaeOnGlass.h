#pragma once

namespace platform {
class Material;
}

namespace Shoalcore {

struct MossData;

// Gives a glass material two kinds of algae; the second may be none.
void SetAlgae(platform::Material& material, const MossData& mossA, float powerA, const MossData* mossB, float powerB);

} // namespace Shoalcore

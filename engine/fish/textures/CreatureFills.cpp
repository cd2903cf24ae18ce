/*
 * Looks up a fill by index, first among those prepared for this creature at construction, then in
 * the species, which must outlive this object.
 */
#include "engine/fish/textures/CreatureFills.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

CreatureFills::CreatureFills(const FishData& species, SeededRandom& random)
    : species_(species), own_(species.PrepareFillPatternsForRendering(random)) {}
CreatureFills::~CreatureFills() = default;

const TexFill* CreatureFills::GetFillPattern(int idx) const {
    if (idx >= 0 && idx < static_cast<int>(own_.size())) return &own_[static_cast<size_t>(idx)];
    return species_.GetFillPattern(idx);
}

} // namespace Shoalcore

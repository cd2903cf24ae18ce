/*
 * Gathers fills as pointers and hands out their positions as indices. Overrides have to be set
 * before the fills they concern are added, since indices already returned don't change.
 */
#include "engine/fish/textures/TexFillBuilder.h"

#include "engine/species/FishData.h"

#include <algorithm>

namespace Shoalcore {

void TexFillBuilder::SetOverride(const FishData& fDataToOverride, int fillIdxToOverride,
                                 const FishData& fDataReplacement, int fillIdxReplacement) {
    const FDataFillIdx from{&fDataToOverride, fillIdxToOverride};
    // Species are told apart by address, so they must outlive the builder's use.
    const bool known =
        std::any_of(overrides_.begin(), overrides_.end(), [&](const auto& o) { return o.first == from; });
    if (!known) overrides_.push_back({from, {&fDataReplacement, fillIdxReplacement}});
}

int TexFillBuilder::AddAndGetIdx(const FishData& srcFishData, int fillIdx) {
    FDataFillIdx source{&srcFishData, fillIdx};
    // Applied once: a replacement isn't itself replaced.
    for (const auto& [from, to] : overrides_)
        if (from == source) {
            source = to;
            break;
        }
    const TexFill* fill = source.fishData->GetFillPattern(source.fillIdx);
    if (!fill) return -1;
    // Equal fills share an index, and the first one's name and variation win.
    const auto found =
        std::find_if(texfills_.begin(), texfills_.end(), [fill](const TexFill* known) { return *known == *fill; });
    if (found == texfills_.end()) {
        texfills_.push_back(fill);
        return static_cast<int>(texfills_.size()) - 1;
    }
    return static_cast<int>(found - texfills_.begin());
}

} // namespace Shoalcore

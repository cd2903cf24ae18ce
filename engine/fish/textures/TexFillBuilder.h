#pragma once

#include <vector>

#include "engine/fish/textures/TexFill.h"

namespace Shoalcore {

class FishData;

// Collects the fills that a hybrid takes from its parents, each once.
class TexFillBuilder {
public:
    // From now on uses `fillIdxReplacement` of one parent wherever `fillIdxToOverride` of the other parent is wanted.
    // Does nothing if that fill is replaced already.
    void SetOverride(const FishData& fDataToOverride, int fillIdxToOverride, const FishData& fDataReplacement,
                     int fillIdxReplacement);
    // Returns the fill's index in the hybrid's list, or -1 if the species has no such fill.
    int AddAndGetIdx(const FishData& srcFishData, int fillIdx);
    // The fills belong to the parents, so copy them.
    const std::vector<const TexFill*>& ToArray() const { return texfills_; }

private:
    struct FDataFillIdx {
        const FishData* fishData;
        int fillIdx;
        friend bool operator==(const FDataFillIdx&, const FDataFillIdx&) = default;
    };

    std::vector<const TexFill*> texfills_;
    std::vector<std::pair<FDataFillIdx, FDataFillIdx>> overrides_;
};

} // namespace Shoalcore

#pragma once

#include <vector>

#include "engine/fish/textures/TexFill.h"

namespace Shoalcore {

class FishData;

// Collects the fills that a crossbreed takes from its parents, each once.
class TexFillBuilder {
public:
    // From now on one parent's fill stands for the other's. The first such word holds.
    void SetOverride(const FishData& fDataToOverride, int fillIdxToOverride, const FishData& fDataReplacement,
                     int fillIdxReplacement);
    // The fill's number in the new list; -1 when the species has no such fill.
    int AddAndGetIdx(const FishData& srcFishData, int fillIdx);
    // The parents' own ones: to be copied.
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

/*
 * Decides how finely a creature's skin is gridded at one level of detail and which parts are built
 * into it. The constructor sets the scale and the step counts, initialises the parts and gathers
 * the shown ones in allEnhancements. LayColumns runs last, because it asks those initialised parts
 * which columns they need. It merges these with the base columns into one ascending list.
 */
#include "engine/fish/body/FishMeshBuilderConfig.h"

#include "engine/species/FishData.h"

#include <algorithm>
#include <limits>

namespace Shoalcore {

FishMeshBuilderConfig::FishMeshBuilderConfig(const FishData& fishData, const FishConstructor& constructor,
                                             const FishGeneratorConfig& fgConfig, float sizeInCm, int lodLevel)
    : parts(fishData),
      modelScale(sizeInCm / 100),
      modelOffset(-fishData.bodyRotateCenterX, 0, 0),
      lodData(fgConfig.lodData[static_cast<size_t>(lodLevel) % fgConfig.lodData.size()]) {
    const int length = lodData.GetLengthStepsBySize(modelScale * 100);
    baseBodyWidthSteps = platform::Max(length, 3);
    const int shown = lodData.renderEye + lodData.renderMouth + lodData.renderGill;
    const int leastRows = shown == 0 ? 3 : shown == 1 ? 4 : 6;
    // A circumference of 50 and 21 length steps give 10.5, so 11 rows. Small creatures still get
    // the least number that their shown parts call for.
    baseBodyHeightSteps = platform::Max(
        platform::CeilToInt(fishData.maxBodyCircumference() / 100 * static_cast<float>(length)), leastRows);

    // Init receives this object, so the scale, offset and step counts must be set by now.
    const auto add = [&](BodyEnhancementData& part, bool isShown) {
        part.Init(constructor, *this, fishData);
        if (isShown) allEnhancements.push_back(&part);
    };
    for (BodyExtensionData& extension : parts.extensions) add(extension, true);
    add(parts.mouth(), lodData.renderMouth);
    add(parts.gills(), lodData.renderGill && fishData.useGillData());
    add(parts.eye, lodData.renderEye);
    LayColumns(parts.mouth().EndX());
}

// Places the mesh's columns: those that parts of the body need, and others, which are denser at the head than at the
// tail.
void FishMeshBuilderConfig::LayColumns(float mouthEndX) {
    std::vector<float> needed;
    for (const BodyEnhancementData* part : allEnhancements)
        for (const float x : part->GetAllXPositions())
            if (x > 0 && x < 100) needed.push_back(x);
    std::sort(needed.begin(), needed.end());

    // With 5 steps the columns are at 0, 12.5, 35.4, 65 and 100.
    const auto base = [this](int i) {
        const float share = static_cast<float>(i) / static_cast<float>(baseBodyWidthSteps - 1);
        return 100 * share * std::sqrt(share);
    };
    size_t next = 0; // index in `needed`
    // `needed` is sorted, so the distance shrinks and then grows, and the search can stop at the
    // first increase. Behind the mouth, a base column at 35.4 yields to a needed one at 35.2.
    const auto givesWay = [&](float x) {
        float least = std::numeric_limits<float>::max();
        // `<=`, since two needed columns may be equally near.
        for (size_t i = next; i < needed.size() && std::fabs(needed[i] - x) <= least; ++i)
            least = std::fabs(needed[i] - x);
        return least < (x < mouthEndX ? 0.1f : 0.5f);
    };
    const auto addNeeded = [&](float before) {
        for (; next < needed.size() && needed[next] <= before; ++next)
            if (!platform::NearlyEqual(needed[next], columnDefinitions.back()))
                columnDefinitions.push_back(needed[next]);
    };
    columnDefinitions.push_back(base(0));
    for (int i = 1; i < baseBodyWidthSteps; ++i) {
        const float x = base(i);
        // The last column always stays, so the grid reaches x = 100.
        if (i < baseBodyWidthSteps - 1 && givesWay(x)) continue;
        addNeeded(x);
        columnDefinitions.push_back(x);
    }
}

} // namespace Shoalcore

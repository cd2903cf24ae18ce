/*
 * Supplies the default behaviour of add-ons: range tests that tolerate rounding at both ends, and
 * the state each build starts from.
 */
#include "engine/species/addons/BodyEnhancementData.h"

#include "engine/maths/ShcHelper.h"

namespace Shoalcore {

BodyEnhancementData::~BodyEnhancementData() = default;

bool BodyEnhancementData::AffectsXPosition(float xPos) const {
    return (xPos >= StartX() || ShcHelper::IsClose(xPos, StartX())) &&
           (xPos <= EndX() || ShcHelper::IsClose(xPos, EndX()));
}

bool BodyEnhancementData::IsInXRange(float x) const {
    return (x >= StartX() || platform::NearlyEqual(x, StartX())) && (x <= EndX() || platform::NearlyEqual(x, EndX()));
}

std::vector<float> BodyEnhancementData::GetAllXPositions() const { return {StartX(), EndX()}; }

void BodyEnhancementData::ValidateAndRepairData(FishData& parent) { fishData_ = &parent; }

void BodyEnhancementData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config,
                               const FishData& parent) {
    // Only addresses are kept, so all three objects must outlive the build.
    constructor_ = &constructor;
    config_ = &config;
    fishData_ = &parent;
    // Drops the border of an earlier build. An override that cuts a hole must create its seam
    // after calling this method.
    seam_.reset();
}

} // namespace Shoalcore

#include "engine/species/addons/BodyEyeData.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

void BodyEyeData::Describe(platform::Fields<BodyEyeData>& f) {
    f("center", &BodyEyeData::center);
    f("radius", &BodyEyeData::radius).AtLeast(0.01);
    f("eyeBallRadius", &BodyEyeData::eyeBallRadius).AtLeast(0.01);
    f("insideAmount", &BodyEyeData::insideAmount);
    f("textureData", &BodyEyeData::textureData);
}

void BodyEyeData::ValidateAndRepairData(FishData& parent) {
    BodyEnhancementData::ValidateAndRepairData(parent);
    eyeBallRadius = platform::Max(eyeBallRadius, radius);
    textureData.SetType(TextureDataType::Eye);
}

bool BodyEyeData::IsInXRange(float x) const { return !fishData_->isHammerhead() && BodyEnhancementData::IsInXRange(x); }

std::vector<float> BodyEyeData::GetAllXPositions() const {
    if (fishData_->isHammerhead()) return {};
    return {leftX_, center.x, rightX_};
}

std::optional<HoleRange> BodyEyeData::GetTPositions(float) const { return {}; }
void BodyEyeData::InitForEyeBonePos(FishData&, const FishConstructor&) {}
void BodyEyeData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
}
void BodyEyeData::AddVerticesAndTriangles(MeshCreationData&, N_FishSkinnerBase&) {}

} // namespace Shoalcore

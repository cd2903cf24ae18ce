#include "engine/species/addons/BodyGills.h"

namespace Shoalcore {

std::optional<HoleRange> BodyGills::GetTPositions(float) const { return {}; }
std::vector<float> BodyGills::GetAllXPositions() const { return {}; }
void BodyGills::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
}
void BodyGills::AddVerticesAndTriangles(MeshCreationData&, N_FishSkinnerBase&) {}

} // namespace Shoalcore

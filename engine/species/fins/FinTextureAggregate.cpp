#include "engine/species/fins/FinTextureAggregate.h"

#include "engine/species/fins/FinData.h"

namespace Shoalcore {

void FinTextureAggregate::Describe(platform::Fields<FinTextureAggregate>& f) {
    f("type", &FinTextureAggregate::type);
    f("startPercent", &FinTextureAggregate::startPercent).AtLeast(0).AtMost(1);
    f("endPercent", &FinTextureAggregate::endPercent).AtLeast(0).AtMost(1);
    f("spineCount", &FinTextureAggregate::spineCount).AtLeast(1).AtMost(500);
    f("offsetPercent", &FinTextureAggregate::offsetPercent);
    f("cutoutRadius", &FinTextureAggregate::cutoutRadius);
}

void FinTextureAggregate::AssignFinData(const FinData& newFinData, StencilTexAndFillAggregate& stfa) {
    finData = &newFinData;
    const platform::Vector2 size = newFinData.bezier.dimension();
    stfa.points = {platform::Vector2(0, -size.y), platform::Vector2(size.x, -size.y), platform::Vector2(size.x, 0),
                   platform::Vector2()};
}

TextureMesh FinTextureAggregate::GetMesh(const FishData&, const StencilTexAndFillAggregate&, FishTextureType) const {
    return {};
}

} // namespace Shoalcore

#include "engine/species/addons/BodyMouthTopData.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

using platform::Vector2;

void BodyMouthTopData::Describe(platform::Fields<BodyMouthTopData>& f) {
    f("bezierTopMouth", &BodyMouthTopData::bezierTopMouth);
    f("bezierUpperLip", &BodyMouthTopData::bezierUpperLip);
    f("bezierLowerLip", &BodyMouthTopData::bezierLowerLip);
    f("upperJawDistance", &BodyMouthTopData::upperJawDistance).AtLeast(0);
    f("lowerJawDistance", &BodyMouthTopData::lowerJawDistance).AtLeast(0);
    f("upperJawAnimDistance", &BodyMouthTopData::upperJawAnimDistance).AtLeast(0);
    f("lowerJawAnimDistance", &BodyMouthTopData::lowerJawAnimDistance).AtLeast(0);
    f("maxUpperJawOpenDistance", &BodyMouthTopData::maxUpperJawOpenDistance);
    f("maxLowerJawOpenDistance", &BodyMouthTopData::maxLowerJawOpenDistance);
    f("minLowerJawOpenDistance", &BodyMouthTopData::minLowerJawOpenDistance);
    f("mouthDarkness", &BodyMouthTopData::mouthDarkness).AtLeast(0);
}

void BodyMouthTopData::RefreshAuxiliaryData(FishData& parent) {
    fishData_ = &parent;
    // The corner of the mouth stays in its place.
    const auto pushed = [this](float distance) {
        std::vector<Vector2> points = bezierTopMouth.points();
        for (size_t i = 0; i + 1 < points.size(); ++i) points[i].x += distance;
        return Bezier(std::move(points));
    };
    bezierUpperMouth = pushed(-upperJawDistance);
    bezierUpperMouthAnimation = pushed(-upperJawAnimDistance);
    bezierLowerMouth = pushed(lowerJawDistance);
    bezierLowerMouthAnimation = pushed(lowerJawAnimDistance);
}

std::optional<HoleRange> BodyMouthTopData::GetTPositions(float) const { return {}; }
void BodyMouthTopData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
}
void BodyMouthTopData::AddVerticesAndTriangles(MeshCreationData&, N_FishSkinnerBase&) {}

} // namespace Shoalcore

#include "engine/species/fins/FinData.h"

#include "engine/species/FishData.h"

namespace Shoalcore {

void FinData::Describe(platform::Fields<FinData>& f) {
    f("finType", &FinData::finType);
    f("bezier", &FinData::bezier);
    f("tOfFirstSpine", &FinData::tOfFirstSpine).AtLeast(0).AtMost(1);
    f("tOfLastSpine", &FinData::tOfLastSpine).AtLeast(0).AtMost(1);
    f("stiffnessOfFirstSpine", &FinData::stiffnessOfFirstSpine).AtLeast(0).AtMost(1);
    f("stiffnessOfLastSpine", &FinData::stiffnessOfLastSpine).AtLeast(0).AtMost(1);
    f("pecFinType", &FinData::pecFinType);
    f("pelvicAngle", &FinData::pelvicAngle);
    f("pectoralXPosition", &FinData::pectoralXPosition).AtLeast(0).AtMost(100);
    f("isStatic", &FinData::isStatic);
    f("isSoft", &FinData::isSoft);
    f("maxBackAngle", &FinData::maxBackAngle);
    f("maxFrontAngle", &FinData::maxFrontAngle);
    f("relativeDefaultAngle", &FinData::relativeDefaultAngle);
    f("bendBezier", &FinData::bendBezier);
    f("directionInterpolationBezier", &FinData::directionInterpolationBezier);
    f("textureData", &FinData::textureData);
}

void FinData::PrepareAfterLoad() {
    const auto bind = [this](TextureDataSimple& data) {
        for (StencilTexAndFillAggregate& marking : data.spriteAggregate)
            if (marking.useFinTexAgg()) marking.finTextureAggregate->AssignFinData(*this, marking);
    };
    for (TextureData& data : textureData) {
        bind(data);
        for (TextureDataSimple& variant : data.auxilliaryData) bind(variant);
    }
}

void FinData::Init(const FishConstructor&, const FishGeneratorConfig&, const FishData&, float) {}
FinMesh FinData::FillMeshData(const FishConstructor&, N_FishSkinnerBase&, FinType, bool, std::span<const float>) const {
    return {};
}

} // namespace Shoalcore

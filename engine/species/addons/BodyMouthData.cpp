#include "engine/species/addons/BodyMouthData.h"

#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"
#include "platform/base/Log.h"

#include <fmt/core.h>

namespace Shoalcore {

using platform::Vector2;

void BodyMouthData::Describe(platform::Fields<BodyMouthData>& f) {
    f("bezierSideMouth", &BodyMouthData::bezierSideMouth);
    f("bezierUpperLip", &BodyMouthData::bezierUpperLip);
    f("bezierLowerLip", &BodyMouthData::bezierLowerLip);
    f("upperJawAngle", &BodyMouthData::upperJawAngle);
    f("lowerJawAngle", &BodyMouthData::lowerJawAngle);
    f("upperJawAnimAngle", &BodyMouthData::upperJawAnimAngle);
    f("lowerJawAnimAngle", &BodyMouthData::lowerJawAnimAngle);
    f("innerLipWidthRelative", &BodyMouthData::innerLipWidthRelative).AtLeast(0).AtMost(1);
    f("maxUpperJawOpenAngle", &BodyMouthData::maxUpperJawOpenAngle);
    f("maxLowerJawOpenAngle", &BodyMouthData::maxLowerJawOpenAngle);
    f("minLowerJawOpenAngle", &BodyMouthData::minLowerJawOpenAngle);
    f("lowerJawOpenMoveOffet", &BodyMouthData::lowerJawOpenMoveOffet);
    f("lowerJawOpenScale", &BodyMouthData::lowerJawOpenScale);
    f("mouthDarkness", &BodyMouthData::mouthDarkness).AtLeast(0);
}

void BodyMouthData::RefreshAuxiliaryData(FishData& parent) {
    fishData_ = &parent;
    const Vector2 origin = jawOriginPoint();
    const auto turned = [this](float degrees) {
        return ShcHelper::NormalizeAngle(mouthAngle + degrees * platform::ToRadians);
    };
    mouthAngle = ShcHelper::GetAngle(origin, bezierSideMouth.firstPoint());
    realUpperJawAngle = turned(upperJawAngle);
    realLowerJawAngle = turned(-lowerJawAngle);
    realUpperJawAnimationAngle = turned(upperJawAnimAngle);
    realLowerJawAnimationAngle = turned(-lowerJawAnimAngle);

    const auto far = [&](float angle) { return origin + ShcHelper::GetDirection(angle) * 100; };
    mouthAnimCheckAreaPointUpper = far(realUpperJawAnimationAngle);
    mouthAnimCheckAreaPointLower = far(realLowerJawAnimationAngle);
    mouthAnimCheckAreaPointCenter = far(mouthAngle);

    // Lines end at the outline. Without a crossing they keep their length.
    const auto cut = [&](LineSegment& line, float angle, const char* error) {
        line = LineSegment(origin, far(angle));
        const std::vector<Vector2> crossings = parent.bezierSide.GetIntersectionWithLine(line);
        if (crossings.empty()) {
            platform::Log(parent.fishClass == FishClass::Crossbreed ? platform::LogLevel::Warning
                                                                    : platform::LogLevel::Error,
                          fmt::format("{} ({})", error, parent.Name));
            return Vector2();
        }
        line.pointB = crossings.front();
        return crossings.front();
    };
    upperJawExitPoint = cut(lineUpperMouth, realUpperJawAngle, "No upper mouth exit");
    lowerJawExitPoint = cut(lineLowerMouth, realLowerJawAngle, "No lower mouth exit");
    mouthExitPoint = cut(lineMouth, mouthAngle, "No mouth exit");
    cut(lineUpperMouthAnimation, realUpperJawAnimationAngle, "No upper anim mouth exit");
    cut(lineLowerMouthAnimation, realLowerJawAnimationAngle, "No lower anim mouth exit");
}

std::optional<HoleRange> BodyMouthData::GetTPositions(float) const { return {}; }
bool BodyMouthData::AffectsXPosition(float) const { return false; }
void BodyMouthData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
}
void BodyMouthData::AddVerticesAndTriangles(MeshCreationData&, N_FishSkinnerBase&) {}

} // namespace Shoalcore

/*
 * Finds where a species' jaws hinge and open, and how strongly the jaw bones pull a point of the
 * skin. The public functions branch on useMouthTopData: one kind of mouth is worked out in the
 * side view, from angles around the hinge, the other from curves on the underside. WeightAt fades
 * the jaw bones into the origin bone towards the edge of the moving area, so that the skin bends
 * gradually.
 */
#include "engine/fish/body/Jaws.h"

#include "engine/fish/body/FishConstructor.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

#include <cmath>

namespace Shoalcore::Jaws {

using namespace platform;

namespace {

BoneWeight Between(int a, float share, int b) { return {{a, b}, {share, 1 - share}}; }

std::optional<float> CrossingX(const Bezier& curve, float y) {
    const std::vector<Vector2> found = curve.GetIntersectionsY(y);
    return found.empty() ? std::nullopt : std::optional(found.front().x);
}

// Two triangles share the edge from the hinge to the middle point, one for each jaw. Within each,
// the angle around the hinge sets the share: 1 at the jaw's own angle, 0 at its animation angle.
std::optional<BoneWeight> AtSideMouth(const BodyMouthData& mouth, Vector2 position, const Bones& bones) {
    const Vector2 hinge = mouth.jawOriginPoint(), middle = mouth.mouthAnimCheckAreaPointCenter;
    if (ShcHelper::IsPointInTriangle(position, hinge, middle, mouth.mouthAnimCheckAreaPointUpper)) {
        const float range = mouth.realUpperJawAnimationAngle - mouth.realUpperJawAngle;
        const float angle = ShcHelper::GetAngle(hinge, position);
        return Between(bones.upper, Clamp01(1 - (angle - mouth.realUpperJawAngle) / range), bones.origin);
    }
    if (ShcHelper::IsPointInTriangle(position, hinge, middle, mouth.mouthAnimCheckAreaPointLower)) {
        const float end = mouth.realLowerJawAnimationAngle;
        float angle = ShcHelper::GetAngle(hinge, position), range = mouth.realLowerJawAngle - end;
        // With an end at 6 and the jaw at 0.2, the range becomes 0.48. A point at 0.1 counts as
        // 6.38, which gives a share of 0.79.
        if (end > Pi) { // the range of angles goes through 0
            range += 2 * Pi;
            if (angle <= Pi) angle += 2 * Pi;
        }
        const float share = Clamp01((angle - end) / range);
        // The three weights always add up to 1: a share of 0.5 gives 0.25, 0.25 and 0.5.
        return BoneWeight{{bones.lower, bones.lowerScaler, bones.origin},
                          {share * share, share * (1 - share), 1 - share}};
    }
    return std::nullopt;
}

std::optional<BoneWeight> AtTopMouth(const BodyMouthTopData& mouth, Vector3 position, const Bones& bones) {
    // The underside has positive y here, since y is flipped only in the finished mesh.
    if (position.y <= 0) return std::nullopt;
    const float aside = -position.z, x = position.x;
    const auto line = CrossingX(mouth.bezierTopMouth, aside), upper = CrossingX(mouth.bezierUpperMouthAnimation, aside),
               lower = CrossingX(mouth.bezierLowerMouthAnimation, aside);
    if (!line || !upper || !lower) return std::nullopt;
    // Fades the movement towards the corner of the mouth: 1 in the middle, 0.875 halfway, 0 at the
    // corner.
    const float corner = 1 - std::pow(Clamp01(aside / mouth.bezierTopMouth.lastPoint().y), 3.0f);
    // From the mouth line to the lip the share is full, then it falls to 0 at the animation curve.
    // With the lip at 6 and that curve at 2, x = 4 gives 0.5 before the corner factor.
    if (*upper < x && x < *line) {
        float share = 1;
        if (const auto lip = CrossingX(mouth.bezierUpperMouth, aside))
            share = (1 - Clamp01((x - *lip) / (*upper - *lip))) * corner;
        return Between(bones.upper, share, bones.origin);
    }
    if (*line < x && x < *lower) {
        float share = 1;
        if (const auto lip = CrossingX(mouth.bezierLowerMouth, aside))
            share = Clamp01((x - *lower) / (*lip - *lower)) * corner;
        return Between(bones.lower, share, bones.origin);
    }
    return std::nullopt;
}

} // namespace

Vector2 Hinge(const FishData& species) {
    if (!species.useMouthTopData) return species.mouthData->jawOriginPoint();
    const Vector2 corner = species.mouthTopData->bezierTopMouth.lastPoint();
    const std::vector<Vector2> outline = species.bezierSide.GetIntersectionsX(corner.x);
    // Of two crossings, the larger y is the one on the underside.
    return {corner.x, outline.size() == 2 ? Max(outline[0].y, outline[1].y) : -corner.y};
}

Vector2 Opening(const FishData& species, const FishConstructor& constructor) {
    if (!species.useMouthTopData) return species.mouthData->mouthExitPoint;
    const Vector2 front = species.mouthTopData->bezierTopMouth.firstPoint();
    return constructor.GetVertexDataXT(front.x, constructor.GetTxz(front.x, -front.y, false)).vertex.XY();
}

std::optional<BoneWeight> WeightAt(const FishData& species, Vector3 position, const Bones& bones) {
    return species.useMouthTopData ? AtTopMouth(*species.mouthTopData, position, bones)
                                   : AtSideMouth(*species.mouthData, position.XY(), bones);
}

} // namespace Shoalcore::Jaws

#include "engine/fish/ragdoll/N_FishSkinner.h"

#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"
#include "platform/scene/Transform.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

using Bone = N_FishRagdoll::Bone;

BoneWeight On(int bone) { return {{bone}, {1}}; }
BoneWeight Between(int a, float share, int b) { return {{a, b}, {share, 1 - share}}; }

std::optional<float> CrossingX(const Bezier& curve, float y) {
    const std::vector<Vector2> found = curve.GetIntersectionsY(y);
    return found.empty() ? std::nullopt : std::optional(found.front().x);
}

} // namespace

BoneWeight N_FishSkinner::GetBoneWeight(Vector3 position, BoneHint hint, const BodyEnhancementData* enhancement,
                                        float power) const {
    if (enhancement)
        for (const N_FishRagdoll::Antenna& antenna : ragdoll_->antennae())
            if (antenna.data == enhancement) return OnAntenna(antenna.bones, power);
    switch (hint) {
    case BoneHint::UpperJaw: return Between(Bone::UpperJaw, power, Bone::JawOrigin);
    case BoneHint::LowerJaw: return Between(Bone::LowerJaw, power, Bone::LowerJawScaler);
    case BoneHint::JawOrigin: return On(Bone::JawOrigin);
    case BoneHint::Neck: return On(Bone::Head);
    case BoneHint::Eye: return On(Bone::LeftEye);
    default: break;
    }
    const auto mouth = fishData_.useMouthTopData ? AtTopMouth(position) : AtSideMouth(position.XY());
    return mouth ? *mouth : OnSpine(position.x * frame_.scale);
}

BoneWeight N_FishSkinner::OnAntenna(const std::vector<int>& bones, float power) const {
    const int pairs = static_cast<int>(bones.size() / 2);
    const auto left = [&](int pair) { return bones[static_cast<size_t>(2 * pair)]; };
    const float along = power * static_cast<float>(pairs);
    if (along < 0.01f) return On(left(0));
    if (along > static_cast<float>(pairs) - 1.01f) return On(left(pairs - 1));
    const int pair = FloorToInt(along);
    return Between(left(pair), 1 - std::pow(along - static_cast<float>(pair), 4.0f), left(pair + 1));
}

std::optional<BoneWeight> N_FishSkinner::AtSideMouth(Vector2 position) const {
    const BodyMouthData& mouth = *fishData_.mouthData;
    const Vector2 hinge = mouth.jawOriginPoint(), middle = mouth.mouthAnimCheckAreaPointCenter;
    if (ShcHelper::IsPointInTriangle(position, hinge, middle, mouth.mouthAnimCheckAreaPointUpper)) {
        const float angle = ShcHelper::GetAngle(hinge, position);
        return Between(Bone::UpperJaw,
                       Clamp01(1 - (angle - mouth.realUpperJawAngle) / ragdoll_->upperJawAnimAngleRange()),
                       Bone::JawOrigin);
    }
    if (ShcHelper::IsPointInTriangle(position, hinge, middle, mouth.mouthAnimCheckAreaPointLower)) {
        float angle = ShcHelper::GetAngle(hinge, position);
        if (mouth.realLowerJawAnimationAngle > Pi && angle <= Pi) angle += 2 * Pi; // the range goes through 0
        const float share = Clamp01((angle - mouth.realLowerJawAnimationAngle) / ragdoll_->lowerJawAnimAngleRange());
        return BoneWeight{{Bone::LowerJaw, Bone::LowerJawScaler, Bone::JawOrigin},
                          {share * share, share * (1 - share), 1 - share}};
    }
    return std::nullopt;
}

std::optional<BoneWeight> N_FishSkinner::AtTopMouth(Vector3 position) const {
    if (position.y <= 0) return std::nullopt;
    const BodyMouthTopData& mouth = *fishData_.mouthTopData;
    const float aside = -position.z, x = position.x;
    const auto line = CrossingX(mouth.bezierTopMouth, aside), upper = CrossingX(mouth.bezierUpperMouthAnimation, aside),
               lower = CrossingX(mouth.bezierLowerMouthAnimation, aside);
    if (!line || !upper || !lower) return std::nullopt;
    const float corner = 1 - std::pow(Clamp01(aside / mouth.bezierTopMouth.lastPoint().y), 3.0f);
    if (*upper < x && x < *line) {
        float share = 1;
        if (const auto lip = CrossingX(mouth.bezierUpperMouth, aside)) {
            const float off = (x - *lip) / (*upper - *lip);
            share = (off < 0 ? 1 : 1 - Min(1.0f, off)) * corner;
        }
        return Between(Bone::UpperJaw, share, Bone::JawOrigin);
    }
    if (*line < x && x < *lower) {
        float share = 1;
        if (const auto lip = CrossingX(mouth.bezierLowerMouth, aside))
            share = Clamp01((x - *lower) / (*lip - *lower)) * corner;
        return Between(Bone::LowerJaw, share, Bone::JawOrigin);
    }
    return std::nullopt;
}

// Mostly on the segment before it, and at most half on the next one.
BoneWeight N_FishSkinner::OnSpine(float x) const {
    const auto place = [&](int bone) { return ragdoll_->bones()[static_cast<size_t>(bone)]->LocalPosition().x; };
    const int last = ragdoll_->extBoneStartIdx() - 1;
    int bone = Bone::FirstSegment;
    while (bone < last && place(bone) <= x) ++bone;
    if (bone == Bone::FirstSegment) return On(Bone::JawOrigin);
    const float front = place(bone - 1);
    return Between(bone - 1, 1 - 0.5f * Clamp01((x - front) / (place(bone) - front)), bone);
}

} // namespace Shoalcore

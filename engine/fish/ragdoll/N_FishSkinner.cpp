/*
 * Turns a point of the fish's skin into the bones that move it and their shares. Knowledge of the
 * part comes first: an antenna's data, then the hint; only points without either are judged by
 * position, first as mouth, then along the spine. Each path ends in one bone or a blend whose
 * shares add up to 1.
 */
#include "engine/fish/ragdoll/N_FishSkinner.h"

#include "engine/fish/body/Jaws.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/scene/Transform.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

using Bone = N_FishRagdoll::Bone;

BoneWeight On(int bone) { return {{bone}, {1}}; }
BoneWeight Between(int a, float share, int b) { return {{a, b}, {share, 1 - share}}; }

} // namespace

BoneWeight N_FishSkinner::GetBoneWeight(Vector3 position, BoneHint hint, const BodyEnhancementData* enhancement,
                                        float power) const {
    // An enhancement that matches no antenna falls through to the hint.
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
    const auto mouth =
        Jaws::WeightAt(fishData_, position, {Bone::JawOrigin, Bone::UpperJaw, Bone::LowerJaw, Bone::LowerJawScaler});
    // Spine bones are placed in scaled units, so x is scaled here.
    return mouth ? *mouth : OnSpine(position.x * frame_.scale);
}

BoneWeight N_FishSkinner::OnAntenna(const std::vector<int>& bones, float power) const {
    const int pairs = static_cast<int>(bones.size() / 2);
    const auto left = [&](int pair) { return bones[static_cast<size_t>(2 * pair)]; };
    const float along = power * static_cast<float>(pairs);
    if (along < 0.01f) return On(left(0));
    // Stops early enough that left(pair + 1) exists below.
    if (along > static_cast<float>(pairs) - 1.01f) return On(left(pairs - 1));
    const int pair = FloorToInt(along);
    // The fourth power keeps the nearer bone dominant: with 4 pairs and power 0.6, along is 2.4,
    // so pair 2 gets about 0.97.
    return Between(left(pair), 1 - std::pow(along - static_cast<float>(pair), 4.0f), left(pair + 1));
}

// Binds a point of the head to JawOrigin, and any other to the segment in front of it and, by at most half, to the one
// behind it.
BoneWeight N_FishSkinner::OnSpine(float x) const {
    const auto place = [&](int bone) { return ragdoll_->bones()[static_cast<size_t>(bone)]->LocalPosition().x; };
    const int last = ragdoll_->extBoneStartIdx() - 1;
    // Stops at the last segment, so points beyond it share equally between the last two.
    int bone = Bone::FirstSegment;
    while (bone < last && place(bone) <= x) ++bone;
    if (bone == Bone::FirstSegment) return On(Bone::JawOrigin);
    const float front = place(bone - 1);
    // With segments at 2 and 4, x = 3 gives 0.75 to the front one.
    return Between(bone - 1, 1 - 0.5f * Clamp01((x - front) / (place(bone) - front)), bone);
}

} // namespace Shoalcore

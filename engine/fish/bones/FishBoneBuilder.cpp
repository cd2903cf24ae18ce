/*
 * Turns the measurements of a species into bones with hull colliders, and later tells which bones
 * move a given point of the skin. AddBones creates the neck, jaws and eyes, then the spine, and
 * only then the wings and extensions, which attach themselves to finished spine bones. A bone's
 * place in bonesList_ is its index in the skin, so the order of creation matters. GetMesh hands
 * this object to FishMeshBuilder as the skinner; the weights are looked up through fishBones_ and
 * extensionBones_, so AddBones has to run first.
 */
#include "engine/fish/bones/FishBoneBuilder.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/fish/body/FishConstructor.h"
#include "engine/fish/body/FishMeshBuilder.h"
#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/fish/body/Jaws.h"
#include "engine/fish/bones/O_FishRagdollBonesWrapper.h"
#include "engine/fish/ragdoll/BodyHulls.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

BoneWeight On(const BoneInfo& bone) { return {{bone.index}, {1}}; }
BoneWeight Between(const BoneInfo& a, float share, const BoneInfo& b) {
    return {{a.index, b.index}, {share, 1 - share}};
}

BodyExtensionType RightOne(BodyExtensionType left) {
    switch (left) {
    case BodyExtensionType::PelvicFinLeft: return BodyExtensionType::PelvicFinRight_Internal;
    case BodyExtensionType::AnalFinRay: return BodyExtensionType::AnalFinRayRight_Internal;
    case BodyExtensionType::PectoralFinLeft: return BodyExtensionType::PectoralFinRight_Internal;
    default: return left;
    }
}

} // namespace

// The scale is in cm per percent of the length: a fish of 50 cm gets 0.5. The three references are
// kept, so their objects must outlive the builder.
FishBoneBuilder::FishBoneBuilder(const FishData& fishData, const FishConstructor& constructor,
                                 const FishGeneratorConfig& config, float sizeInCm)
    : fishData_(fishData),
      constructor_(constructor),
      config_(config),
      modelScale_(sizeInCm / 100),
      modelOffset_(-fishData.bodyRotateCenterX, 0, 0),
      neckBonePosition_(fishData.skullEndX, fishData.SpineYPosition(), 0) {}

// The first bone lies at the neck and the last at 100 percent, so there is one gap fewer than
// bones: with the neck at 20 and 9 bones, the step is 80 / 8 = 10. Needs at least two bones.
float FishBoneBuilder::SpineStep() const {
    return (100 - neckBonePosition_.x) / static_cast<float>(fishData_.spineBoneCount - 1);
}

// Sets the pose before constructing Info, whose constructor records it as the base pose. The
// position is in world space, which equals percent of the body only while the root is at the
// origin; the turn is relative to the parent.
template <class Info>
Info FishBoneBuilder::GetBone(const std::string& name, Transform& parent, Vector3 position, float turned) {
    Transform& bone = Create(name, &parent).Transform();
    bone.SetPosition(position);
    bone.SetLocalEuler({0, 0, turned});
    bonesList_.emplace_back(&bone);
    return Info(bone, static_cast<int>(bonesList_.size()) - 1);
}

void FishBoneBuilder::MarkMirrored() {
    fishBones_->boneIndicesToBeMirrored.insert(static_cast<int>(bonesList_.size()));
}

FishBones& FishBoneBuilder::AddBones(SceneObject& parent) {
    Transform& root = parent.Transform();
    FishBones& bones = parent.Add<FishBones>();
    fishBones_ = &bones;
    bonesList_ = {&root};
    bones.rootBoneInfo = BoneInfo(root, 0);
    bones.pivotTransform = &Create("Pivot", &root).Transform();

    bones.neckBoneInfo = GetBone("Neck", root, neckBonePosition_);
    AddSpineCollider(bones.neckBoneInfo, -1);
    Transform& neck = *bones.neckBoneInfo.transform;
    const Vector2 hinge = Jaws::Hinge(fishData_), opening = Jaws::Opening(fishData_, constructor_);
    // Jaws counts y downwards and the skeleton upwards, hence the minus here and at the mouth.
    const Vector3 jaw(hinge.x, -hinge.y, 0);
    const float turned = fishData_.useMouthTopData ? 0 : -ToDegrees * fishData_.mouthData->mouthAngle;
    bones.jawOriginBoneInfo = GetBone("JawOrigin", neck, jaw);
    Transform& jaws = *bones.jawOriginBoneInfo.transform;
    bones.upperJawBoneInfo = GetBone("UpperJaw", jaws, jaw, turned);
    bones.lowerJawBoneInfo = GetBone("LowerJaw", jaws, jaw, turned);
    bones.lowerJawBoneInfoScaler = GetBone("LowerJawScale", jaws, jaw, turned);
    const Vector3 eye = fishData_.eyeData.eyeBonePosition();
    MarkMirrored();
    bones.leftEyeBoneInfo = GetBone("LeftEye", neck, eye);
    bones.rightEyeBoneInfo = GetBone("RightEye", neck, {eye.x, eye.y, -eye.z});
    AddSpine();
    if (fishData_.useRayStyleAnimation) AddWings();
    AddExtensions();
    bones.mouthTransform = &Create("Mouth", &root).Transform();
    bones.mouthTransform->SetLocalPosition({opening.x, -opening.y, 0});
    bones.Init(fishData_, modelScale_);
    return bones;
}

void FishBoneBuilder::AddSpine() {
    for (int i = 0; i < fishData_.spineBoneCount; ++i) {
        const Vector3 place = neckBonePosition_ + AxisX * (static_cast<float>(i) * SpineStep());
        // Spine bones are children of the root, not of the bone before them.
        // FishBones::UpdateSpine relies on this when it subtracts the base positions of
        // neighbours.
        fishBones_->spineBoneInfo.push_back(GetBone("Spine" + std::to_string(i), fishBones_->Transform(), place));
        if (i < fishData_.spineBoneCount - 2) AddSpineCollider(fishBones_->spineBoneInfo.back(), i);
    }
}

// Creates a bone that follows the two bones of the spine between which it lies. In front of the spine, the bone is
// attached to the neck; behind it, to the last bone of the spine.
template <class Info>
Info FishBoneBuilder::GetBoneBesideSpine(const std::string& name, Vector3 position,
                                         std::optional<Vector3> bellyOffset) {
    const std::vector<BoneInfo>& spine = fishBones_->spineBoneInfo;
    const float along = PlaceOnSpine(position.x);
    const bool isBetween = along > 0 && along < static_cast<float>(spine.size() - 1);
    Transform& parent = isBetween    ? fishBones_->Transform()
                        : along <= 0 ? *fishBones_->neckBoneInfo.transform
                                     : *spine.back().transform;
    Info bone = GetBone<Info>(name, parent, position);
    // Outside the spine, a bone simply moves with its parent and needs the follower only for a
    // belly offset.
    if (!isBetween && !bellyOffset) return bone;
    ChildOfTwoTransform& follower = bone.transform->Owner().template Add<ChildOfTwoTransform>();
    follower.useTransformOffset = isBetween;
    follower.positionOffset = bone.baseLocalPosition;
    if (isBetween) {
        // With 9 bones from 20 to 100, x = 54 gives 3.4: the parents are Spine3 and Spine4, and
        // the second counts 0.4.
        const size_t before = static_cast<size_t>(along);
        follower.parent1Transform = spine[before].transform;
        follower.parent2Transform = spine[before + 1].transform;
        follower.parent2Amount = along - std::floor(along);
        // Replaces the local position set above. The share already holds the place along the
        // spine, so only the distance from it in y and z remains.
        follower.positionOffset = {0, position.y - neckBonePosition_.y, position.z};
    }
    follower.useBellyOffset = bellyOffset.has_value();
    follower.bellyOffset = bellyOffset.value_or(Vector3());
    bone.childOfTwoTransform = &follower;
    return bone;
}

float FishBoneBuilder::WingRoot(float x) const {
    const std::vector<Vector2> found = fishData_.rayParameters.bezierNoWingAnim.GetIntersectionsX(x);
    return found.empty() ? 0 : found.front().y;
}

void FishBoneBuilder::AddWings() {
    const RayParameters& wings = fishData_.rayParameters;
    int column = 0;
    // With a wing from 10 to 50, the bones lie at 20, 30 and 40. AddWingWeight relies on these
    // three shares, so change both together.
    for (const float share : {0.25f, 0.5f, 0.75f}) {
        const float x = LerpUnclamped(wings.wingStartX, wings.swimStartX, share);
        const std::string number = std::to_string(column++);
        MarkMirrored();
        fishBones_->leftRayBoneInfo.push_back(
            GetBoneBesideSpine("RayL" + number, {x, neckBonePosition_.y, -WingRoot(x)}));
        fishBones_->rightRayBoneInfo.push_back(
            GetBoneBesideSpine("RayR" + number, {x, neckBonePosition_.y, WingRoot(x)}));
    }
}

// Returns the places at which an extension grows out of the body: two for pairs, the left one first. Returns none for
// types that get no bones of their own.
std::vector<Vector3> FishBoneBuilder::GetBonePositions(const BodyExtensionData& extension) const {
    const Vector3 root = extension.extrusionPath.bezier.firstPoint();
    Vector3 place;
    switch (extension.type) {
    case BodyExtensionType::BackFin:
    case BodyExtensionType::AnalFin:
        place = extension.extrusionPath.GetPointAtT(0, extension.constraint);
        return {{place.x, -place.y, place.z}};
    case BodyExtensionType::PelvicFinLeft:
    case BodyExtensionType::PectoralFinLeft: place = constructor_.GetVertexDataXY(root.XY()).vertex; break;
    case BodyExtensionType::AnalFinRay:
        place = constructor_.GetVertexDataXT(root.x, constructor_.GetTxz(root.x, root.z, false)).vertex;
        break;
    default: return {};
    }
    return {{place.x, -place.y, place.z}, {place.x, -place.y, -place.z}};
}

void FishBoneBuilder::AddExtensions() {
    int number = 0;
    for (const BodyExtensionData& extension : fishData_.extensionData) {
        const std::string name = "Extension" + std::to_string(number++) + "_";
        const std::vector<Vector3> places = GetBonePositions(extension);
        if (places.empty()) continue;
        // The key is the address, so GetBoneWeight finds the bone only for this very object in
        // fishData_, not for a copy. The size of the list is the index of the bone created next.
        extensionBones_[&extension] = static_cast<int>(bonesList_.size());
        if (places.size() > 1) MarkMirrored();
        for (size_t m = 0; m < places.size(); ++m) {
            const Vector3 place = places[m];
            auto& bone = fishBones_->extensionBoneInfo.emplace_back(GetBoneBesideSpine<ExtensionBoneInfo>(
                name + std::to_string(m), place, constructor_.GetBellyOffset({place.x, -place.y, place.z})));
            bone.bodyExtensionType = m == 0 ? extension.type : RightOne(extension.type);
        }
    }
}

// Covers the body with overlapping hulls; `index` is the number of the spine bone, or -1 for the
// head. With the neck at 20 and a step of 10, the head piece reaches from 5 to 20, and Spine1 at
// 30 covers 29 to 41, where Spine2 already begins at 39.
void FishBoneBuilder::AddSpineCollider(const BoneInfo& bone, int index) {
    const float x = neckBonePosition_.x, step = SpineStep(), at = bone.transform->Position().x;
    BodyHulls::Piece piece{.from = x / 4, .to = x, .capOffset = x / 4, .capsInMiddle = false}; // the head
    if (index >= 0) {
        const bool isLast = index == fishData_.spineBoneCount - 3;
        piece = {.from = at - 0.1f * step,
                 .to = Min(at + (isLast ? 0.6f : 1.1f) * step, 99.99f),
                 .capOffset = index == 0 ? x / 2 : 0.66f * step,
                 .endCapOffset = isLast ? step / 2 : 0};
    }
    SceneObject& object = bone.transform->Owner();
    object.SetLayer(config_.fishCollisionLayer);
    object.Add<HullCollider>([&](HullCollider& hull) {
        // The piece is in percent but the hull is built in the final size, because ScaleBones
        // later moves the bones without resizing their colliders.
        hull.SetCorners(
            BodyHulls::OfSpine(constructor_, {modelScale_, bone.transform->Position() * modelScale_}, piece));
        hull.SetMaterial(World::Now().Content().Find<PhysicsMaterial>("fishColliderMaterial"));
    });
}

Ref<Mesh> FishBoneBuilder::GetMesh() {
    FishMeshBuilderConfig config(fishData_, constructor_, config_, modelScale_ * 100);
    return FishMeshBuilder(fishData_, constructor_, *this, config).GetMesh(O_FishRagdollBonesWrapper(*fishBones_));
}

// The first match decides: a fixed hint, the extension's own bone, special extensions, the mouth,
// and finally the spine. Where bones come in pairs, the left index is returned;
// boneIndicesToBeMirrored marks those that have a right counterpart.
BoneWeight FishBoneBuilder::GetBoneWeight(Vector3 position, BoneHint hint, const BodyEnhancementData* enhancement,
                                          float power) const {
    const FishBones& bones = *fishBones_;
    switch (hint) {
    case BoneHint::UpperJaw: return Between(bones.upperJawBoneInfo, power, bones.jawOriginBoneInfo);
    case BoneHint::LowerJaw: return Between(bones.lowerJawBoneInfo, power, bones.lowerJawBoneInfoScaler);
    case BoneHint::JawOrigin: return On(bones.jawOriginBoneInfo);
    case BoneHint::Neck: return On(bones.neckBoneInfo);
    case BoneHint::Eye: return On(bones.leftEyeBoneInfo);
    default: break;
    }
    // Null is never a key, so a call without an enhancement goes on to the tests below, as does an
    // extension without bones.
    if (const auto found = extensionBones_.find(enhancement);
        found != extensionBones_.end() && hint == BoneHint::Extension) {
        BoneWeight weight = GetBaseBoneWeight(position);
        for (float& share : weight.Weights) share *= 1 - Clamp01(power);
        weight.Bones[2] = found->second;
        weight.Weights[2] = Clamp01(power);
        return weight;
    }
    if (const auto* extension = dynamic_cast<const BodyExtensionData*>(enhancement)) {
        // GetBonePositions returns no place for this type, so it moves as a whole with the end of
        // the spine.
        if (hint == BoneHint::Extension && extension->type == BodyExtensionType::TailFinHorz)
            return On(bones.spineBoneInfo.back());
        if (extension->type == BodyExtensionType::Hammerhead) return GetBaseBoneWeight(position);
    }
    const auto mouth = Jaws::WeightAt(fishData_, position,
                                      {bones.jawOriginBoneInfo.index, bones.upperJawBoneInfo.index,
                                       bones.lowerJawBoneInfo.index, bones.lowerJawBoneInfoScaler.index});
    return mouth ? *mouth : GetBaseBoneWeight(position);
}

BoneWeight FishBoneBuilder::GetBaseBoneWeight(Vector3 position) const {
    const std::vector<BoneInfo>& spine = fishBones_->spineBoneInfo;
    const float along = PlaceOnSpine(position.x);
    BoneWeight weight;
    if (along <= 0) {
        // Over the 5 percent in front of the neck bone, the weight passes from the first spine
        // bone to the neck: with the neck at 20, x = 18 gives the neck 0.4.
        weight = Between(fishBones_->neckBoneInfo, Clamp01((neckBonePosition_.x - position.x) / 5), spine.front());
    } else {
        const size_t before = static_cast<size_t>(along);
        if (before + 1 >= spine.size()) return On(spine.back());
        weight = Between(spine[before + 1], (along - std::floor(along)) / 2, spine[before]);
    }
    // The spine fills slots 0 and 1; the wing uses slots 2 and 3.
    if (fishData_.useRayStyleAnimation) AddWingWeight(weight, position);
    return weight;
}

// Gives a part of the weights to one or two bones of the wing: the further out the point is, the more.
void FishBoneBuilder::AddWingWeight(BoneWeight& weight, Vector3 position) const {
    const RayParameters& wings = fishData_.rayParameters;
    const float along = (position.x - wings.wingStartX) / (wings.swimStartX - wings.wingStartX);
    // Written as a negation so that it also returns on NaN, which 0 / 0 gives when both ends of
    // the wing coincide.
    if (!(along >= 0 && along <= 1)) return;
    // The left side has negative z, so `aside` is positive there. With a root of 0 or more, points
    // on the right get no share.
    const float root = WingRoot(position.x), aside = -position.z;
    const std::vector<Vector2> rim = fishData_.bezierTop.GetIntersectionsX(position.x);
    // Runs from 0 at the root to 1 at the rim: with a root of 10 and a rim of 30, a point at 15
    // gets 0.25. Without a rim nothing goes to the wing.
    const float out = aside <= root || rim.empty() || NearlyEqual(rim.front().y, 0)
                          ? 0
                          : Clamp01((aside - root) / (rim.front().y - root));
    const float place = Clamp(along * 4, 0.0f, 4.0f) - 1; // 0, 1 and 2 are at the bones of the wing
    const size_t column = static_cast<size_t>(Clamp(place, 0.0f, 2.0f));
    // Eases in and out: 0.25 becomes 0.146, while 0, 0.5 and 1 stay as they are. The results for s
    // and 1 - s add up to 1.
    const auto shared = [](float share) { return (1 - std::cos(share * Pi)) / 2; };
    const auto add = [&](size_t slot, size_t ray, float share) {
        weight.Bones[slot] = fishBones_->leftRayBoneInfo[ray].index;
        weight.Weights[slot] = out * share;
    };
    float taken = 1;
    // Outside the row of wing bones only the nearest one counts, and its share fades to 0 at the
    // ends of the wing: a place of -0.5 gives 0.5.
    if (place <= 0 || place >= 2) {
        taken = shared(place <= 0 ? place + 1 : 3 - place);
        add(2, column, taken);
    } else {
        // At place 0.25, RayL1 gets 0.146 of `out` and RayL0 0.854. Together that is all of it, so
        // `taken` stays 1.
        const float next = shared(place - std::floor(place));
        add(2, column + 1, next);
        add(3, column, 1 - next);
    }
    // Takes from the spine what the wing got, so the sum stays 1: with `out` 0.25 and `taken` 1,
    // the spine keeps 0.75.
    weight.Weights[0] *= 1 - out * taken;
    weight.Weights[1] *= 1 - out * taken;
}

} // namespace Shoalcore

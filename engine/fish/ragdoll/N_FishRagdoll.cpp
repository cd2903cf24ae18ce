/*
 * Builds a fish's physical body and sets its pose and state. The constructor lines up jointed
 * rigid bodies from head to tail, then adds hulls, outlines for the glass, face bones and
 * antennae, where later steps use what earlier ones stored. bodies_[0] is the head and bodies_[i +
 * 1] belongs to spine segment i, while bones_ also holds face and antenna bones and gives the mesh
 * its bone order. Afterwards, SetHeld and SetAnimated decide through Refresh whether the bodies
 * move and collide, and MovePosition and MoveRotation restart the path in moveHistory_.
 */
#include "engine/fish/ragdoll/N_FishRagdoll.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/FishMaker.h"
#include "engine/fish/N_BodyVisual.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/N_FishConstructionParameters.h"
#include "engine/fish/body/Jaws.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/Physics.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float Drag = 5, SpinDrag = 2;
constexpr int MostSegments = 24;

RigidBody& AddRigidBody(SceneObject& object, float mass, float drag, float spinDrag) {
    return object.Add<RigidBody>([&](RigidBody& body) {
        body.SetGravity(false);
        body.SetMass(mass);
        body.SetDrag(drag);
        body.SetSpinDrag(spinDrag);
        body.SetInterpolated(true);
        body.SetMaxSpin(1000);
        body.SetMaxPushOut(200);
        body.SetKinematic(true); // until the first call of MovePosition
        body.SetCollides(false);
    });
}

// Returns how far a joint of the spine may bend, compared with the others: the nearer to the tail, the further.
float BendPower(int i, int count) {
    // With 5 segments, the joints get 0.5, 1.5, 2, 2.5 and 3.
    return i <= 0 ? 0.5f : 1 + 2 * Clamp01(static_cast<float>(i) / static_cast<float>(count - 1));
}

} // namespace

N_FishRagdoll::N_FishRagdoll(N_Fish& parent, const N_FishConstructionParameters& parameters)
    : parent_(parent),
      fishData_(*parent.fishData()),
      scale_(parameters.frame.scale),
      snout_(parameters.frame.Point({})) {
    // Lets fish beat their tails out of step. Only reads the state of the random generator: a draw would change all
    // numbers that follow.
    variety_ = static_cast<float>(World::Now().Chance().Save()[0] % 1000) / 1000;
    swimPhase_ = variety_ * 2 * Pi;
    // The entries before FirstSegment are for head and face; those of the face are filled by
    // AddFace. The antennae must come after AddColliders, which takes bones_.back() as the last
    // segment.
    bones_.resize(FirstSegment);
    bones_[Head] = &parent.Transform();
    AddSegments(parameters.mass);
    AddColliders(parameters);
    AddOutline(parameters);
    AddFace(parameters);
    AddAntennae(parameters);
    // Neighbouring hulls overlap, since each piece reaches into the one before it. Without this,
    // their contacts would push the fish's own parts apart.
    for (size_t a = 0; a < allColliders_.size(); ++a)
        for (size_t b = 0; b < a; ++b) Physics::IgnorePair(*allColliders_[a], *allColliders_[b]);
    // The callback holds `this`, so the ragdoll must not change its address.
    tailRigidbody().SetAfterStep([this] { KeepOut(); });
    RecalcAfterSizeChange();
}

N_FishRagdoll::~N_FishRagdoll() = default;

// Makes the head's body and `count` segments from the neck to the end of the tail. With a length
// of 10 cm, skullEndX 20 and 5 segments, they are at 2, 4, 6, 8 and 10. The last one carries the
// tail fin.
void N_FishRagdoll::AddSegments(float mass) {
    const RagdollData& data = fishData_.ragdollData;
    // At least 2, since count - 1 is a divisor here, in BendPower and in AddColliders.
    const int count = Clamp(data.boneCount, 2, MostSegments);
    const float length = parent_.SizeInCm(), share = mass / static_cast<float>(count + 1);
    distToNeck_ = fishData_.skullEndX * 0.01f * length;
    segmentLength_ = (length - distToNeck_) / static_cast<float>(count - 1);
    float sum = 0;
    for (int i = 0; i < count; ++i) sum += BendPower(i, count);

    bodies_.push_back(&AddRigidBody(parent_.Owner(), share, Drag, SpinDrag));
    const int layer = parent_.Owner().Layer();
    float nearest = INFINITY;
    for (int i = 0; i < count; ++i) {
        // The segments are children of the head, not of each other, so x is in the head's space
        // and SetToNullPos can simply put it back.
        SceneObject& segment = Create("SpSeg", bones_[Head]);
        segment.SetLayer(layer);
        const float x = distToNeck_ + static_cast<float>(i) * segmentLength_;
        segment.Transform().SetLocalPosition({x, 0, 0});
        nullPositions_.push_back(x);
        RigidBody& before = *bodies_.back();
        bodies_.push_back(&AddRigidBody(segment, share, Drag, SpinDrag));
        joints_.push_back(&segment.Add<Joint>([&](Joint& joint) {
            joint.SetAngular(JointAxis::Limited, JointAxis::Limited, JointAxis::Limited);
            joint.SetLimitsX(-2, 2);
            // The limits of all joints add up to overallbendAngle: with 5 segments `sum` is 9.5,
            // so 95 is split into 5, 15, 20, 25 and 30.
            joint.SetLimitY(data.overallbendAngle * BendPower(i, count) / sum);
            joint.SetLimitZ(data.zBendLimit);
            joint.SetProjectDistance(0.1f);
            joint.SetProjectAngle(2);
        }));
        joints_.back()->Connect(&before);
        bones_.push_back(&segment.Transform());
        const float off = std::fabs(x - 0.625f * length);
        // On a tie, the segment further back wins.
        if (off <= nearest) nearest = off, center_ = &segment.Transform();
    }
}

// Moves the corners from the head's space to the bone's. The head needs no shift, since its own
// LocalPosition isn't in that space. An empty list, as for a species without a tail fin, adds no
// collider.
void N_FishRagdoll::AddHull(SceneObject& bone, std::vector<Vector3> corners) {
    if (corners.empty()) return;
    const Vector3 origin = &bone == &parent_.Owner() ? Vector3() : bone.Transform().LocalPosition();
    for (Vector3& corner : corners) corner -= origin;
    allColliders_.push_back(&bone.Add<HullCollider>([&](HullCollider& hull) {
        hull.SetCorners(std::move(corners));
        hull.SetMaterial(parent_.Maker().fishColliderMaterial);
    }));
}

// With skullEndX 20 and 5 segments, `part` is 20: the head's hull has rings at 10 and 20 and its
// point at the snout, the first segment's has rings at 20 and 40 and its point at 10, the next at
// 40 and 60 with its point at 30. These points inside the piece before keep gaps from opening at a
// bent joint.
void N_FishRagdoll::AddColliders(const N_FishConstructionParameters& parameters) {
    const FishConstructor& constructor = parameters.fishConstructor;
    const float skull = fishData_.skullEndX;
    const int count = boneCount();
    const float part = (100 - skull) / static_cast<float>(count - 1);
    AddHull(parent_.Owner(),
            BodyHulls::OfSpine(constructor, parameters.frame,
                               {.from = skull / 2, .to = skull, .capOffset = skull / 2, .capsInMiddle = false}));
    for (int k = 0; k < count - 1; ++k)
        AddHull(bones_[static_cast<size_t>(FirstSegment + k)]->Owner(),
                BodyHulls::OfSpine(constructor, parameters.frame,
                                   {.from = skull + static_cast<float>(k) * part,
                                    .to = skull + static_cast<float>(k + 1) * part,
                                    .capOffset = (k == 0 ? skull : part) / 2,
                                    .tail = k == count - 2}));
    AddHull(bones_.back()->Owner(), BodyHulls::OfTailFin(fishData_, parameters.frame));
    // Puts the centres of mass onto the spine. Otherwise each force there would make the fish roll and nod.
    for (RigidBody* body : bodies_) body->SetMassPoint(Vector3(body->CenterOfMass().x - body->Position().x, 0, 0));
}

// Collects the corners that BackInside tests against the glass, relative to their body and
// unscaled. `radius` reaches to the furthest one, so that BackInside can skip a body whose whole
// sphere is inside.
void N_FishRagdoll::AddOutline(const N_FishConstructionParameters& parameters) {
    outlines_.resize(bodies_.size());
    outlines_.back().isSoft = !fishData_.GetFinDataWithType(static_cast<int>(FinType::TailFin)).empty();
    const auto add = [&](size_t body, Vector3 corner) {
        outlines_[body].corners.push_back(corner);
        outlines_[body].radius = Max(outlines_[body].radius, corner.Length());
    };
    for (size_t body = 0; body < bodies_.size(); ++body)
        for (const HullCollider* hull : bodies_[body]->Owner().GetAll<HullCollider>())
            for (const Vector3 corner : hull->Corners()) add(body, corner);
    for (const BodyExtensionData& extension : fishData_.extensionData) {
        if (extension.type == BodyExtensionType::Antenna) continue; // antennae have their own bodies
        for (const Vector3 corner : BodyHulls::OfExtension(extension, parameters.frame)) {
            // With the neck at 2 and segmentLength_ 2, a corner at x = 5 goes to body 2, whose
            // origin is nullPositions_[1] = 4, and is stored at 1. Corners before the neck go to
            // the head, those beyond the end to the last body.
            const int segment = FloorToInt((corner.x - distToNeck_) / segmentLength_) + 1;
            const size_t body = static_cast<size_t>(Clamp(segment, 0, boneCount()));
            const float x = body == 0 ? 0 : nullPositions_[body - 1];
            for (const float side : {1.0f, -1.0f}) add(body, {corner.x - x, corner.y, corner.z * side});
        }
    }
}

// Both jaws and the scaler hang from JawOrigin at the hinge, so that SetOpenMouth can turn them
// about it with local rotations.
void N_FishRagdoll::AddFace(const N_FishConstructionParameters& parameters) {
    const ModelFrame& frame = parameters.frame;
    const auto bone = [](const char* name, Transform& parent, Vector3 position) {
        Transform& made = Create(name, &parent).Transform();
        made.SetLocalPosition(position);
        return &made;
    };
    Transform& head = *bones_[Head];
    bones_[JawOrigin] = bone("JawOrigin", head, frame.Point(Vector3(Jaws::Hinge(fishData_))));
    bones_[UpperJaw] = bone("UJ", *bones_[JawOrigin], {});
    bones_[LowerJaw] = bone("LJ", *bones_[JawOrigin], {});
    bones_[LowerJawScaler] = bone("LJSc", *bones_[JawOrigin], {});
    const Vector3 eye = fishData_.eyeData.eyeBonePosition() * frame.scale - frame.offset;
    bones_[LeftEye] = bone("LEye", head, eye);
    bones_[RightEye] = bone("REye", head, {eye.x, eye.y, -eye.z});
    eyeMoveRangeDegrees_ = fishData_.eyeData.eyeRange() * 0.35f * ToDegrees;

    // Kept out of bones_, so it adds no bind pose and shifts no bone index.
    mouth_ = bone("Mouth", head, frame.Point(Vector3(Jaws::Opening(fishData_, parameters.fishConstructor))));
}

// Builds two mirrored chains of small bodies for each antenna. They go into antennaBodies_, not
// bodies_, so the mass share, the path and the outlines leave them out.
void N_FishRagdoll::AddAntennae(const N_FishConstructionParameters& parameters) {
    const int layer = parent_.Owner().Layer();
    for (const BodyExtensionData& extension : fishData_.extensionData) {
        if (extension.type != BodyExtensionType::Antenna) continue;
        const Bezier3D& path = extension.extrusionPath.bezier;
        // A path of 40 percent with spineBoneCount 20 gets 8 bones.
        const int count =
            Max(3, RoundToInt(path.lengthApproximation() * static_cast<float>(fishData_.spineBoneCount) / 100));
        const Vector2 shape = extension.extrusionShape.dimension();
        const float thickness = 0.4f * Max(shape.x, shape.y) * parameters.frame.scale;
        Antenna& antenna = antennae_.emplace_back();
        antenna.data = &extension;

        // The end of each side's chain so far; both start at the head.
        std::array<RigidBody*, 2> before{bodies_.front(), bodies_.front()};
        for (int i = 0; i < count; ++i) {
            const auto place = [&](int step) {
                return parameters.frame.Point(
                    path.GetBezierPointAtPosition(static_cast<float>(step) / static_cast<float>(count)));
            };
            const Vector3 root = place(i), tip = place(i + 1);
            // The definition has the left antenna, at -z. Each left bone is followed by the right one, since the
            // mirrored half of the mesh uses the next index.
            for (size_t side = 0; side < 2; ++side) {
                const auto turned = [&](Vector3 p) { return side == 0 ? p : Vector3(p.x, p.y, -p.z); };
                SceneObject& bone = Create("Ext", bones_[Head]);
                bone.SetLayer(layer);
                bone.Transform().SetLocalPosition(turned(root));
                // Points the bone's z axis at its tip, which is why the capsule lies along Z with
                // its centre at half its height.
                bone.Transform().SetLocalRotation(LookRotation(turned(tip) - turned(root)));
                antenna.bones.push_back(static_cast<int>(bones_.size()));
                bones_.push_back(&bone.Transform());
                RigidBody& body = AddRigidBody(bone, 0.01f, 3, 3);
                Joint& joint = bone.Add<Joint>([](Joint& made) {
                    made.SetProjectDistance(0.1f);
                    made.SetProjectAngle(2);
                    made.SetDrive({.Spring = 20, .Damper = 1});
                });
                joint.Connect(before[side]);
                before[side] = &body;
                antennaBodies_.push_back({&body, &joint});
                const float height = Distance(root, tip);
                allColliders_.push_back(&bone.Add<CapsuleCollider>([&](CapsuleCollider& capsule) {
                    const float t = static_cast<float>(i + 1) / static_cast<float>(count);
                    capsule.SetAlong(CapsuleAxis::Z);
                    capsule.SetCenter({0, 0, height / 2});
                    capsule.SetHeight(height);
                    // Tapers towards the tip: with 4 bones, 0.95, 0.7, 0.45 and 0.2 times the
                    // thickness.
                    capsule.SetRadius(Max(0.2f, 1.2f - t) * thickness);
                    capsule.SetMaterial(parent_.Maker().fishColliderMaterial);
                }));
            }
        }
    }
}

// Each reason has its own bit, so releasing one leaves the others in force. A call that changes
// nothing returns early and doesn't restart the path.
void N_FishRagdoll::SetHeld(Hold reason, bool held) {
    const uint8_t bit = static_cast<uint8_t>(reason);
    const uint8_t now = static_cast<uint8_t>(held ? held_ | bit : held_ & ~bit);
    if (now == held_) return;
    held_ = now;
    Refresh();
    if (Moves()) ResetMoveHistory(); // the fish may have been moved meanwhile
}

// Locked joints keep the body and antennae in shape while the fish isn't animated. Limited makes
// the spine obey the limits from AddSegments again.
void N_FishRagdoll::SetAnimated(bool animated) {
    if (animated == isAnimated_) return;
    isAnimated_ = animated;
    const JointAxis bend = animated ? JointAxis::Limited : JointAxis::Locked,
                    swing = animated ? JointAxis::Free : JointAxis::Locked;
    for (Joint* joint : joints_) joint->SetAngular(bend, bend, bend);
    for (const AntennaBody& part : antennaBodies_) part.joint->SetAngular(swing, swing, swing);
    Refresh();
}

// Must run after each change of held_ or isAnimated_. Without animation, only the head's body
// collides; an egg or a hidden or unplaced fish touches nothing.
void N_FishRagdoll::Refresh() {
    const bool touches = !IsHeld(Hold::Egg) && !IsHeld(Hold::Hidden) && !IsHeld(Hold::Unplaced);
    const auto set = [&](RigidBody& body, bool collides) {
        body.SetKinematic(!Moves());
        body.SetCollides(collides);
    };
    for (RigidBody* body : bodies_) set(*body, touches && (isAnimated_ || body == bodies_.front()));
    for (const AntennaBody& part : antennaBodies_) set(*part.body, touches && isAnimated_);
}

void N_FishRagdoll::Update() {
    if (!isAnimated_ && parent_.bodyVisual().IsAnimated()) SetToNullPos();
    if (fishData_.useRayStyleAnimation && Moves()) BeatWings();
}

// At a length of 20 cm and 5 cm/s, the speed is half of FullSpeed, so `share` is 0.65 and the
// height 0.16 * 0.65 * 20 = 2.08 cm before wingFlexibility.
void N_FishRagdoll::BeatWings() {
    // `Height` is in lengths of the fish, `AtRest` a share of `Height`, `FullSpeed` in lengths per second.
    constexpr float Height = 0.16f, AtRest = 0.3f, FullSpeed = 0.5f;
    const float length = parent_.SizeInCmScaled(), speed = headRigidbody().Velocity().Length() / length;
    const float share = Lerp(AtRest, 1.0f, Clamp01(speed / FullSpeed));
    // Adding up the phase keeps the wings from jumping when phaseSpeed_ changes.
    wingPhase_ = Repeat(wingPhase_ + phaseSpeed_ * World::Now().Time().FrameSeconds(), 2 * Pi);
    parent_.bodyVisual().ShowWings(wingPhase_, Height * share * fishData_.rayParameters.wingFlexibility * length);
}

// Sets the position before releasing Unplaced, so that the bodies don't start to move at the old
// place. The reset is needed here too, since SetHeld returns early if the fish was placed already.
void N_FishRagdoll::MovePosition(Vector3 position) {
    headTransform().SetPosition(position);
    SetHeld(Hold::Unplaced, false);
    ResetMoveHistory();
}

void N_FishRagdoll::MoveRotation(Quaternion rotation) {
    headTransform().SetRotation(rotation);
    // All zeros is no rotation, so it can't pass for an earlier target.
    lastTargetRotation_ = {0, 0, 0, 0};
    ResetMoveHistory();
}

// nullPositions_ are unscaled, as the head's scale applies to its children.
void N_FishRagdoll::SetToNullPos() {
    for (size_t i = 0; i < nullPositions_.size(); ++i) {
        Transform& segment = *bones_[FirstSegment + i];
        segment.SetLocalPosition({nullPositions_[i], 0, 0});
        segment.SetLocalRotation({});
    }
}

// The scale goes first, since BackInside tests the corners at the new size, and the path last,
// since it starts from the final positions. It needs Begin, not Reset, because the sample spacing
// depends on the length.
void N_FishRagdoll::RecalcAfterSizeChange() {
    headTransform().SetLocalScale(One * parent_.Scale());
    if (const IAquarium* tank = IsHeld(Hold::Unplaced) ? nullptr : GlassAround())
        // The fish may have grown, so that its tail is behind the glass now: moves it back inside.
        headTransform().SetPosition(headTransform().Position() + BackInside(*tank));
    const float mass = fishData_.GetApproxMass(parent_.SizeInCmScaled()) / static_cast<float>(bodies_.size());
    for (RigidBody* body : bodies_) body->SetMass(mass);
    moveSpeedEnhance_ = MoveSpeedEnhance(parent_.SizeInCmScaled());
    moveHistory_.Begin(BodyPositions(), parent_.SizeInCmScaled());
}

std::vector<Vector3> N_FishRagdoll::BodyPositions() const {
    std::vector<Vector3> positions;
    for (const RigidBody* body : bodies_) positions.push_back(body->Position());
    return positions;
}

void N_FishRagdoll::ResetMoveHistory() { moveHistory_.Reset(BodyPositions()); }

// Slows only the head; the rest of the body can go on moving.
void N_FishRagdoll::FixHeadForSucking(bool fix) {
    headRigidbody().SetDrag(fix ? 20 : Drag);
    headRigidbody().SetSpinDrag(fix ? 50 : SpinDrag);
}

// Clears velocity and spin of the spine's bodies; the antennae keep theirs.
void N_FishRagdoll::RemoveForces() {
    if (!Moves()) return;
    for (RigidBody* body : bodies_) {
        body->SetVelocity({});
        body->SetSpin({});
    }
}

// IgnorePair takes the opposite flag, hence !collide.
void N_FishRagdoll::SetCollisionWith(const N_FishRagdoll& other, bool collide) {
    for (Collider* own : allColliders_)
        for (Collider* foreign : other.allColliders_) Physics::IgnorePair(*own, *foreign, !collide);
}

void N_FishRagdoll::IgnoreCollisionWith(Collider& collider, bool ignore) {
    for (Collider* own : allColliders_) Physics::IgnorePair(*own, collider, ignore);
}

// A full opening takes half a second, while atOnce allows a step of 1, the whole range. With
// useMouthTopData the jaws slide along x, otherwise they turn about the hinge; the matching data
// pointer must not be null.
void N_FishRagdoll::SetOpenMouth(float open, bool atOnce) {
    const float before = openMouth_;
    openMouth_ = MoveTowards(openMouth_, Clamp01(open), atOnce ? 1 : 2 * World::Now().Time().FrameSeconds());
    // A closed mouth is posed even without a change, since the minimum distance or angle applies
    // at 0 too.
    if (openMouth_ == before && before > 0) return;
    if (fishData_.useMouthTopData) {
        const BodyMouthTopData& mouth = *fishData_.mouthTopData;
        bones_[LowerJaw]->SetLocalPosition(
            {mouth.minLowerJawOpenDistance + mouth.maxLowerJawOpenDistance * openMouth_ * scale_, 0, 0});
        bones_[UpperJaw]->SetLocalPosition({-mouth.maxUpperJawOpenDistance * openMouth_ * scale_, 0, 0});
        return;
    }
    const BodyMouthData& mouth = *fishData_.mouthData;
    // Minimum 5 and maximum 30 give 20 when half open.
    const Quaternion lower = FromEuler(0, 0, mouth.minLowerJawOpenAngle + mouth.maxLowerJawOpenAngle * openMouth_);
    bones_[LowerJaw]->SetLocalRotation(lower);
    bones_[LowerJawScaler]->SetLocalRotation(lower);
    bones_[UpperJaw]->SetLocalRotation(FromEuler(0, 0, -mouth.maxUpperJawOpenAngle * openMouth_));
    bones_[LowerJawScaler]->SetLocalScale(Lerp(One, mouth.lowerJawOpenScale, openMouth_));
    bones_[LowerJawScaler]->SetLocalPosition(Vector3(mouth.lowerJawOpenMoveOffet) * (scale_ * openMouth_));
}

// Goes a quarter of the remaining way in each call: from 0 towards 1, that is 0.25, 0.44, 0.58.
// The speed depends on how often it is called.
void N_FishRagdoll::SetOpenGill(float open) {
    openGill_ += (Clamp01(open) - openGill_) * 0.25f;
    parent_.bodyVisual().ShowGill(openGill_);
}

// Equal values turn the eyes in opposite directions, as the right one gets a minus sign.
void N_FishRagdoll::SetEyes(Vector2 left, Vector2 right) {
    bones_[LeftEye]->SetLocalRotation(FromEuler(Vector3(left) * eyeMoveRangeDegrees_));
    bones_[RightEye]->SetLocalRotation(FromEuler(Vector3(right) * -eyeMoveRangeDegrees_));
}

// The poses have the order of bones_, which the mesh's bone indices must follow. AddFace must have
// filled its entries before, as each pointer is dereferenced.
void N_FishRagdoll::AddBindPoses(Mesh& mesh, float, Vector3) const {
    // The fish is still at the origin while it is being built, so ToLocal returns the bind poses.
    std::vector<Matrix4> poses;
    for (const Transform* bone : bones_) poses.push_back(bone->ToLocal());
    mesh.SetBindPoses(std::move(poses));
}

// True for the left eye and the antennae, which have separate bones for the mirrored half of the
// mesh. The spine and the jaws serve both halves.
bool N_FishRagdoll::BoneIdxHasToBeMirrored(int boneIndex) const {
    return boneIndex == LeftEye || boneIndex >= extBoneStartIdx();
}

} // namespace Shoalcore

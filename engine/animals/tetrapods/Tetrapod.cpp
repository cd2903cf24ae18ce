#include "engine/animals/tetrapods/Tetrapod.h"

#include "engine/base/EngineLayers.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

namespace TetrapodEngine {

using namespace platform;
using Shoalcore::PoseInTank;

namespace {

constexpr float JawDegreesPerSecond = 20;
constexpr int PlacesToTry = 100;

LimbPoses Mirrored(LimbPoses poses) {
    for (auto* pose : {&poses.idle, &poses.swimFront, &poses.swimBehind})
        for (Quaternion& turned : *pose) turned = {turned.x, -turned.y, -turned.z, turned.w};
    return poses;
}

} // namespace

void Tetrapod::Init(const TetrapodData& species, Shoalcore::AnimalAddrData& assets,
                    AssetLoad<Shoalcore::AnimalAddrData> load, const Material& look, bool isSimulated) {
    species_ = &species;
    load_ = std::move(load);
    isSimulated_ = isSimulated;
    skin_.Build(Owner(), assets, look);
    ragdoll_.emplace(skin_, species);
    brain_.emplace(species, *ragdoll_);
    const auto bone = [this](std::string_view name) { return Owner().GetInChildren<platform::Transform>(name); };
    jaw_ = bone("Jaw");
    struct Place {
        const char *upper, *lower;
        const LimbPoses& poses;
        bool left, otherWay;
    };
    const bool alternate = species.oppositeLimbsAlternate;
    for (const Place& place : {Place{"LeftArm", "LeftHand", species.arms, true, false},
                               Place{"RightArm", "RightHand", species.arms, false, alternate},
                               Place{"LeftLeg", "LeftFoot", species.legs, true, alternate},
                               Place{"RightLeg", "RightFoot", species.legs, false, false}}) {
        LimbPoses poses = place.left ? place.poses : Mirrored(place.poses);
        if (place.otherWay) std::swap(poses.swimFront, poses.swimBehind);
        limbs_.emplace_back(Shoalcore::ChildOfTwoBones(*bone(place.upper), *ragdoll_), *bone(place.lower), poses,
                            place.left, limbs_.size() == 1 || limbs_.size() == 2);
    }
    const Box box = skin_.renderer().Mesh()->Bounds();
    center_ = myTransform().PointToLocal(Transform().PointToWorld(box.Center));
    // The bounds must also contain a body that bends sideways.
    const float least = 0.625f * box.Extents.z * 2;
    skin_.renderer().SetLocalBounds(Box{box.Center, Max(box.Extents, Vector3(least, least, 0))});
    SetRelativeSize(0, 1);
    Pause(false);
}

void Tetrapod::OnDestroyed() { skin_.End(); }

Renderer& Tetrapod::renderer() const { return skin_.renderer(); }

void Tetrapod::SetCustomizedColorTexture(Ref<RenderTexture> texture) { skin_.colors.Customize(texture); }

void Tetrapod::SetRelativeSize(float size, float) {
    if (std::fabs(size - relativeSize_) <= 0.01f) return;
    relativeSize_ = Clamp01(size);
    sizeInCm_ = 0.1f + (species_->size - 0.1f) * relativeSize_;
    ragdoll_->RecalcAfterSizeChange(sizeInCm_, relativeSize_);
}

void Tetrapod::SetPose(Vector3 position, Quaternion rotation) {
    Transform().SetPose(position, rotation);
    const platform::Transform& head = ragdoll_->head();
    ragdoll_->MoveRotation(rotation * myTransform().Rotation().Conjugate() * head.Rotation());
    ragdoll_->MovePosition(head.Position() + position - centerPosition());
    for (TetrapodLimb& limb : limbs_) limb.UpdateLimb(0);
}

std::vector<const Tetrapod*> Tetrapod::OthersAt(Vector3 middle, Quaternion rotation) const {
    const Vector3 half = skin_.renderer().Mesh()->Bounds().Size() * (sizeInCm_ / 2);
    const Vector3 ahead = rotation.Forward() * Max(half.z - half.x, 0.0f);
    std::vector<Collider*> touched;
    PhysicsOf(Owner()).Overlap(Capsule{middle - ahead, middle + ahead, half.x},
                               Shoalcore::MaskOf(Shoalcore::EngineLayers::Now().fishPhyLayer), Triggers::Ignore,
                               touched);
    std::vector<const Tetrapod*> others;
    for (const Collider* part : touched)
        if (const Tetrapod* other = part->Owner().GetInParents<Tetrapod>();
            other && other != this && std::ranges::find(others, other) == others.end())
            others.push_back(other);
    return others;
}

// Looks for a place with solid ground from head to tail, if possible without other newts or turtles.
PoseInTank Tetrapod::FindRestingPlace(const Shoalcore::IAquarium& tank) const {
    Random& chance = World::Now().Chance();
    PhysicsWorld& physics = PhysicsOf(Owner());
    const uint32_t ground = Shoalcore::MaskOf(Shoalcore::EngineLayers::Now().selectableDecoPhyLayer);
    const Box water = tank.bounds();
    const Vector3 shape = skin_.renderer().Mesh()->Bounds().Size() * sizeInCm_;
    const std::array<Vector3, 5> probes{
        Vector3(), {0, 0, -sizeInCm_ / 2}, {0, 0, sizeInCm_ / 2}, {shape.x, 0, 0}, {-shape.x, 0, 0}};
    Quaternion rotation;
    std::optional<PoseInTank> taken;
    for (int i = 0; i < PlacesToTry; ++i) {
        rotation = AngleAxis(chance.Float(0, 360), AxisY);
        Vector3 low, high;
        for (const Vector3 probe : probes) {
            low = Min(low, rotation * probe);
            high = Max(high, rotation * probe);
        }
        const Vector3 half = (high - low) / 2, room = Max(water.Extents - half, Vector3());
        const float x = water.Center.x + chance.Float(-room.x, room.x),
                    z = water.Center.z + chance.Float(-room.z, room.z);
        float landing = water.Min().y + 0.1f * water.Size().y;
        const bool stands = std::ranges::all_of(probes, [&](Vector3 probe) {
            const Vector3 from = Vector3(x, water.Max().y + 0.1f, z) + rotation * probe;
            const auto hit = physics.Raycast({from, -AxisY}, water.Size().y, ground, Triggers::Ignore);
            if (hit) landing = Max(landing, hit->Point.y);
            return hit.has_value();
        });
        if (!stands) continue;
        const PoseInTank place{{x, landing + shape.y / 2, z}, rotation};
        if (OthersAt(place.position, rotation).empty()) return place;
        taken = place;
    }
    return taken.value_or(PoseInTank{{}, rotation});
}

void Tetrapod::OnPhysicsStep() {
    brain_->RefreshTarget(sizeInCm_, Clock::StepSeconds());
    ragdoll_->Swim(*brain_);
    if (brain_->stay() && ragdoll_->Moves()) MakeRoom();
}

// Pushes a resting animal away from other resting ones that it touches.
void Tetrapod::MakeRoom() {
    const Vector3 middle = centerPosition();
    for (const Tetrapod* other : OthersAt(middle, myTransform().Rotation()))
        if (other->brain_->stay()) ragdoll_->Shove(middle - other->centerPosition());
}

void Tetrapod::OnFrame() {
    if (!ragdoll_->Moves()) return;
    const float seconds = World::Now().Time().FrameSeconds();
    brain_->Update(seconds);
    MoveLimbs(seconds);
    MoveJaw(seconds);
}

// Moves arms and legs. Unless all limbs beat together, they also steer: in a right turn, the left limbs row faster; in
// a left turn, the right limbs row backwards.
void Tetrapod::MoveLimbs(float seconds) {
    using enum TetrapodLimb::FootAnimation;
    const float speed = 5 * std::sqrt(brain_->swimPowerRelative());
    const float turn = species_->limbsBeatTogether ? 0 : ragdoll_->GetTurnDirection(brain_->targetVector());
    for (size_t i = 0; i < limbs_.size(); ++i) {
        const bool left = i % 2 == 0;
        const float factor = left && turn > 10 ? turn / 100 + 1 : !left && turn < -10 ? turn / 100 : 1;
        if (brain_->walks())
            limbs_[i].Animate(Walking, WalkStepsPerSecond * 2 * Pi);
        else
            limbs_[i].Animate(brain_->stay() ? StayNull : Swimming, speed * factor);
        limbs_[i].UpdateLimb(seconds);
    }
}

void Tetrapod::MoveJaw(float seconds) {
    if (!jaw_) return;
    jawAngle_ =
        MoveTowards(jawAngle_, brain_->openMouth() * species_->maxOpenMouthAngle, JawDegreesPerSecond * seconds);
    jaw_->SetLocalRotation(AngleAxis(jawAngle_, AxisX));
}

} // namespace TetrapodEngine

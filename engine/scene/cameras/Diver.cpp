#include "engine/scene/cameras/Diver.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/game/IConnectorHabitat.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/FirstView.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/scene/effects/MirrorRenderer.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Random.h"
#include "platform/maths/RotationController.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>
#include <limits>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float LookRadius = 3, GrabRadius = 12, SteepestLook = 80;
constexpr float LeastInput = 0.001f; // smallest squared length of the stick's offset that counts
constexpr float MostRoll = 0.5f;     // degrees
constexpr float DustRate = 200;
constexpr float DeepHollows = 1.14f;     // strength of ambient occlusion; in tanks it is 1
constexpr float SurfaceRange = 2;        // how many times farther the water surface is visible than other things
constexpr float SoftenedByWater = 1.25f; // draws things as simply as if they were this many times farther away
constexpr RotationController steering{360, 0.36f};

} // namespace

AquariumManager& Diver::Manager() const { return *Single<AquariumManager>(); }
Camera* Diver::myCamera() const { return Owner().Get<Camera>(); }
RigidBody* Diver::myRigidbody() const { return Owner().Get<RigidBody>(); }

void Diver::Prepare() {
    if (std::exchange(prepared_, true)) return;
    const EngineLayers& layers = EngineLayers::Now();
    // Both colliders are on layer 0, where the search for a free place doesn't find them. `touches`: the layers with
    // which a collider collides.
    const auto collider = [&](uint32_t touches) {
        return &Owner().Add<SphereCollider>([&](SphereCollider& made) {
            made.SetRadius(virtualRadius);
            made.SetExcludedLayers(~touches);
        });
    };
    const uint32_t walls = MaskOf(layers.borderPhyLayer);
    fishCollider_ = collider(MaskOf(layers.fishPhyLayer) | walls);
    decoCollider_ = collider(MaskOf(layers.selectableDecoPhyLayer) | walls);
    dust_ = Owner().GetInChildren<ParticleSystem>();
}

void Diver::ActivateDiver(bool activate) {
    AquariumManager& manager = Manager();
    IHabitat* habitat = activate ? dynamic_cast<IHabitat*>(manager.currentAquarium()) : nullptr;
    Prepare();
    TakePose();
    active_ = habitat != nullptr;
    habitat_ = habitat;
    MarkFish(Clear);
    detected_ = nullptr;
    detectedFor_ = 0;
    Owner().SetActive(active_);
    myCamera()->SetEnabled(active_);
    if (dust_) dust_->SetRate(active_ ? DustRate : 0);
    using enum AquariumCamera::CameraMode;
    manager.OrbitCamera().SetCameraMode(active_ ? Off : Aquarium3D);
    if (!active_) return;

    const uint32_t obstacles = EngineLayers::Now().fishDecoCollisionLayers;
    if (!positionSet_ || PhysicsOf(Owner()).Touches(Sphere{Transform().Position(), virtualRadius}, obstacles)) {
        ResetPosition();
        positionSet_ = true;
    }
    UpdateAfterEnvironmentChanged();
    manager.Options().ApplyAll();
    const bool open = habitat->isOpenWaterHabitat();
    decoCollider_->SetEnabled(!open);
    fishCollider_->SetRadius(open ? 7.5f : 2.0f);
    speed_ = open ? 0.5f : 1.0f;
    // Unused so far: shadows in open water end before that depth.
    Globals::Set("_MaxShadowDepth", open ? 300.0f : std::numeric_limits<float>::max());
    manager.Mirrors().SetViewCamera(myCamera());
    SetPaused(manager.PauseSimulation());
}

void Diver::ResetPosition() {
    const IHabitat* habitat = Habitat();
    if (!habitat) return;
    const FirstView view = FindFirstView(*habitat, PhysicsOf(Owner()), *myCamera(), virtualRadius);
    Transform().SetPose(view.Place, LookRotation(view.Target - view.Place));
    TakePose();
}

// Makes the current pose the target, so that the diver stays where he is.
void Diver::TakePose() {
    const RigidBody& body = *myRigidbody();
    targetPosition_ = body.Position();
    targetRotation_ = body.Rotation();
    targetEuler_ = targetRotation_.Euler();
    if (targetEuler_.x > 180) targetEuler_.x -= 360;
}

void Diver::UpdateAfterEnvironmentChanged() {
    const IHabitat* habitat = Habitat();
    if (!habitat) return;
    myCamera()->SetClear(ClearMode::Sky); // shows the open sea in the background
    myCamera()->SetNear(0.1f);
    myCamera()->SetFarAllAround(true);
    myCamera()->SetSimplicity(SoftenedByWater);
    // In open water, the bright surface is visible from far away.
    myCamera()->SetFar(habitat->viewRange() * (habitat->isOpenWaterHabitat() ? SurfaceRange : 1));
    if (CameraPicture* picture = Owner().Get<CameraPicture>())
        picture->SetHollowsReach(
            {.End = habitat->viewRange() / 2, .Fade = habitat->viewRange() / 4, .Strength = DeepHollows});
}

void Diver::SetPaused(bool paused) {
    paused_ = paused;
    if (RigidBody* body = myRigidbody()) body->SetKinematic(paused);
}

void Diver::Move(Vector3 direction, float seconds) {
    if (paused_ || direction.SqrLength() <= LeastInput) return;
    const Vector3 way = direction * (seconds * maxSpeed * speed_ * skillSpeed_);
    targetPosition_ += targetRotation_ * way;
    sinceInput_ = -1;
    if (ConnectorManagerBase* game = Manager().connectorManager()) game->MovedInHabitat(way);
}

void Diver::Rotate(Vector2 offset, float seconds) {
    if (paused_ || offset.SqrLength() <= LeastInput) return;
    const float yaw = offset.x * seconds * maxAngularSpeed, pitch = -offset.y * seconds * maxAngularSpeed;
    targetEuler_.y = Repeat(targetEuler_.y + yaw, 360);
    targetEuler_.x = Clamp(targetEuler_.x + pitch, -SteepestLook, SteepestLook);
    targetRotation_ = FromEuler(targetEuler_.x, targetEuler_.y, 0);
    sinceInput_ = -1;
    if (ConnectorManagerBase* game = Manager().connectorManager()) game->HabitatRotated({pitch, yaw});
}

void Diver::OnPhysicsStep() {
    if (paused_ || !active_) return;
    constexpr float step = Clock::StepSeconds();
    RigidBody& body = *myRigidbody();
    const Vector3 place = body.Position();
    body.Push((targetPosition_ - place - body.Velocity() * step) / step);
    // Pulls the target back to the body. Otherwise it would move on while something stops the diver.
    targetPosition_ += (place - targetPosition_) * 0.25f;
    body.Turn(steering.Acceleration(body.Rotation(), targetRotation_, body.Spin(), step));
}

void Diver::ShowShafts() {
    CameraPicture* picture = Owner().Get<CameraPicture>();
    const IHabitat& habitat = *Habitat();
    if (!picture) return;
    const OceanLightParameters& light = habitat.lightingParameters();
    const float depth = habitat.waterLevel() - Transform().Position().y, share = depth / Max(light.rayEndDepth, 1.0f);
    picture->SetLightShafts({.Shown = Manager().Options().Values().GodRayEnabled && share <= 1,
                             .Exposure = light.rayExposure * (1 - share * share),
                             .Decay = light.rayDecay,
                             .RelativeLength = Lerp(light.relRayLengthStart, light.relRayLengthEnd, share),
                             .Pixels = habitat.isOpenWaterHabitat() ? 1024 : 512});
}

void Diver::Sway() {
    if (sinceInput_ <= 0) return;
    const float much = Clamp01(sinceInput_), t = static_cast<float>(World::Now().Time().Seconds());
    targetEuler_ += Vector3(std::sin(0.66f * t) * 0.025f, std::cos(0.75f * t) * 0.0251f, 0) * much;
    targetRotation_ = FromEuler(targetEuler_.x, targetEuler_.y, 0);
}

void Diver::OnFrame() {
    if (paused_ || !active_ || !Habitat()) return;
    AquariumManager& manager = Manager();
    Habitat()->UpdateFishOptimizationLevel(*myCamera());
    ShowShafts();
    Sway();
    manager.Sound().UpdateUnderwaterSound(sinceInput_ < -0.99f);
    sinceInput_ += World::Now().Time().FrameSeconds();
    // Removes the diver's roll only when it is noticeable, as after a collision. Doing that in each frame would make
    // his view stutter.
    const Vector3 angles = Transform().LocalEuler();
    if (std::abs(std::remainder(angles.z, 360.0f)) > MostRoll) Transform().SetLocalEuler({angles.x, angles.y, 0});
    manager.SetViewChanged();

    const IConnectorHabitat* twin = Habitat()->gfxHabitat();
    if (Habitat()->habitatMission() == HabitatMission::Clean) DetectGarbage();
    if (Habitat()) DetectFish(twin && twin->IsCatchMode(), Habitat()->habitatMission() == HabitatMission::TakePicture);
}

// Returns garbage right in front of the diver, even beside the middle of his view.
IDecoration* Diver::GarbageWithinReach() const {
    std::vector<Collider*> found;
    const Vector3 middle = Transform().Position() + Transform().Forward() * (garbageGrabRange / 2);
    PhysicsOf(Owner()).Overlap(Sphere{middle, GrabRadius}, MaskOf(EngineLayers::Now().selectableDecoPhyLayer),
                               Triggers::Ignore, found);
    for (const Collider* collider : found)
        if (IDecoration* const item = Habitat()->GetPollutionDecoration(*collider)) return item;
    return nullptr;
}

void Diver::DetectGarbage() {
    IHabitat& habitat = *Habitat();
    if (IDecoration* const item = GarbageWithinReach()) {
        habitat.SetHighlitedDeco(item, 1);
        return habitat.RemovePollutionItem(*item);
    }
    const auto hit =
        PhysicsOf(Owner()).SphereCast({Transform().Position(), Transform().Forward()}, LookRadius, garbageViewRange,
                                      MaskOf(EngineLayers::Now().selectableDecoPhyLayer), Triggers::Ignore);
    if (!hit) return habitat.SetHighlitedDeco(nullptr, 0);
    IDecoration* item = habitat.GetPollutionDecoration(*hit->Collider);
    const float amount = 1 - Clamp01((hit->Distance - garbageGrabRange) / (garbageViewRange - garbageGrabRange));
    habitat.SetHighlitedDeco(item, amount);
    if (item && amount >= 0.9999f) habitat.RemovePollutionItem(*item);
}

void Diver::MarkFish(Color color) {
    IFish* const fish = detected_.Get();
    const bool mark = fish && color.a > 0;
    if (std::exchange(marked_, mark) != mark && fish) fish->SetSelected(mark);
    if (mark) fish->SetSelectedColor(color);
}

void Diver::DetectFish(bool catchMode, bool photoMode) {
    const auto hit = PhysicsOf(Owner()).SphereCast({Transform().Position(), Transform().Forward()}, LookRadius,
                                                   Habitat()->viewRange(), MaskOf(EngineLayers::Now().fishPhyLayer),
                                                   Triggers::Ignore);
    IFish* fish = hit ? hit->Collider->Owner().GetInParents<IFish>() : nullptr;
    if (!fish) {
        MarkFish(Clear);
        detected_ = nullptr;
        detectedFor_ = 0;
    } else if (fish != detected_.Get()) {
        MarkFish(Clear);
        detected_ = fish;
        detectedFor_ = 0;
        catchDistance_ = 100;
        catchAfter_ = 1 + 4 * Clamp01(fish->SizeInCmScaled() / 30);
        if (!photoMode && World::Now().Chance().Value() > 0.5f) fish->DiverDidDetectMe(Transform().Position());
    } else {
        WatchFish(*fish, hit->Distance, catchMode, photoMode);
    }

    IHabitat* habitat = Habitat();
    IConnectorHabitat* twin = habitat ? habitat->gfxHabitat() : nullptr;
    if (!twin) return;
    if (catchMode)
        twin->ReportCatchCreatureState(Clamp01(detectedFor_ / catchAfter_),
                                       detected_ ? detected_->gfxCreature() : nullptr);
    else if (photoMode)
        twin->ReportTakePictureInFocus(detected_ != nullptr);
}

void Diver::WatchFish(IFish& fish, float distance, bool catchMode, bool photoMode) {
    const float size = fish.SizeInCmScaled(), large = Clamp01(size / 30);
    // The fish's size as a share of the view's height. From `tooNear` on, the fish flees.
    const float share = size / (2 * Max(distance, 0.1f) * std::tan(myCamera()->FieldOfView() / 2 * ToRadians));
    const float tooNear = photoMode ? 2 : 2 - 0.75f * large;
    const float away = Distance(Transform().Position(), fish.centerPosition());
    if (share >= tooNear) {
        fish.DiverDidScareMe();
        detectedFor_ = 0;
        MarkFish(Clear);
    } else if (catchMode && away < catchDistance_) {
        detectedFor_ += World::Now().Time().FrameSeconds();
        const float bad = Max(Clamp01(share / tooNear), Clamp01((away - catchDistance_ + 20) / 20));
        MarkFish(bad <= 1e-6f ? Clear : Color(0, 1, 0, (1 - bad) * 0.5f));
    } else {
        detectedFor_ = 0;
        MarkFish(Clear);
    }
}

} // namespace Shoalcore

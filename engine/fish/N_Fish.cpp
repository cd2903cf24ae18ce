#include "engine/fish/N_Fish.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/AquariumZone.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/FishMaker.h"
#include "engine/fish/N_BodyVisual.h"
#include "engine/fish/N_FinVisual.h"
#include "engine/fish/N_FishConstructionParameters.h"
#include "engine/fish/N_FishTextures.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/brain/N_FishSensors.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Random.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr Color Selected{0, 1, 0, 1};
constexpr float MostGrowth = 0.02f; // change of scale that may wait for the fish's turn
constexpr int GroundPlacesToTry = 10;
constexpr int ZonePlacesToTry = 40, ZonePlacesToCompare = 6;
constexpr float MostTurned = 30; // degrees by which a fish may be turned from its side view

// Returns how wide the mouth opens, as a share of the fish's length. 0 for a mouth on the underside: such fish don't
// swallow others.
float MouthGap(const FishData& species) {
    if (species.useMouthTopData) return 0;
    const BodyMouthData& mouth = *species.mouthData;
    const float length = Distance(mouth.bezierSideMouth.firstPoint(), mouth.bezierSideMouth.lastPoint());
    const float angle = (mouth.maxUpperJawOpenAngle + mouth.maxLowerJawOpenAngle) * ToRadians;
    return Vector2(length * std::cos(angle) - length, length * std::sin(angle)).Length() * 1.25f / 100;
}

// `place` and `rotation` are those of the head.
Capsule BodyAt(Vector3 place, Quaternion rotation, Vector3 half) {
    return {place, place + rotation * AxisX * (2 * half.x), Max(half.y, half.z)};
}

// Returns where a body that sinks from this pose would lie, or none if nothing is below or there is no room for it.
std::optional<Vector3> OnGround(const PoseInTank& pose, Vector3 half, PhysicsWorld& physics) {
    const float thick = Max(half.y, half.z);
    const uint32_t layers = EngineLayers::Now().fishDecoCollisionNoPlantsLayers;
    const auto ground = physics.SphereCast({pose.position, -AxisY}, thick, 10'000, layers, Triggers::Ignore);
    if (!ground) return std::nullopt;
    const Vector3 place = pose.position - AxisY * (ground->Distance - 0.3f * thick);
    if (physics.Touches(BodyAt(place, pose.rotation, half), layers, Triggers::Ignore)) return std::nullopt;
    return place;
}

// Returns whether no wall, ground or decoration touches the body or is above it. Plants don't count.
bool IsInOpenWater(const PoseInTank& pose, Vector3 half, const IAquarium& tank, PhysicsWorld& physics) {
    const float thick = Max(half.y, half.z), above = tank.waterLevel() - 2 * thick - pose.position.y;
    const uint32_t layers = EngineLayers::Now().fishDecoCollisionNoPlantsLayers;
    return !physics.Touches(BodyAt(pose.position, pose.rotation, half), layers, Triggers::Ignore) &&
           !(above > 0 && physics.Raycast({pose.position + AxisY * above, -AxisY}, above, layers, Triggers::Ignore));
}

} // namespace

N_Fish::N_Fish() = default;
N_Fish::~N_Fish() = default;

N_Fish& N_Fish::Create(const FishMaker& maker, FishData& species, const FishGeneratorConfig& config, float sizeInCm,
                       int32_t phenotypeSeed) {
    SceneObject& object = platform::Create("F_" + species.Name);
    object.SetLayer(EngineLayers::Now().fishPhyLayer);
    N_Fish& fish = object.Add<N_Fish>();
    fish.maker_ = &maker;
    fish.species_ = HoldSpecies(species);
    fish.phenotypeRandomSeed_ = config.supportPhenotypes ? phenotypeSeed : 0;
    try {
        fish.Build(config, sizeInCm);
    } catch (...) {
        DestroyNow(&object); // at once, since the next frame would crash with an unfinished fish
        throw;
    }
    return fish;
}

void N_Fish::Build(const FishGeneratorConfig& config, float sizeInCm) {
    FishData& species = *species_;
    species.PrepareAfterLoad();
    sizeInCm_ = ShcManager::RoundCreatureSize(sizeInCm);
    identifier_ = ShcManager::GetIdentifier(species, phenotypeRandomSeed_);
    identifierForMesh_ = ShcManager::GetIdentifierForMesh(species, phenotypeRandomSeed_, sizeInCm_);
    const Vector2 side = species.bezierSide.dimension(), top = species.bezierTop.dimension();
    const float middle = (species.bezierSide.minPosition().y + species.bezierSide.maxPosition().y) / 2;
    approxBounds_ = {Vector3(0, -middle, 0) * (0.01f * sizeInCm), Vector3(50, side.y / 2, top.y) * (0.01f * sizeInCm)};
    maxFoodSizeBase_ = MouthGap(species);
    maxSizeAsFoodBase_ = Max(side.y, 2 * top.y) * 0.01f;

    N_FishConstructionParameters parameters(species, config, sizeInCm_);
    ragdoll_ = std::make_unique<N_FishRagdoll>(*this, parameters);
    parameters.fishSkinner.SetRagdoll(*ragdoll_);
    CacheUse<TextureGroup> painted;
    ShcManager* manager = Single<ShcManager>();
    if (maker_->fishMaterial && manager)
        painted = PaintedSkin(*manager, species, config, parameters.fishConstructor, phenotypeRandomSeed_);
    textures_ = std::make_unique<N_FishTextures>(std::move(painted));
    bodyVisual_ = std::make_unique<N_BodyVisual>(*this, parameters);
    if (species.hasSoftFins() && maker_->fishMaterialFin) finVisual_ = std::make_unique<N_FinVisual>(*this, parameters);
    sensors_ = std::make_unique<N_FishSensors>(*this);
    brain_ = std::make_unique<N_FishBrain>(*this);
}

Ref<Material> N_Fish::MakeMaterial(const Ref<Material>& pattern) const {
    if (!pattern) return {};
    const Ref<Material> material = New<Material>(*pattern);
    material->Set("_MainTex", textures_->colorTexture());
    material->Set("_BumpMap", textures_->normalTexture());
    material->Set("_ReflectionMap", textures_->reflectionTexture());
    material->SetPass("Always", false);
    return material;
}

std::vector<Ref<Material>> N_Fish::Materials() const {
    std::vector<Ref<Material>> all;
    if (bodyVisual_->material()) all.push_back(bodyVisual_->material());
    if (finVisual_) all.push_back(finVisual_->material());
    return all;
}

RigidBody* N_Fish::myRigidbody() const { return &ragdoll_->headRigidbody(); }
Vector3 N_Fish::centerPosition() const { return ragdoll_->centerTransform().Position(); }
Vector3 N_Fish::heading() const { return -Transform().Right(); }
Vector3 N_Fish::mouthPosition() const { return ragdoll_->mouthTransform().Position(); }
Vector3 N_Fish::innerMouthPosition() const { return ragdoll_->innerMouthTransform().Position(); }
Vector3 N_Fish::tailPosition() const { return ragdoll_->tailRigidbody().Position(); }
std::vector<Collider*> N_Fish::Colliders() const { return ragdoll_->allColliders(); }
float N_Fish::CalcBodyWidth() const { return species_->bezierTop.dimension().y * 0.02f * SizeInCmScaled(); }
float N_Fish::CalcBodyHeight() const { return species_->bezierSide.dimension().y * 0.01f * SizeInCmScaled(); }

Ref<Mesh> N_Fish::BodyMesh() const { return bodyVisual_->mesh(); }
FishFinAnimator* N_Fish::FinAnimator() const { return finVisual_ ? finVisual_->finAnimator() : nullptr; }
Ref<Mesh> N_Fish::FinMesh() const {
    const FishFinAnimator* const fins = FinAnimator();
    return fins ? fins->mesh() : Ref<Mesh>();
}
Ref<Texture> N_Fish::colorTexture() const { return textures_->colorTexture(); }

bool N_Fish::CanBeAttackedBy(const N_Fish& other) const {
    return species_->attackBehaviour < other.species_->attackBehaviour && SizeInCmScaled() <= other.SizeInCmScaled();
}

void N_Fish::SetMarkedForDeath(bool marked) {
    markedForDeath_ = marked;
    if (marked) brain_->Clear();
}

void N_Fish::SetScale(float scale) {
    wantedScale_ = scale;
    if (std::fabs(scale - scale_) > MostGrowth) ApplyScale();
}

void N_Fish::ApplyScale() {
    if (std::fabs(wantedScale_ - scale_) <= 0.01f) return;
    scale_ = wantedScale_;
    ragdoll_->RecalcAfterSizeChange();
    sensors_->RefreshAfterSizeChange();
    brain_->RefreshAfterSizeChange();
    if (finVisual_) finVisual_->RefreshAfterSizeChange(optimizationLevel_ == FishOptimizationLevel::NoAnimation);
}

// Returns a random heading for a fish that is put into its AquariumZone. In a tank, the fish shows the player its side.
Quaternion N_Fish::HeadingAtHome() const {
    Random& chance = World::Now().Chance();
    if (brain_->staysInOpenWater()) return AngleAxis(chance.Float(0, 360), AxisY);
    const float side = chance.Below(2) == 0 ? 0.0f : 180.0f;
    return AngleAxis(side + chance.Float(-MostTurned, MostTurned), AxisY);
}

// Returns the distance from `place` to the nearest other creature, as the player sees it through the front glass: only
// x and y count.
float N_Fish::RoomBeforeTheGlass(Vector3 place) const {
    float room = aquarium_->MaxExtents();
    for (const ICreature* const other : aquarium_->creatures())
        if (other != this) room = Min(room, Distance(place.XY(), other->centerPosition().XY()));
    return room;
}

void N_Fish::ResetPosition() {
    PhysicsWorld& physics = PhysicsOf(Owner());
    const Vector3 half = approxBounds_.Extents * scale_;
    const bool isLow = species_->bottomBehaviour > 0.5f;
    PoseInTank pose;
    if (aquarium_) pose = aquarium_->GetRandomPositionAndRotation(approxBounds_);
    for (int tries = 0; aquarium_ && isLow && tries < GroundPlacesToTry; ++tries) {
        PoseInTank below = aquarium_->GetRandomPositionAndRotation(approxBounds_);
        const auto place = OnGround(below, half, physics);
        if (!place) continue;
        pose = {*place, below.rotation};
        break;
    }
    if (!brain_->activeZone()) brain_->RefreshZones();
    const AquariumZone* const zone = brain_->activeZone();
    const int compared = brain_->staysInOpenWater() ? 1 : ZonePlacesToCompare;
    float mostRoom = -1;
    for (int tries = 0, found = 0; aquarium_ && zone && tries < ZonePlacesToTry && found < compared; ++tries) {
        const PoseInTank home{zone->GetRandomPointInsideZone(), HeadingAtHome()};
        if (!IsInOpenWater(home, half, *aquarium_, physics)) continue;
        const auto place = isLow ? OnGround(home, half, physics) : home.position;
        if (!place) continue;
        ++found;
        const float room = compared > 1 ? RoomBeforeTheGlass(*place) : 0;
        if (room > mostRoom) mostRoom = room, pose = {*place, home.rotation};
    }
    MoveRotation(pose.rotation);
    MovePosition(pose.position);
    ClearBrain();
}

void N_Fish::MovePosition(Vector3 position) {
    ragdoll_->MovePosition(position);
    if (FishFinAnimator* fins = FinAnimator()) fins->SetFinsToBasePosition();
}

void N_Fish::MoveRotation(Quaternion rotation) {
    ragdoll_->MoveRotation(rotation);
    if (FishFinAnimator* fins = FinAnimator()) fins->SetFinsToBasePosition();
}

void N_Fish::ClearBrain() {
    brain_->Clear();
    sensors_->ResetInCaseOfCreatureChanges();
}

void N_Fish::Knock() { brain_->Knock(); }

void N_Fish::Hide(bool hide) {
    bodyVisual_->SetActive(!hide);
    ragdoll_->SetHeld(N_FishRagdoll::Hold::Hidden, hide);
    if (finVisual_) finVisual_->Hide(hide);
}

void N_Fish::Pause(bool pause) {
    paused_ = pause;
    ragdoll_->SetHeld(N_FishRagdoll::Hold::Paused, pause);
    if (gfxCreature_) gfxCreature_->PauseEgg(pause);
}

bool N_Fish::IsEgg() const { return ragdoll_->IsHeld(N_FishRagdoll::Hold::Egg); }
void N_Fish::SetIsEgg(bool isEgg) { ragdoll_->SetHeld(N_FishRagdoll::Hold::Egg, isEgg); }

bool N_Fish::CanEatFood() const {
    return sickness_ < 0.95f && gfxCreature_ && gfxCreature_->CanEatFood(FoodType::Level0);
}

void N_Fish::SetSelected(bool selected) {
    for (const Ref<Material>& material : Materials()) {
        material->Set("_SelectColor", Selected);
        material->SetPass("Always", selected);
    }
}

void N_Fish::SetSelectedColor(Color color) {
    for (const Ref<Material>& material : Materials()) material->Set("_SelectColor", color);
}

void N_Fish::SetSickness(float sickness) {
    sickness_ = Clamp01(sickness);
    const bool shows = sickness_ > 0.01f; // healthy fish share their settings, so that they can be drawn together
    for (const Ref<Material>& material : Materials()) {
        material->SetKeyword("SICK", shows);
        material->Set("_Sickness", shows ? sickness_ : 0.0f);
    }
}

const std::optional<RecolorData>& N_Fish::recolorData() const { return textures_->recolorData(); }

void N_Fish::Recolor(const RecolorData& data) {
    textures_->Recolor(data);
    ShowColors();
}

void N_Fish::Recolor(int32_t seed) {
    textures_->Recolor(seed);
    ShowColors();
}

void N_Fish::ResetColor() {
    textures_->ResetColor();
    ShowColors();
}

void N_Fish::ShowColors() {
    for (const Ref<Material>& material : Materials()) material->Set("_MainTex", textures_->colorTexture());
}

void N_Fish::SetCamera(Camera* camera) {
    if (FishFinAnimator* fins = FinAnimator()) fins->SetCamera(camera);
}

void N_Fish::PrepareForScreenshot() { OnLateFrame(); }

void N_Fish::SetAs3DThumbnail() {
    if (FishFinAnimator* fins = FinAnimator()) {
        fins->SetFinRotation(FinType::PectoralFinL, 0.9f);
        fins->SetFinRotation(FinType::PectoralFinR, 0.1f);
        for (const FinType type : {FinType::PelvicFinL, FinType::PelvicFinR, FinType::AnalFin})
            fins->SetFinRotation(type, 0);
    }
    ragdoll_->SetOpenMouth(0.5f, true);
    for (const Ref<Material>& material : Materials()) material->SetKeyword("NOREFLECTION", true);
}

void N_Fish::SetThumbnailPose(int thumbLayer) {
    bodyVisual_->SetLayer(thumbLayer);
    if (FishFinAnimator* fins = FinAnimator()) fins->SetThumbnailPose(thumbLayer);
}

Shoalcore::ThumbnailParts N_Fish::ThumbnailParts() const {
    Shoalcore::ThumbnailParts parts{.vertices = {}, .placed = &Transform()};
    for (const Ref<Mesh>& mesh : {BodyMesh(), FinMesh()})
        if (mesh) parts.vertices.insert(parts.vertices.end(), mesh->Positions().begin(), mesh->Positions().end());
    return parts;
}

void N_Fish::UpdateOptimizationLevel(const Camera& camera) {
    if (!bodyVisual_->IsVisible()) return;
    const Vector3 position = Transform().Position();
    const platform::Transform& eye = camera.Transform();
    bool tiny = Dot(position - eye.Position(), eye.Forward()) < 0;
    if (!tiny) {
        const Vector3 half = (eye.Right() + eye.Up()) * (sizeInCm_ / 2);
        const Vector3 one = camera.WorldToViewport(position + half), other = camera.WorldToViewport(position - half);
        tiny = Distance(one.XY(), other.XY()) < 0.05f;
    }
    SetOptimizationLevel(tiny ? FishOptimizationLevel::NoAnimation : FishOptimizationLevel::Default);
}

void N_Fish::SetOptimizationLevel(FishOptimizationLevel level) {
    if (level == optimizationLevel_) return;
    optimizationLevel_ = level;
    StopRoutine(std::exchange(stopFinAnimRoutine_, {}));
    const bool animated = level == FishOptimizationLevel::Default;
    ragdoll_->SetAnimated(animated);
    if (!animated) {
        stopFinAnimRoutine_ = StartRoutine(StopFinAnim());
        return;
    }
    if (finVisual_) finVisual_->SetAnimated(true);
    bodyVisual_->SetAnimated(true);
    if (finVisual_) finVisual_->RefreshAfterSizeChange(false);
}

// Waits until the fish has been drawn with a straight body, and then stops the animation of body and fins.
Routine N_Fish::StopFinAnim() {
    co_await platform::PhysicsStep();
    co_await EndOfFrame();
    if (finVisual_) finVisual_->SetAnimated(false);
    bodyVisual_->SetAnimated(false);
    if (finVisual_) finVisual_->RefreshAfterSizeChange(true);
}

void N_Fish::SetFixedZone(std::shared_ptr<AquariumZone> zone) { brain_->SetFixedZone(std::move(zone)); }
void N_Fish::DiverDidDetectMe(Vector3 diverPosition) { brain_->DiverDidDetectMe(diverPosition); }
void N_Fish::DiverDidScareMe() { brain_->DiverDidScareMe(); }
void N_Fish::SetNewPlayerControlledTargetVector(Vector3 direction, float moveSpeed, float rotateSpeed) {
    brain_->SetNewPlayerControlledTargetVector(direction, moveSpeed, rotateSpeed);
}
void N_Fish::SetNewPlayerControlledTargetPosition(Vector3 position) {
    brain_->SetNewPlayerControlledTargetPosition(position);
}
float N_Fish::OpenMouth() const { return ragdoll_->OpenMouth(); }
void N_Fish::SetOpenMouth(float open) { ragdoll_->SetOpenMouth(open); }
void N_Fish::IgnoreCollisionWith(Collider& collider, bool ignore) { ragdoll_->IgnoreCollisionWith(collider, ignore); }

// The fins are on a scene object of their own, which must be shown and hidden as well.
void N_Fish::OnEnabled() {
    if (finVisual_) finVisual_->Hide(ragdoll_->IsHeld(N_FishRagdoll::Hold::Hidden));
}

void N_Fish::OnDisabled() {
    if (finVisual_) finVisual_->Hide(true);
}

void N_Fish::OnFrame() {
    if (IsEgg()) return;
    if (!paused_) brain_->Animate(World::Now().Time().FrameSeconds());
    ragdoll_->Update();
    // Updates size and sickness once in 60 frames. Id() spreads the fish over these frames: those that were bought
    // together all grow at the same time.
    const uint64_t turn = static_cast<uint64_t>(World::Now().Time().FrameNumber()) + Id();
    if (turn % 60 == 0) ApplyScale();
    if (!paused_ && turn % 60 == 0 && gfxCreature_ && aquarium_ && aquarium_->isSimulated())
        SetSickness(gfxCreature_->SicknessBetween0And1());
}

void N_Fish::OnPhysicsStep() {
    if (paused_) return;
    if (ragdoll_->Moves()) {
        brain_->PhysicsStep(Clock::StepSeconds());
        ragdoll_->Swim(brain_->wish());
    }
    if (finVisual_) finVisual_->PhysicsStep();
}

void N_Fish::OnLateFrame() {
    bodyVisual_->ShowFarShapes();
    // While paused, an egg keeps turning its fish, but the fins aren't simulated: without this they would stay behind.
    if (FishFinAnimator* fins = paused_ && IsEgg() ? FinAnimator() : nullptr) fins->SetFinsToBasePosition();
    if (finVisual_) finVisual_->LateUpdate(World::Now().Time().FrameSeconds());
}

void N_Fish::OnDestroyed() {
    if (!World::Now().HasQuit()) { // when the program ends, the fish's twin and other fish are destroyed anyway
        if (IConnectorCreature* twin = std::exchange(gfxCreature_, nullptr)) twin->SetConnected(nullptr);
        if (brain_) brain_->Clear();
    }
    if (!bodyVisual_) return;
    bodyVisual_->Destroy();
    if (finVisual_) finVisual_->Destroy();
    textures_->ResetColor();
    DestroyEngineObject(customizeTexture_);
}

} // namespace Shoalcore

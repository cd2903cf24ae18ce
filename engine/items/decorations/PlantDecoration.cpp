/*
 * Grows a plant in the background, builds it in the scene and keeps its roots fitted to the
 * ground. After the textures have loaded, Grow waits for the computed shape and Finish turns it
 * into a Plant component; Resize later replaces that component in one go. Until Finish has run,
 * plant_ is null, so the public calls that need it check it first. SetValidPositionAndRotation
 * changes just the pose; PlaceRoots has to follow before the plant is asked what it stands on.
 */
#include "engine/items/decorations/PlantDecoration.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/decorations/BuildingTime.h"
#include "engine/items/decorations/FreeGround.h"
#include "engine/items/records/MossData.h"
#include "engine/plants/Plant.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantTextures.h"
#include "engine/plants/StemDefinition.h"
#include "platform/content/BackgroundWork.h"
#include "platform/content/Content.h"
#include "platform/physics/Physics.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

using namespace platform;
using QVPlantEditor::GrownPlant;
using QVPlantEditor::Plant;

namespace Shoalcore {

PlantDecoration& PlantDecoration::Create(const DecoPlantData& record, float size, int32_t seed) {
    return platform::Create("Plant_" + record.Name).Add<PlantDecoration>([&](PlantDecoration& made) {
        made.record_ = &record;
        made.seed_ = seed;
        made.SetIdentifier(record.Name);
        made.KeepSize(size);
    });
}

DecoClass PlantDecoration::DecoClasses() const { return record_->decoClasses; }

void PlantDecoration::OnCreated() {
    load_ =
        record_->plantTexturesAddressable.Load([this](QVPlantEditor::PlantTextures* textures) { LoadEnded(textures); });
}

void PlantDecoration::LoadEnded(const QVPlantEditor::PlantTextures* textures) {
    if (Destroyed()) return; // destroyed earlier in this frame
    if (!textures) return FailLoading(load_.Error());
    // Growing dereferences the definition, so it has to be complete before the background work
    // starts.
    if (!record_->plantDefinition || !record_->plantDefinition->IsWhole())
        return FailLoading("its definition is missing, or a part of it");
    StartRoutine(LoadOrFail(Grow()));
}

Routine PlantDecoration::Grow() {
    BuildingTime& time = World::Now().Service<BuildingTime>();
    BackgroundWork<GrownPlant> growing(Growing());
    // The shape is computed regardless of the building time. Finish alone, which creates the
    // objects, waits until some is left, and runs inside Spend.
    co_await Until{[&] { return growing.Ended() && time.IsLeft(); }};
    time.Spend([&] { Finish(growing.Take()); });
}

// Seed, size and root length are copied and `this` isn't captured, so the work can go on in the
// background while the decoration changes or is destroyed. Without a generator the root length is
// 0.
std::function<GrownPlant()> PlantDecoration::Growing() const {
    const auto* const generator = Single<QVPlantEditor::PlantGenerator>();
    return
        [definition = record_->plantDefinition, seed = seed_, size = size(),
         rootLength = generator ? generator->rootLength : 0] { return GrowPlant(*definition, seed, size, rootLength); };
}

void PlantDecoration::Finish(GrownPlant grown) {
    Generate(std::move(grown));
    const QVPlantEditor::PlantDefinition& definition = *record_->plantDefinition;
    float reach = 3; // how far its leaves reach, in radii of the ring of stems
    if (!definition.stemDefinitions.empty()) {
        // The first stem definition decides for the whole plant. With an outward radius of 4,
        // noDecoRadius_ becomes 8 for grass-like leaves, 6 for stems, and 12 for other types or
        // without stems.
        const QVPlantEditor::StemType type = definition.stemDefinitions.front()->stemType;
        if (type == QVPlantEditor::StemType::JustLeafGrassLike) reach = 2;
        if (type == QVPlantEditor::StemType::Stem) reach = 1.5f;
    }
    noDecoRadius_ = definition.maxOutwardRadius * reach;
    noDecoHeight_ = size() * 0.25f;
    FinishLoading();
}

// Creates the plant at the origin and not rotated, as Plant::Generate needs it.
void PlantDecoration::Generate(GrownPlant grown) {
    Transform().SetPose({}, {});
    Plant& plant = Owner().Add<Plant>();
    plant_ = &plant;
    plant.Generate(*record_->plantDefinition, std::move(grown), size(), load_.Get());
}

void PlantDecoration::Resize(float size) {
    size = Clamp(size, record_->minSizeCm, record_->maxSizeCm);
    if (!plant_ || NearlyEqual(size, this->size())) return;
    KeepSize(size);
    const Vector3 position = Position();
    const Quaternion rotation = Rotation();
    // These values live in the component that is destroyed below, so they are read now and written
    // into its successor.
    const float sick = plant_->Sick(), moss = plant_->Moss();
    const Ref<Texture> mossTexture = plant_->MossTexture();
    const bool isHidden = plant_->GfxSceneObject() && !plant_->GfxSceneObject()->Active();
    // Fetched before the plant is destroyed, because it is reached through the plant.
    RigidBody* const body = plant_->myRigidbody();
    DestroyNow(plant_.Get());
    if (body) DestroyNow(body);
    const std::span<platform::Transform* const> children = Transform().Children();
    // Runs backwards, so that a child that leaves the list doesn't shift those still to come.
    for (size_t i = children.size(); i-- > 0;) Destroy(&children[i]->Owner());
    // Computes the shape right here, unlike Grow, so that the decoration isn't left without a
    // plant while it waits.
    Generate(Growing()());
    HideGfx(isHidden);
    plant_->SetSelected(Selected());
    plant_->SetSick(sick);
    plant_->SetMossTexture(mossTexture);
    plant_->SetMoss(moss);
    // Generate has moved the plant to the origin. Its pose must be back before PlaceRoots, or the
    // roots would be fitted to the ground there.
    SetValidPositionAndRotation(position, rotation);
    PlaceRoots();
    MarkMirrors();
    FreezeMotion(frozen_);
    plant_->ResetShape();
}

void PlantDecoration::HideGfx(bool hide) {
    if (SceneObject* const gfx = plant_ ? plant_->GfxSceneObject() : nullptr) gfx->SetActive(!hide);
}

void PlantDecoration::SetPaused(bool paused) {
    // A pause isn't recorded in frozen_. The test keeps the end of a pause from releasing a plant
    // that FreezeMotion holds still.
    if (plant_ && !frozen_) plant_->Freeze(paused);
}

void PlantDecoration::FreezeMotion(bool freeze) {
    if (!plant_) return;
    frozen_ = freeze;
    plant_->Freeze(freeze);
}

void PlantDecoration::PlaceRoots() {
    if (const IAquarium* const tank = aquarium(); tank && plant_)
        plant_->PlaceRoots(tank->waterLevel(), tank->BottomY());
}

bool PlantDecoration::Hangs() const {
    const IAquarium* const tank = aquarium();
    return tank && plant_ && plant_->LostGround(tank->waterLevel(), tank->BottomY());
}

// A plant doesn't fall when it is unfixed: its position stays, and the roots are set anew if they
// have lost the ground.
void PlantDecoration::UnfixPosition() {
    if (Hangs()) PlaceRoots();
}

// Tries the places best first and keeps the first where the plant stands on nothing but terrain.
// If there is none, it goes back to its former pose and the result is false. Without a tank or a
// plant there is nothing to look for, which counts as success.
bool PlantDecoration::WaitAboveGround(const IsSeenAt& isSeen) {
    const Vector3 former = Position();
    if (!aquarium() || !plant_) return true;
    for (const Vector3 place : PlacesToStand(*aquarium(), *this, isSeen)) {
        SetValidPositionAndRotation(place, Rotation());
        PlaceRoots();
        if (plant_->PlacedOnTerrainOnly()) return true;
    }
    SetValidPositionAndRotation(former, Rotation());
    return false;
}

void PlantDecoration::SetValidPositionAndRotation(Vector3 position, Quaternion rotation) {
    Transform().SetPose(position, rotation);
    // Physics tests made before the next step would otherwise still work with the former pose.
    Physics::PushTransforms();
}

// Pushes the position away from other plants, sideways only, until the two radii fit between them:
// with radii of 4 and 3 and a distance of 5, it moves by 2. A push can lead back into a plant
// handled earlier, so SetPosition repeats the call. Needs a tank.
bool PlantDecoration::PlaceOutsideOtherPlants(Vector3& position) const {
    bool moved = false;
    for (const IDecoration* other : aquarium()->decorations()) {
        const auto* const plant = other->IsPlant() ? dynamic_cast<const PlantDecoration*>(other) : nullptr;
        if (!plant || plant == this) continue;
        Vector3 away = position - plant->Position();
        away.y = 0;
        const float distance = away.Length(), least = noDecoRadius_ + plant->noDecoRadius_;
        if (distance >= least) continue;
        position += away.Normalized() * (least - distance);
        moved = true;
    }
    return moved;
}

void PlantDecoration::SetPosition(Vector3 position) {
    const Vector3 before = Position();
    // Leaving a plant may cross the border, and returning inside may meet a plant again, so both
    // run in turn until neither moves it. In a crowded tank that may never happen; after 10 rounds
    // the border, which comes last, has its way.
    if (const IAquarium* const tank = aquarium())
        for (int i = 0; i < 10; ++i) {
            const bool pushed = PlaceOutsideOtherPlants(position);
            // The border call stands first, as && would skip it after a push if the operands were
            // swapped.
            if (!tank->SetPositionInsideBorders(position, {noDecoRadius_, 0, noDecoRadius_}) && !pushed) break;
        }
    Transform().SetPosition(position);
    PlaceRoots();
    MarkMirrors();
    // Reports the way it really went, which can differ from the one asked for after the
    // corrections above.
    ReportMove(position - before);
}

void PlantDecoration::SetRotation(Quaternion rotation) {
    Decoration::SetRotation(rotation);
    PlaceRoots(); // its stems are above other ground now
}

// Only used to turn the plant, so it needn't keep a distance to other plants: SetPosition does that.
void PlantDecoration::PlaceInsideBorders(Vector3 position, Quaternion rotation) {
    SetValidPositionAndRotation(position, rotation);
}

void PlantDecoration::AddEulerAngles(Vector3 degrees) {
    // Uses just the y angle, so this adds no tilt: (10, 30, 0) turns the plant by 30 degrees.
    Transform().SetRotation(Rotation() * FromEuler(0, degrees.y, 0));
    PlaceRoots();
}

AutoPlaced PlantDecoration::PlaceForAutoDeco(Scene& physics, const AutoPlacement& how, MyRandom& random) {
    if (!plant_) return AutoPlaced::FoundNoPlace;
    // Otherwise the test below could find the plant's own colliders and reject a free place.
    plant_->EnableColliders(false);
    const uint32_t layers = EngineLayers::Now().fishDecoCollisionLayers;
    for (int tries = 0; tries < 100; ++tries) {
        SetValidPositionAndRotation(RandomPlace(how.area, size(), random), Rotation());
        PlaceRoots();
        if (!how.stack && !plant_->PlacedOnTerrainOnly()) continue;
        // Raised by the radius, so that the round lower end just reaches the plant's position.
        // With a radius of 4 and a height of 5, the capsule spans 0 to 13 above it.
        const Vector3 foot = Position() + AxisY * noDecoRadius_;
        if (PhysicsOf(physics).Touches(Capsule{foot, foot + AxisY * noDecoHeight_, noDecoRadius_}, layers,
                                       Triggers::Ignore))
            continue;
        plant_->EnableColliders(true);
        return AutoPlaced::Placed;
    }
    return AutoPlaced::FoundNoPlace;
}

void PlantDecoration::SetSelected(bool selected) {
    SetSelectedFlag(selected);
    if (plant_) plant_->SetSelected(selected);
}

void PlantDecoration::ShowUnavailableForScattered(Vector3, float) {
    if (plant_) plant_->ShowUnavailable();
}

void PlantDecoration::SetSickness(float sickness) {
    if (plant_) plant_->SetSick(Clamp01(sickness));
}

void PlantDecoration::ApplyMossSettings() {
    const std::optional<std::string> id = gfxDecoration() ? gfxDecoration()->CoveringId() : std::nullopt;
    if (id)
        ApplyOverrideMossSettings(World::Now().Content().Find<MossData>(*id), gfxDecoration()->CoveringAmount(),
                                  nullptr, 0);
}

void PlantDecoration::ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                                float powerB) {
    if (!plant_) return;
    // The plant shows one texture, so the stronger moss lends its own and the strengths are added:
    // 0.3 and 0.5 give the second texture at 0.8. On a tie the first wins. If the stronger one is
    // null, the moss goes to 0 even if the other exists.
    const MossData* const stronger = powerA >= powerB ? mossA : mossB;
    if (!stronger) return plant_->SetMoss(0);
    plant_->SetMossTexture(Ref<Texture>(stronger->texture.Get()));
    plant_->SetMoss(powerA + powerB);
}

void PlantDecoration::OnPhysicsStep() {
    if (plant_ && isLoaded() && aquarium()) plant_->ApplyFlow(*aquarium());
}

void PlantDecoration::DestroyComponents() {
    Decoration::DestroyComponents();
    // Released after the base class has cleaned up, since the plant was built with these textures.
    load_ = {};
}

} // namespace Shoalcore

/*
 * Builds a plant in the scene from grown data and keeps its roots, look and stiffness up to date.
 * Generate makes one kinematic body for the whole plant, then a jointed body for each bone, then
 * one skinned mesh that the bones bend. pieces_ and bones_ share one index, stem.firstBone + i,
 * and nearly everything else relies on it. When roots move, three steps follow in order: set the
 * root poses, lay out the other bones from them, connect the roots again. Without a PlantGenerator
 * or stems, Generate stops early and the later calls find nothing to work on.
 */
#include "engine/plants/Plant.h"

#include "engine/base/FarShapes.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/maths/ExactTurns.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantTextures.h"
#include "platform/drawing/Compressed.h"
#include "platform/physics/Physics.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

namespace QVPlantEditor {

using namespace platform;

// Without a PlantGenerator in the scene, an empty GrownPlant is passed on, and the other overload
// returns before it makes any object.
void Plant::Generate(const PlantDefinition& definition, int seed, float size, const PlantTextures* textures) {
    const PlantGenerator* const generator = Shoalcore::Single<PlantGenerator>();
    Generate(definition, generator ? GrowPlant(definition, seed, size, generator->rootLength) : GrownPlant(), size,
             textures);
}

void Plant::Generate(const PlantDefinition& definition, GrownPlant grown, float size, const PlantTextures* textures) {
    generator_ = Shoalcore::Single<PlantGenerator>();
    size_ = size;
    noDecoHeight_ = size * 0.25f;
    mossMultiplier_ = definition.mossMultiplier;
    // The size values above are set even for a plant that stays empty. From here on, generator_ is
    // known to exist, which MakeBone, ShowMesh and FindGround rely on.
    if (!generator_ || grown.stems.empty()) return;
    plantScaleType_ = grown.scaleType;
    minScale_ = grown.minScale;
    body_ = &Owner().Add<RigidBody>([](RigidBody& body) { body.SetKinematic(true); });
    stems_ = std::move(grown.stems);
    // Runs in index order, because MakeBone connects a bone to the piece it hangs from, which must
    // already be in pieces_.
    for (size_t i = 0; i < grown.bones.size(); ++i) MakeBone(grown.bones[i], static_cast<int>(i));
    for (size_t s = 0; s < stems_.size(); ++s) {
        const GrownStem& stem = stems_[s];
        RootOf(stem).Owner().SetName("Stem" + std::to_string(s));
        const StemBone& root = grown.bones[static_cast<size_t>(stem.firstBone)];
        // Turns the poses at rest into poses relative to the stem's root, which ResetShape later
        // applies to wherever the root stands. With an unrotated root at (2, 0, 0), a bone at (2,
        // 5, 0) is stored as (0, 5, 0).
        const Quaternion back = root.rotation.Conjugate();
        for (int i = 0; i < stem.boneCount; ++i) {
            const auto at = static_cast<size_t>(stem.firstBone + i);
            pieces_[at].Position = back * (grown.bones[at].position - root.position);
            pieces_[at].Rotation = back * grown.bones[at].rotation;
        }
    }
    // Needs bones_ to be complete, as the renderer is given them. It empties some of the arrays in
    // grown, but leaves grown.bones for the sway below.
    ShowMesh(grown, textures);
    PlantSway& sway = renderer_->Owner().Add<PlantSway>();
    sway.Begin(*renderer_, stems_, grown.bones);
    motion_.emplace(Transform(), size_, stems_, pieces_, sway);
}

// Creates the object of one bone with its collider, body and joint, and appends it to pieces_ and
// bones_. All bones become children of the plant itself, not of each other; hangsFrom is expressed
// by the joint alone.
void Plant::MakeBone(const StemBone& grown, int index) {
    SceneObject& object = Create(std::to_string(index), &Transform());
    object.SetLayer(generator_->phyPlantLayer);
    object.Transform().SetPose(grown.position, grown.rotation);
    PlantPiece& bone = pieces_.emplace_back();
    bone.Length = grown.length;
    bone.Drive = grown.drive;
    if (grown.corners.empty()) {
        bone.Collider = &object.Add<CapsuleCollider>([&](CapsuleCollider& capsule) {
            capsule.SetAlong(CapsuleAxis::X);
            capsule.SetRadius(grown.radius);
            capsule.SetHeight(grown.length);
            // The bone's origin is at its upper end and its length runs back along -x: with a
            // length of 4, the capsule's centre is at x = -2.
            capsule.SetCenter({-grown.length / 2, 0, 0});
        });
    } else {
        bone.Collider = &object.Add<HullCollider>([&](HullCollider& hull) { hull.SetCorners(grown.corners); });
    }
    bone.Collider->SetMaterial(generator_->phyMaterial);
    bone.Body = &object.Add<RigidBody>([&](RigidBody& body) {
        body.SetGravity(false);
        body.SetMass(grown.mass);
        body.SetDrag(1);
        body.SetSpinDrag(1);
        body.SetMaxPushOut(25);
        body.SetMaxSpin(2);
        // A negative hangsFrom marks the root of a stem. It reaches into the ground, so it has to
        // pass through some layers that the other bones collide with.
        if (grown.hangsFrom < 0) body.SetExcludedLayers(generator_->phyLayerToIgnoreForRoot);
    });
    bone.Joint = &object.Add<Joint>([&](Joint& joint) {
        joint.SetAxis(AxisZ);
        joint.SetSecondAxis(AxisX);
        joint.SetDrive(grown.drive);
        joint.SetProjectDistance(0.1f);
        joint.SetProjectAngle(5);
    });
    // The pieces of one plant never collide with each other, as its stems stand too close together. Say so before
    // Connect, which makes physics search what is near the new piece.
    for (size_t i = 0; i + 1 < pieces_.size(); ++i) Physics::IgnorePair(*bone.Collider, *pieces_[i].Collider);
    // Roots hang from the plant's kinematic body, which physics doesn't move; other bones hang
    // from an earlier piece.
    bone.Joint->Connect(grown.hangsFrom < 0 ? body_.Get() : pieces_[static_cast<size_t>(grown.hangsFrom)].Body.Get());
    bones_.emplace_back(&object.Transform());
}

namespace {

// Moves the vertices, colours, bind poses and bone weights out of `grown`. Whoever needs them must
// read them before this call.
Ref<Mesh> MeshOf(GrownPlant& grown) {
    const Ref<Mesh> mesh = New<Mesh>();
    // Has to come before the vertices are moved away, as it depends on their number. 65535
    // vertices still get 16-bit indices, 65536 get 32-bit ones.
    mesh->SetIndices(grown.vertices.size() > 65535 ? IndexFormat::Bits32 : IndexFormat::Bits16);
    mesh->SetPositions(std::move(grown.vertices));
    mesh->SetUvs(0, grown.uv);
    mesh->SetUvs(1, grown.growth);
    mesh->SetColors(std::move(grown.colors));
    mesh->SetTriangles(grown.triangles);
    mesh->SetBindPoses(std::move(grown.bindPoses));
    mesh->SetBoneWeights(std::move(grown.boneWeights));
    // Normals depend on the positions and triangles, and tangents also on the normals and texture
    // coordinates, so both come after those are set.
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    // The vertices describe straight stems that all start at the same origin, so their own extent
    // would be wrong. These bounds were measured on the plant at rest.
    mesh->SetBounds(grown.bounds);
    return mesh;
}

} // namespace

void Plant::ShowMesh(GrownPlant& grown, const PlantTextures* textures) {
    // The simpler shapes of branching stems are made from a bent plant, so that they keep the joints: these thin stems
    // would else become wide when they bend.
    std::vector<Vector3> points =
        grown.scaleType == PlantScaleType::StemDynamic ? grown.BentPositions() : grown.RestPositions();
    // The points above had to be computed first, because MeshOf empties the vertices and weights
    // that they are made from.
    mesh_ = MeshOf(grown);

    if (generator_->baseMaterial) {
        // Each plant gets its own copy, so that selection, sickness and moss change this plant
        // alone. Without a base material, material_ stays null and the setters skip it.
        material_ = New<Material>(*generator_->baseMaterial);
        if (textures) {
            material_->Set("_MainTex", Compressible(textures->mainTexture.Get(), Packing::WithAlpha));
            material_->Set("_BumpMap", Ref<Texture>(textures->normalTexture.Get()));
            material_->Set("_SickTex", Compressible(textures->sickTexture.Get(), Packing::WithAlpha));
        }
        material_->SetPass("Always", false);
    }
    SceneObject& gfx = Create("Gfx", &Transform());
    gfx.SetLayer(generator_->gfxLayer);
    renderer_ = &gfx.Add<SkinnedRenderer>([&](SkinnedRenderer& renderer) {
        renderer.SetMesh(mesh_);
        renderer.SetBones(bones_);
        renderer.SetMaterials({material_});
    });
    Shoalcore::FarShapes::Begin(*renderer_, mesh_, {.Points = std::move(points)});
}

void Plant::OnDestroyed() {
    Destroy(mesh_);
    Destroy(material_);
}

SceneObject* Plant::GfxSceneObject() const { return renderer_ ? &renderer_->Owner() : nullptr; }

namespace {

// Returns whether divers will collect the item that the collider belongs to.
bool IsGarbage(const Collider& collider) {
    const auto* const item = collider.Owner().GetInParents<Shoalcore::IDecoration>();
    const auto* const sea = item ? dynamic_cast<const Shoalcore::IHabitat*>(item->aquarium()) : nullptr;
    return sea && sea->IsPollutionCollider(collider);
}

} // namespace

// First finds Top, the highest surface on the vertical line through the plant's middle, then the
// height below each stem. It changes nothing in the plant, so LostGround can use it to compare.
// Heights and Colliders get one entry per stem, in the order of stems_.
Plant::Ground Plant::FindGround(float watersurfaceLevel, float bottomLevel) const {
    PhysicsWorld& physics = PhysicsOf(Owner());
    const Vector3 down(0, -1, 0), middle = Transform().Position();
    const uint32_t ground = generator_->phyLayerToCheckToPlacePlant;
    const auto below = [&](Vector3 from, uint32_t layers) {
        auto hit = physics.Raycast({from, down}, 1000, layers, Triggers::Ignore);
        // Garbage is no ground to stand on. The ray starts again 0.01 below the point where it
        // hit, until it finds something else or nothing.
        while (hit && IsGarbage(*hit->Collider)) // goes on inside it, where rays don't hit it any more
            hit = physics.Raycast({hit->Point + down * 0.01f, down}, 1000, layers, Triggers::Ignore);
        return hit;
    };
    std::vector<Collider*> around;
    // The radius is a quarter of the plant's size: a plant of 40 cm looks 10 cm around its origin.
    physics.Overlap(Sphere{middle, noDecoHeight_}, ground, Triggers::Ignore, around);
    Ground found;
    found.Top = middle.y;
    for (const Collider* collider : around) {
        if (collider->Owner().GetInParents<Shoalcore::IBackground3D>()) continue; // else plants would climb up it
        if (IsGarbage(*collider)) continue;
        // Asks each collider on its own, so one that is covered by another counts too. A collider
        // that the vertical line misses doesn't raise Top, which starts at the plant's own height.
        if (const auto hit = collider->Raycast({{middle.x, 1000, middle.z}, down}, 10000))
            found.Top = Max(found.Top, hit->Point.y);
    }
    for (const GrownStem& stem : stems_) {
        const Vector3 root = Transform().PointToWorld(stem.rootPosition);
        // Starts just above Top, so that roots don't land on something high over the plant: with
        // Top at 12, the ray starts at 13.
        auto hit = below({root.x, found.Top + 1, root.z}, ground);
        // Stored before the second search, so a stem whose ground is found only from above the
        // water keeps a null collider, and PlacedOnTerrainOnly returns false.
        found.Colliders.emplace_back(hit ? hit->Collider : nullptr);
        if (!hit) hit = below({root.x, watersurfaceLevel + 100, root.z}, generator_->selectableDecoLayer);
        found.Heights.push_back(hit ? hit->Point.y : bottomLevel);
    }
    return found;
}

void Plant::PlaceRoots(float watersurfaceLevel, float bottomLevel) {
    if (stems_.empty()) return;
    ground_ = FindGround(watersurfaceLevel, bottomLevel);
    // Raises the plant at most to the top of what is at its middle. Otherwise it would climb a slope a little further
    // with each call.
    const Vector3 middle = Transform().Position();
    // With root heights of 3, 5 and 4 and a Top of 4.5, the plant moves to 4.5. It must move
    // before the loop, which derives the roots' x and z from its pose.
    Transform().SetPosition({middle.x, Min(std::ranges::max(ground_.Heights), ground_.Top), middle.z});
    for (size_t i = 0; i < stems_.size(); ++i) {
        Vector3 root = Transform().PointToWorld(stems_[i].rootPosition);
        // Each root takes its own height, so stems on uneven ground start at different levels
        // although the plant has one position.
        root.y = ground_.Heights[i];
        RootOf(stems_[i]).SetPose(root, Transform().Rotation() * stems_[i].rootRotation);
    }
    // The order matters: the other bones are laid out from the new roots, and only then are the
    // roots attached at their new places.
    ResetShape();
    HoldRoots();
}

void Plant::ResetRoots() {
    for (const GrownStem& stem : stems_)
        RootOf(stem).SetPose(Transform().PointToWorld(stem.rootPosition), Transform().Rotation() * stem.rootRotation);
    ResetShape();
    HoldRoots();
}

// Takes each root as it stands now and places the stem's other bones around it by the relative
// poses from Generate. The roots must therefore be in place before.
void Plant::ResetShape() {
    for (const GrownStem& stem : stems_) {
        const Vector3 root = RootOf(stem).Position();
        const Quaternion turned = RootOf(stem).Rotation();
        for (int i = 0; i < stem.boneCount; ++i) {
            const PlantPiece& bone = pieces_[static_cast<size_t>(stem.firstBone + i)];
            if (i > 0) bone.Body->Transform().SetPose(root + turned * bone.Position, turned * bone.Rotation);
            // Velocity doesn't move a kinematic body, so there is nothing to stop. The others
            // would carry their old motion on from the new pose.
            if (bone.Body->Kinematic()) continue;
            bone.Body->SetVelocity({});
            bone.Body->SetSpin({});
        }
    }
}

void Plant::HoldRoots() {
    for (const GrownStem& stem : stems_) pieces_[static_cast<size_t>(stem.firstBone)].Joint->Connect(body_);
}

void Plant::Freeze(bool freeze) {
    if (motion_) motion_->Freeze(freeze);
}

void Plant::ApplyFlow(const Shoalcore::IAquarium& aquarium) {
    // motion_ is set at the end of Generate, after renderer_, so renderer_ exists whenever motion_
    // does.
    if (motion_) motion_->ApplyFlow(aquarium, renderer_->IsVisible());
}

void Plant::Push(const std::function<Vector3(Vector3)>& flowAt) {
    if (motion_) motion_->Push(flowAt);
}

void Plant::EnableColliders(bool value) {
    for (const PlantPiece& bone : pieces_) bone.Collider->SetTrigger(!value);
}

// A null collider fails the cast just as an item does. Before the first PlaceRoots there are no
// colliders, and the answer is false.
bool Plant::PlacedOnTerrainOnly() const {
    for (const Ref<Collider>& collider : ground_.Colliders)
        if (!dynamic_cast<const TerrainCollider*>(collider.Get())) return false;
    return !ground_.Colliders.empty();
}

// Searches the ground again and compares it stem by stem with the last PlaceRoots. Differences of
// up to 0.1 are ignored, so a shift of 0.05 doesn't count. A plant that was never placed can't
// lose its ground.
bool Plant::LostGround(float watersurfaceLevel, float bottomLevel) const {
    if (ground_.Heights.empty()) return false;
    return !std::ranges::equal(FindGround(watersurfaceLevel, bottomLevel).Heights, ground_.Heights,
                               [](float now, float then) { return std::fabs(now - then) <= 0.1f; });
}

void Plant::SetSelected(bool isSelected) {
    if (!material_) return;
    material_->SetPass("Always", isSelected);
    material_->Set("_SelectColor", Color(0, 1, 0));
    // Takes back the 1 that ShowUnavailable sets, so that a plant once marked red looks normal
    // again when selected.
    material_->Set("_SelectAll", 0.0f);
}

void Plant::ShowUnavailable() {
    if (!material_) return;
    material_->SetPass("Always", true);
    material_->Set("_SelectColor", Color(1, 0, 0));
    material_->Set("_SelectAll", 1.0f);
}

Ref<Texture> Plant::MossTexture() const { return material_ ? material_->Get<Ref<Texture>>("_MossTex") : nullptr; }

void Plant::SetMossTexture(Ref<Texture> texture) {
    if (material_) material_->Set("_MossTex", texture);
}

namespace {

// Stores the value and returns true, unless it has changed by 0.01 or less: that isn't worth an update.
bool Takes(float& stored, float value) {
    if (std::fabs(Clamp01(value) - stored) <= 0.01f) return false;
    stored = value;
    return true;
}

} // namespace

void Plant::SetGrowth(float growth) {
    if (Takes(growth_, growth)) ApplyGrowth();
}

void Plant::ApplyGrowth() {
    for (const GrownStem& stem : stems_) {
        // The growth is kept from going below 0 before the power, as a negative base has no real
        // result for most exponents. The exponent lets the stems of one plant grow at different
        // paces.
        const float grown = Clamp01(Shoalcore::ExactPow(Max(growth_, 0.0f), stem.growthExponent));
        const float scale = Lerp(minScale_, 1, grown), thick = Lerp(Min(3 * minScale_, 1.0f), 1, grown);
        if (plantScaleType_ == PlantScaleType::StemDynamic) {
            ApplyGrowthToStem(stem, scale);
            continue;
        }
        // MostlyX makes small plants shorter but not equally thin. With minScale_ 0.25 and grown
        // 0.5, the length is scaled by 0.625 and the thickness by 0.875, as that starts at 0.75.
        const float across = plantScaleType_ == PlantScaleType::MostlyX ? thick : scale;
        // Bones are siblings below the plant, so each needs the full scale; it isn't inherited
        // along the stem.
        for (int i = 0; i < stem.boneCount; ++i)
            bones_[static_cast<size_t>(stem.firstBone + i)]->SetLocalScale({scale, across, across});
    }
}

// Shows the levels of bones that have grown, from the root on: the topmost one partly, those above not at all.
void Plant::ApplyGrowthToStem(const GrownStem& stem, float relGrowth) {
    // With a maxBoneLevel of 12 and relGrowth 0.55, levels is 5.5: levels up to 5 are shown whole,
    // level 6 at half its length, higher ones have size zero. All are also multiplied by scale,
    // here 0.82.
    const float levels = static_cast<float>(stem.maxBoneLevel - 2) * relGrowth, whole = std::floor(levels);
    const float begun = levels - whole, scale = 0.6f + 0.4f * relGrowth;
    for (const std::vector<BranchesBoneInfo>& chain : stem.stemBoneInfo)
        for (const BranchesBoneInfo& point : chain) {
            // A negative index means that the point has no bone. The others count from the stem's
            // first bone, hence the sum below.
            if (point.boneIdx < 0) continue;
            const auto level = static_cast<float>(point.level);
            const Vector3 size = level <= whole       ? One
                                 : level == whole + 1 ? Vector3(begun, std::sqrt(begun), std::sqrt(begun))
                                                      : Vector3();
            bones_[static_cast<size_t>(stem.firstBone + point.boneIdx)]->SetLocalScale(size * scale);
        }
}

void Plant::SetSick(float sick) {
    if (!Takes(sick_, sick)) return;
    const bool ill = sick_ > 0.01f;
    if (material_) {
        material_->SetKeyword("SICK", ill);
        material_->Set("_Sickness", ill ? sick_ : 0);
    }
    // Weakens the joints with the square of the sickness: 0.5 leaves about 76% of the strength, 1
    // leaves 2.5%, so that very sick stems go limp but keep some hold.
    const float strength = ill ? 1 - 0.975f * Min(sick_ * sick_, 1.0f) : 1;
    for (const PlantPiece& bone : pieces_) {
        // Starts from the drive of the healthy bone, not the joint's present one. Otherwise each
        // call would weaken the stem further, and it could never recover.
        JointDrive drive = bone.Drive;
        drive.Spring *= strength;
        drive.Damper *= strength;
        bone.Joint->SetDrive(drive);
    }
}

void Plant::SetMoss(float moss) {
    // Takes comes first, so moss_ is stored even if there is no material to show it on.
    if (!Takes(moss_, moss) || !material_) return;
    const bool covered = moss_ > 0.01f;
    material_->SetKeyword("MOSS", covered);
    material_->Set("_MossStrength", covered ? moss_ : 0);
    if (covered) material_->Set("_MossMultiplier", mossMultiplier_);
}

} // namespace QVPlantEditor

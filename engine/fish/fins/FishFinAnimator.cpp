/*
 * Simulates the fins of a fish as points joined to its skeleton and draws them as one mesh that is
 * rewritten as they move. Init fills `verlet_`, the texture data of each point and the triangles
 * of each fin, then builds the mesh, so it has to run before any update. Later, OnPhysicsStep
 * notes which fins touch something, MoveFin folds these, and LateUpdateWithBounds or
 * UpdateOnScreen steps the simulation and lets UpdateMeshData write the result and sort the fins.
 * `animated_` decides the space of the mesh: world space while it is set, otherwise the local
 * space of the fish.
 */
#include "engine/fish/fins/FishFinAnimator.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/IDiver.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/N_FishConstructionParameters.h"
#include "engine/fish/body/BodySection.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {

// Thickness of the capsules around fin rays in OnPhysicsStep. The sphere of the first, coarse test
// is widened by it too.
constexpr float finCollisionCheckRadius = 0.25f;
// Fins that a touch can fold. Other types get no entry in `forcedDownAmount_`, so MoveFin leaves
// them alone.
constexpr FinType moveable[] = {FinType::BackFin,      FinType::AnalFin,    FinType::PelvicFinL,
                                FinType::PectoralFinL, FinType::PelvicFinR, FinType::PectoralFinR};

} // namespace

void FishFinAnimator::Init(N_Fish& parent, N_FishConstructionParameters& parameters, Ref<Material> material) {
    parent_ = &parent;
    const FishData& species = *parent.fishData();
    const N_FishRagdoll& ragdoll = parent.ragdoll();
    std::vector<Matrix4> bindPoses;
    for (const platform::Transform* bone : ragdoll.bones()) bindPoses.push_back(bone->ToLocal());
    verlet_.SetSkeleton(ragdoll.bones(), bindPoses);

    // The places (t) on the body's side outline at which the body's mesh has columns.
    std::vector<float> columns;
    for (const float x : parameters.fishMeshBuilderConfig.columnDefinitions)
        for (const float t : species.bezierSide.GetTOfIntersectionsX(x)) columns.push_back(t);
    // One x can cross the outline at several t, so the values aren't in order yet.
    std::sort(columns.begin(), columns.end());

    // Undoes the offset and scale of the fish's frame and flips y. With offset (2, 0, 0) and scale
    // 0.01, the point (1, -3, 0) becomes (300, 300).
    const auto authored = [&frame = parameters.frame](Vector3 point) {
        const Vector3 place = (point + frame.offset) / frame.scale;
        return Vector2(place.x, -place.y);
    };
    // Returns the body's texture coordinates just inside of a fin's root.
    const auto bodyUv = [&](Vector3 root) {
        // Roots behind the last coloured section take their colour from that section. The factor
        // moves y towards the middle line: 50 becomes 48.
        const Vector2 at = authored(root);
        return parameters.fishConstructor.GetVertexDataXY(Min(at.x, BodySection::LastColors), at.y * 0.96f).uv;
    };
    // Returns how much a point of the tail fin shows the body's texture: 1 at the edge of the scales that reach over
    // the fin's base, and 0 where their colour has faded. Beyond these places it goes on above 1 and below 0.
    const BodySection end(species, parameters.fishMeshBuilderConfig.columnDefinitions.back());
    const auto fleshOfTail = [&](Vector3 point) {
        const Vector2 at = authored(point);
        // With the end at x = 400, a height of 40 and a reach of 10, x = 410 gives 1, 430 gives
        // 0.5 and 450 gives 0. Max keeps an end without height from dividing by 0.
        return 1 - (at.x - end.x - end.ReachOverTail(at.y)) / Max(end.yHigh - end.yLow, 1.0f);
    };
    std::vector<std::pair<FinMesh, int>> gaps; // with the number of the fin's first point
    for (const FinData* fin : species.combinedFinData()) {
        const FinGrid grid = fin->GridFor(parameters.config, parameters.sizeInCm);
        // A grid needs two rays and two steps to form a triangle.
        if (grid.rays < 2 || grid.steps < 2) continue;
        const auto add = [&](FinType type, bool mirrored) {
            FinMesh built =
                fin->FillMeshData(grid, parameters.fishConstructor, parameters.fishSkinner, type, mirrored, columns);
            // None isn't in `moveable`, so FindCollisionCheckers passes over the roots of a static
            // fin.
            if (fin->isStatic)
                for (RootFishFinVerletParticle& root : built.roots) root.finType = FinType::None;
            const int first = verlet_.PointCount();
            AddFin(built, grid.rays, grid.steps);
            for (int point = first; point < verlet_.PointCount(); ++point) {
                // Points are numbered ray by ray, beginning at the root. With 5 steps, points 0, 5
                // and 10 of the fin are roots and show the body's texture fully. Roots of pectoral
                // fins don't, and the tail replaces this with a gradient.
                float flesh = (point - first) % grid.steps == 0 && !fin->isPectoralFin() ? 1 : 0;
                if (fin->isTailFin()) flesh = fleshOfTail(verlet_.Positions()[static_cast<size_t>(point)]);
                roots_.emplace_back(0, 0, 0, flesh);
            }
            // All points of a ray share the body colour at its root. This needs exactly one root
            // per ray, or `uvsBody_` gets out of step with the points.
            for (const RootFishFinVerletParticle& root : built.roots)
                uvsBody_.insert(uvsBody_.end(), static_cast<size_t>(grid.steps), bodyUv(root.position));
            // AddFin has just added the matching entry to `fins_`, so an index means the same fin
            // in both lists. The loop over the gaps relies on this.
            gaps.emplace_back(std::move(built), first);
        };
        add(fin->finType, false);
        if (fin->isPairedFin()) add(fin->isPectoralFin() ? FinType::PectoralFinR : FinType::PelvicFinR, true);
    }
    // A gap between fin and body is listed twice, once for each side of the fin. One triangle is enough, since the
    // material shows both sides.
    for (size_t fin = 0; fin < gaps.size(); ++fin) {
        const auto& [built, first] = gaps[fin];
        for (size_t i = 0; i < built.gapCloseInfos.size(); i += 2) {
            const GapCloseInfoForBuilding& gap = built.gapCloseInfos[i];
            const int a = first + gap.vPartIdxA, b = first + gap.vPartIdxB;
            const int point =
                verlet_.AddGapRoot(gap.gapClosePosScaled,
                                   parameters.fishSkinner.GetBoneWeight(gap.gapClosePos, BoneHint::None, nullptr, 1));
            // The new point needs an entry in each list that is indexed by point. Its place in the
            // picture is halfway between its two neighbours.
            for (std::vector<Vector2>* uvs : {&uvs_, &uvsCustomize_})
                uvs->push_back(((*uvs)[static_cast<size_t>(a)] + (*uvs)[static_cast<size_t>(b)]) / 2);
            uvsBody_.push_back(bodyUv(gap.gapClosePosScaled));
            roots_.emplace_back(0, 0, 0, 1);
            fins_[fin].triangles.insert(fins_[fin].triangles.end(), {point, a, b});
        }
    }
    SetFinRotation(FinType::PectoralFinL, 1); // both pectoral fins begin folded
    // The right fin counts the other way round, so 0 is folded here. MoveFin mirrors its amount
    // for the same reason.
    SetFinRotation(FinType::PectoralFinR, 0);
    // Has to follow the gaps, since BuildMesh hands the lists to the mesh and then empties them.
    BuildMesh(material);
    // A higher body asks for longer rays. With a height of 300 and a scale of 0.01 the limit is
    // 400 * 0.5 * 0.01 * 0.66 = 1.32.
    FindCollisionCheckers((species.bezierSide.dimension().y + 100) * 0.5f * parameters.frame.scale * 0.66f);
}

// Adds a fin to the simulation and to the mesh. Uses only one of the two vertices of each point, since the material
// shows both sides.
void FishFinAnimator::AddFin(const FinMesh& built, int rays, int steps) {
    const int first = verlet_.PointCount();
    verlet_.AddFin(built, rays, steps);
    for (size_t i = 0; i < built.uvs.size(); i += 2) {
        uvs_.push_back(built.uvs[i]);
        uvsCustomize_.push_back(built.uvsCustomize[i]);
    }
    Fin& fin = fins_.emplace_back();
    // Triangles come in pairs, one for each side of the fin, so every second one is skipped.
    // Halving a vertex number gives its point: vertices 0, 2, 10 become points 0, 1, 5, counted
    // from `first`.
    for (size_t i = 0; i + 2 < built.triangles.size(); i += 6)
        for (size_t k = 0; k < 3; ++k) fin.triangles.push_back(first + built.triangles[i + k] / 2);
    // Goes around the fin: both ends of the first ray, then both ends of the last. With 4 rays of
    // 5 steps these are points 0, 4, 19 and 15 of the fin.
    fin.corners = {first, first + steps - 1, first + rays * steps - 1, first + rays * steps - steps};
}

void FishFinAnimator::BuildMesh(const Ref<Material>& material) {
    mesh_ = New<Mesh>();
    mesh_->MarkDynamic();
    mesh_->SetPositions(verlet_.Positions());
    mesh_->SetNormals(std::vector<Vector3>(uvs_.size(), AxisZ));
    mesh_->SetTangents(std::vector<Vector4>(uvs_.size(), Vector4(1, 0, 0, 1)));
    mesh_->SetUvs(0, std::span<const Vector2>(uvs_));
    mesh_->SetUvs(1, std::span<const Vector4>(roots_));
    mesh_->SetUvs(2, std::span<const Vector2>(uvsCustomize_));
    mesh_->SetUvs(3, std::span<const Vector2>(uvsBody_));
    std::vector<int> triangles;
    for (const Fin& fin : fins_) {
        triangles.insert(triangles.end(), fin.triangles.begin(), fin.triangles.end());
        std::vector<PictureWay>& ways = pictureWays_.emplace_back();
        for (size_t i = 0; i < fin.triangles.size(); i += 3) {
            const auto uv = [&](size_t corner) { return uvs_[static_cast<size_t>(fin.triangles[i + corner])]; };
            const Vector2 first = uv(1) - uv(0), second = uv(2) - uv(0);
            // Finds how much of each edge leads one unit along u in the picture. For edges (0.5,
            // 0) and (0, 0.25) the area is 0.125, so the shares are 2 and 0. A triangle without
            // area in the picture gets the factor 1 instead of a division by 0.
            const float area = Cross(first, second), per = std::fabs(area) < 1e-12f ? 1 : 1 / area;
            ways.push_back({second.y * per, -first.y * per});
        }
        // Matches the order in which the triangles were just appended. SortFins needs this to tell
        // whether the mesh is already in order.
        currentFinSort_.push_back(currentFinSort_.size());
    }
    mesh_->SetTriangles(triangles);
    // Only building needs these lists. The loop above reads `uvs_`, so they can't be emptied
    // earlier.
    uvs_ = uvsCustomize_ = uvsBody_ = {};
    roots_ = {};

    meshRenderer_ = &Owner().Add<MeshRenderer>();
    meshRenderer_->SetMesh(mesh_);
    meshRenderer_->SetMaterials({material});
}

// Chooses the rays that test for collisions: all rays of movable fins that are at least as long as `longest`.
void FishFinAnimator::FindCollisionCheckers(float longest) {
    const std::vector<FishFinVerlet::Root>& roots = verlet_.Roots();
    for (const FinType type : moveable)
        for (size_t i = 0; i < roots.size(); ++i) {
            if (roots[i].finType != type) continue;
            // Entered even if no ray is long enough, so that MoveFin can still fold this fin.
            forcedDownAmount_.emplace(type, 0.0f);
            if (roots[i].lengthToTop >= longest) collisionCheckers_.push_back(static_cast<int>(i));
        }
}

void FishFinAnimator::SetCamera(Camera* camera) { camera_ = camera; }

void FishFinAnimator::SetFinRotation(FinType type, float amount) { verlet_.SetDownAmount(type, amount); }

void FishFinAnimator::MoveFin(FinType type, float folded, float seconds) {
    const auto forced = forcedDownAmount_.find(type);
    if (forced == forcedDownAmount_.end()) return;
    const bool touches = std::find(touching_.begin(), touching_.end(), type) != touching_.end();
    // A touch takes one second to fold a fin fully, and the fin needs as long to come free again.
    // The larger of this and the wanted amount wins: 0.3 after a touched step of 0.02 is 0.32,
    // which beats a wanted 0.1 and reaches the right pectoral fin as 0.68.
    forced->second = Clamp01(forced->second + (touches ? seconds : -seconds));
    const float amount = Max(forced->second, folded);
    SetFinRotation(type, type == FinType::PectoralFinR ? 1 - amount : amount);
}

void FishFinAnimator::StartAnimating() {
    animated_ = true;
    // The simulated points are in world space. Under a parent, or with a pose of its own, the
    // object would move them a second time.
    Transform().SetParent(nullptr);
    Transform().SetPose({}, {});
    Transform().SetLocalScale(One);
    SetFinsToBasePosition();
    UpdateMeshData();
}

void FishFinAnimator::StopAnimatingAndMoveToNullPos() {
    // Cleared before the update, since UpdateMeshData then converts the points to the fish's space
    // and works out the bounds. They show at the right place once the object lies on the fish, as
    // SetThumbnailPose arranges.
    animated_ = false;
    verlet_.SetToNullPosition();
    UpdateMeshData();
}

void FishFinAnimator::SetFinsToBasePosition() { verlet_.SetToBasePosition(); }

void FishFinAnimator::SetThumbnailPose(int layer) {
    Owner().SetLayer(layer);
    verlet_.SetToBasePosition();
    StopAnimatingAndMoveToNullPos();
    Transform().SetParent(&parent_->Transform(), Keep::Local);
    Transform().SetLocalPosition({});
    Transform().SetLocalRotation({});
    Transform().SetLocalScale(One);
}

void FishFinAnimator::LateUpdateWithBounds(const Box& bounds) {
    // Set even while the fins are out of view; only the simulation and the rewriting of the mesh
    // are skipped then.
    if (animated_) mesh_->SetBounds(bounds);
    if (meshRenderer_->IsVisible()) UpdateOnScreen(true);
}

void FishFinAnimator::UpdateOnScreen(bool force) {
    // `force` lets a fish that isn't animated be updated too, as LateUpdateWithBounds does.
    if (!force && !animated_) return;
    verlet_.Update(World::Now().Time().FrameSeconds(), parent_->Paused());
    UpdateMeshData();
}

const Transform* FishFinAnimator::Viewer() const {
    const IAquarium* tank = parent_->aquarium();
    // In a habitat the diver is the viewer. If the manager or the diver is absent, the camera
    // serves instead, and without a camera there is no viewer.
    if (tank && tank->Kind() == AquariumKind::Habitat)
        if (const IAquariumManager* manager = Single<IAquariumManager>())
            if (const IDiver* diver = manager->diver()) return &diver->myTransform();
    return camera_ ? &camera_->Transform() : nullptr;
}

void FishFinAnimator::UpdateMeshData() {
    const Mesh::Streams streams =
        mesh_->Rewrite(Mesh::PositionStream | Mesh::NormalStream | Mesh::TangentStream | Mesh::UvStream << 1);
    std::copy(verlet_.Positions().begin(), verlet_.Positions().end(), streams.Positions.begin());
    if (!animated_) parent_->Transform().PointsToLocal(streams.Positions);
    std::fill(streams.Normals.begin(), streams.Normals.end(), Vector3());
    std::fill(streams.Tangents.begin(), streams.Tangents.end(), Vector4());
    for (size_t f = 0; f < fins_.size(); ++f) {
        const std::vector<int>& triangles = fins_[f].triangles;
        const PictureWay* way = pictureWays_[f].data();
        // `way` advances with the triangles, so their order within a fin must stay as BuildMesh
        // found it. SortFins reorders whole fins only.
        for (size_t i = 0; i < triangles.size(); i += 3, ++way) {
            const size_t corners[] = {static_cast<size_t>(triangles[i]), static_cast<size_t>(triangles[i + 1]),
                                      static_cast<size_t>(triangles[i + 2])};
            const Vector3 at = streams.Positions[corners[0]], first = streams.Positions[corners[1]] - at,
                          second = streams.Positions[corners[2]] - at;
            // Normalized before it is added, so large and small triangles count alike at a shared
            // point.
            const Vector3 normal = Cross(first, second).Normalized();
            const Vector4 tangent(first * way->first + second * way->second);
            for (const size_t corner : corners) {
                streams.Normals[corner] += normal;
                streams.Tangents[corner] += tangent;
            }
        }
    }
    for (size_t i = 0; i < streams.Normals.size(); ++i) {
        const Vector3 normal = streams.Normals[i].Normalized(), along = streams.Tangents[i].XYZ();
        streams.Normals[i] = normal;
        // Takes away the part along the normal, so that the tangent lies in the surface: with
        // normal (0, 0, 1), (3, 0, 4) becomes (3, 0, 0) and then (1, 0, 0).
        streams.Tangents[i] = Vector4((along - normal * Dot(normal, along)).Normalized(), -1);
    }
    for (const FishFinVerlet::Root& root : verlet_.Roots()) {
        const Vector3 beside = animated_ ? root.auxNormalNow : root.auxNormal;
        Vector4& at = streams.Uvs[1][static_cast<size_t>(root.point)];
        // Only the direction changes. `w` holds the flesh value from Init and is read back from
        // the stream, so Rewrite has to keep the old content of this channel.
        at = Vector4(beside.Normalized(), at.w);
    }
    if (!animated_ && !streams.Positions.empty()) {
        Box bounds{streams.Positions.front(), {}};
        for (const Vector3& position : streams.Positions) bounds.Grow(position);
        mesh_->SetBounds(bounds);
    }
    // Comes last, since it measures distances with the positions written above.
    SortFins();
}

void FishFinAnimator::SortFins() {
    const platform::Transform* viewer = Viewer();
    if (fins_.size() < 2 || !viewer) return;
    // The eye has to be in the same space as the mesh, which is the fish's own while it isn't
    // animated.
    const Vector3 eye = animated_ ? viewer->Position() : parent_->Transform().PointToLocal(viewer->Position());
    for (Fin& fin : fins_) {
        Vector3 middle;
        for (const int corner : fin.corners) middle += mesh_->Positions()[static_cast<size_t>(corner)] / 4;
        fin.cameraDistance = SqrDistance(middle, eye);
    }
    const auto farther = [&](size_t a, size_t b) { return fins_[a].cameraDistance > fins_[b].cameraDistance; };
    // The farthest fin comes first, so nearer ones are drawn over it. Squared distances of 4, 9
    // and 1 give the order 1, 0, 2. While the order holds, the triangles needn't be rewritten.
    if (std::is_sorted(currentFinSort_.begin(), currentFinSort_.end(), farther)) return;
    std::sort(currentFinSort_.begin(), currentFinSort_.end(), farther);
    // The fins only trade places, so together they fill the stream exactly.
    int* next = mesh_->Rewrite(Mesh::TriangleStream).Triangles.data();
    for (const size_t fin : currentFinSort_)
        next = std::copy(fins_[fin].triangles.begin(), fins_[fin].triangles.end(), next);
}

void FishFinAnimator::OnPhysicsStep() {
    // Cleared before the early return, so that MoveFin lets the fins unfold again when no test is
    // made.
    touching_.clear();
    if (collisionCheckers_.empty() || !animated_ || !meshRenderer_->IsVisible()) return;
    const std::vector<Collider*>& own = parent_->ragdoll().allColliders();
    const uint32_t layers = EngineLayers::Now().fishAllCollisionLayers;
    PhysicsWorld& physics = PhysicsOf(Owner());
    std::array<Collider*, 32> found;
    const auto touches = [&](const QueryShape& shape) {
        const size_t count = physics.Overlap(shape, layers, Triggers::Ignore, found);
        // The fish's own colliders lie next to its fins and would otherwise count as a touch.
        return std::any_of(found.begin(), found.begin() + static_cast<std::ptrdiff_t>(count),
                           [&](Collider* one) { return std::find(own.begin(), own.end(), one) == own.end(); });
    };
    const auto outerHalf = [&](int index) {
        const FishFinVerlet::Root& root = verlet_.Roots()[static_cast<size_t>(index)];
        const Vector3 ray = root.way * root.lengthToTop; // `way` has the length of the fish's scale
        return Capsule{root.position + ray * 0.5f, root.position + ray, finCollisionCheckRadius};
    };
    // Starts the box at a real point; an empty one at the origin would stretch it from there to
    // the fish.
    Box around{outerHalf(collisionCheckers_.front()).A, {}};
    for (const int checker : collisionCheckers_) {
        const Capsule ray = outerHalf(checker);
        around.Grow(ray.A);
        around.Grow(ray.B);
    }
    // One query spares the others when nothing is near. The sphere encloses each capsule: box
    // extents of (3, 4, 0) give a radius of 5 + 0.25.
    if (!touches(Sphere{around.Center, around.Extents.Length() + finCollisionCheckRadius})) return;
    for (const int checker : collisionCheckers_) {
        const FinType type = verlet_.Roots()[static_cast<size_t>(checker)].finType;
        // One touching ray is enough for a fin, so its other rays are skipped and its type is
        // listed once.
        if (std::find(touching_.begin(), touching_.end(), type) == touching_.end() && touches(outerHalf(checker)))
            touching_.push_back(type);
    }
}

// Resets the fins, which were not animated while out of view.
void FishFinAnimator::OnBecameVisible() {
    if (!animated_) return;
    // The points are still where the fish was last seen. Going on from there would drag the fins
    // across the way it has swum since.
    SetFinsToBasePosition();
    UpdateMeshData();
}

// BuildMesh created the mesh, so it is released here together with its owner.
void FishFinAnimator::OnDestroyed() { DestroyEngineObject(mesh_); }

} // namespace Shoalcore

#include "engine/tank/habitats/FishSwarms.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/tank/TankMaterials.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr int MostTries = 100;

// The mesh of a slim fish, 1 cm long, which looks along +z.
struct SourceFish {
    std::vector<Vector3> Positions, Normals;
    std::vector<Vector2> Uvs;
    std::vector<int> Triangles;

    SourceFish() {
        constexpr float rings[][3] = {{0, 0.008f, 0.01f},     {0.06f, 0.034f, 0.052f}, {0.19f, 0.057f, 0.103f},
                                      {0.4f, 0.066f, 0.132f}, {0.64f, 0.044f, 0.092f}, {0.86f, 0.011f, 0.024f}};
        constexpr int around = 6;
        for (const auto& [along, wide, high] : rings)
            for (int i = 0; i <= around; ++i) {
                const float turn = static_cast<float>(i) / around * 2 * Pi;
                Positions.push_back({std::sin(turn) * wide, std::cos(turn) * high, -along});
                Normals.push_back(Vector3(std::sin(turn) / wide, std::cos(turn) / high, 0).Normalized());
                Uvs.push_back({static_cast<float>(i) / around, along});
            }
        for (int ring = 0; ring + 1 < static_cast<int>(std::size(rings)); ++ring)
            for (int i = 0; i < around; ++i) {
                const int at = ring * (around + 1) + i, next = at + around + 1;
                Triangles.insert(Triangles.end(), {at, next, at + 1, at + 1, next, next + 1});
            }
        const int tail = static_cast<int>(Positions.size());
        for (const Vector3 corner :
             {Vector3(0, 0, -0.84f), Vector3(0, 0.11f, -1), Vector3(0, 0, -0.94f), Vector3(0, -0.11f, -1)}) {
            Positions.push_back(corner);
            Normals.push_back({1, 0, 0});
            Uvs.push_back({0.25f, -corner.z});
        }
        Triangles.insert(Triangles.end(), {tail, tail + 1, tail + 2, tail, tail + 2, tail + 3});
    }
};

Vector3 PointIn(const Box& box, Random& chance) {
    const float x = chance.Value(), y = chance.Value(), z = chance.Value();
    return box.Min() + box.Size() * Vector3(x, y, z);
}

// Returns a random number with a normal distribution around 0.5, as a swarm is densest in its middle.
float BellShare(Random& chance) {
    float a = 0, b = 0;
    while (a == 0) a = chance.Value();
    while (b == 0) b = chance.Value();
    return 0.5f + std::sqrt(-2 * std::log(a)) * std::cos(2 * Pi * b) * 0.16f;
}

} // namespace

void QVFishSwarm::Init(Ref<Mesh> mesh, Ref<Material> material, const SwarmData& data, const Box& container,
                       float viewRange) {
    mesh_ = mesh;
    material_ = material;
    container_ = container;
    viewRange_ = viewRange;
    speed_ = data.swimSpeed;
    material_->Set("_Speed", data.swimSpeed / 10);
    material_->Set("_Frequency", 3.0f);
    material_->Set("_Amplitude", data.fishSize * 0.13f);
    material_->Set("_Bend", 0.3f * data.swarmBounds.Extents.z);
    material_->Set("_Length", 2 * data.swarmBounds.Extents.z);
    MeshRenderer& renderer = Owner().Add<MeshRenderer>();
    renderer.SetMesh(mesh_);
    renderer.SetMaterials({material_});
    ResetToNewRandomPath();
    segment_ = World::Now().Chance().Int(pointCnt / 4, pointCnt * 3 / 4); // begins in the middle of the curve, in sight
    Transform().SetPosition(points_[static_cast<size_t>(segment_)]);
    Transform().LookAt(points_[static_cast<size_t>(segment_) + 1]);
}

void QVFishSwarm::ResetToNewRandomPath() {
    Random& chance = World::Now().Chance();
    Vector3 ends[3];
    for (Vector3& point : ends) point = PointIn(container_, chance);
    const int way = chance.Below(4), axis = way < 2 ? 0 : 2, other = 2 - axis;
    const float side = way % 2 == 0 ? -1.0f : 1.0f;
    const auto outside = [&](int along) { return container_.Extents[along] + viewRange_; };
    ends[0][axis] = container_.Center[axis] + side * outside(axis);
    ends[2][axis] = container_.Center[axis] - side * outside(axis);
    if (chance.Value() < 0.33f)
        ends[1][other] = container_.Center[other] + (chance.Value() > 0.5f ? -1.0f : 1.0f) * outside(other);
    for (int i = 0; i < pointCnt; ++i) {
        const float t = static_cast<float>(i) / (pointCnt - 1);
        points_[static_cast<size_t>(i)] =
            ends[0] * ((1 - t) * (1 - t)) + ends[1] * (2 * t * (1 - t)) + ends[2] * (t * t);
    }
    for (size_t i = 0; i + 1 < points_.size(); ++i) {
        distances_[i] = Distance(points_[i], points_[i + 1]);
        directions_[i] = (points_[i + 1] - points_[i]).Normalized();
    }
    segment_ = 0;
    Transform().SetPosition(points_[0]);
    Transform().LookAt(points_[1]);
}

void QVFishSwarm::OnFrame() {
    if (paused_) return;
    float way = speed_ * World::Now().Time().FrameSeconds();
    while (true) {
        const size_t at = static_cast<size_t>(segment_);
        const float left = Distance(Transform().Position(), points_[at + 1]);
        if (left >= way) {
            Transform().SetPosition(Transform().Position() + directions_[at] * way);
            const Vector3 next = at + 1 < directions_.size() ? directions_[at + 1] : directions_[at];
            const float share = distances_[at] > 0 ? 1 - (left - way) / distances_[at] : 1;
            Transform().SetRotation(LookRotation(Slerp(directions_[at], next, share)));
            return;
        }
        if (++segment_ >= pointCnt - 1) return ResetToNewRandomPath();
        Transform().SetPosition(points_[at + 1]);
        way -= left;
    }
}

void QVFishSwarm::OnDestroyed() {
    DestroyEngineObject(mesh_.Get());
    DestroyEngineObject(material_.Get());
}

Ref<Mesh> QVFishSwarmManager::PrepareMesh(const SwarmData& data, Vector3& fishExtents) const {
    static const SourceFish fish;
    Random& chance = World::Now().Chance();
    const size_t each = fish.Positions.size(), count = static_cast<size_t>(Max(data.fishCount, 1));
    std::vector<Vector3> positions, normals, sways, places;
    std::vector<Vector4> uvs;
    std::vector<int> triangles;
    std::vector<Box> taken;
    fishExtents = Vector3(0.07f, 0.14f, 0.5f) * data.fishSize;
    for (size_t i = 0; i < count; ++i) {
        const float phase = chance.Value();
        Vector3 sway = chance.OnSphere() * data.maxSwimOffsetDelta;
        sway.z = std::abs(sway.z);
        Vector3 place;
        for (int tries = 0;; ++tries) {
            const float x = BellShare(chance), y = BellShare(chance), z = BellShare(chance);
            place = data.swarmBounds.Min() + data.swarmBounds.Size() * Vector3(x, y, z);
            Box room{place, fishExtents};
            room.Grow(Box{place + sway, fishExtents});
            if (tries >= MostTries) break; // in the densest schools a few fish touch each other
            if (std::any_of(taken.begin(), taken.end(), [&](const Box& other) { return room.Overlaps(other); }))
                continue;
            taken.push_back(room);
            break;
        }
        const float scale = chance.Float(0.8f, 1);
        const int first = static_cast<int>(positions.size());
        for (size_t v = 0; v < each; ++v) {
            const Vector3 point = fish.Positions[v] * data.fishSize;
            positions.push_back(point * scale);
            uvs.push_back({fish.Uvs[v].x, fish.Uvs[v].y, -point.z / data.fishSize, phase});
            sways.push_back(sway);
            places.push_back(place);
        }
        normals.insert(normals.end(), fish.Normals.begin(), fish.Normals.end());
        for (const int corner : fish.Triangles) triangles.push_back(first + corner);
    }
    const Ref<Mesh> mesh = New<Mesh>();
    if (positions.size() > 65'535) mesh->SetIndices(IndexFormat::Bits32);
    mesh->SetPositions(std::move(positions));
    mesh->SetNormals(std::move(normals));
    mesh->SetUvs(0, uvs);
    mesh->SetUvs(1, sways);
    mesh->SetUvs(2, places);
    mesh->SetTriangles(triangles);
    Box bounds = data.swarmBounds;
    bounds.Extents += fishExtents * 2 + Vector3(1, 1, 1) * data.maxSwimOffsetDelta;
    mesh->SetBounds(bounds);
    return mesh;
}

void QVFishSwarmManager::AddSwarm(const SwarmData& data, Box container, float viewRange) {
    Vector3 fishExtents;
    const Ref<Mesh> mesh = PrepareMesh(data, fishExtents);
    const float tooHigh = mesh->Bounds().Extents.y - container.Extents.y;
    if (tooHigh > 0) container.Center.y -= tooHigh;
    SceneObject& object = Create("Swarm" + std::to_string(swarms_.size()), &Transform());
    object.SetLayer(EngineLayers::Now().fishGfxLayer);
    QVFishSwarm& swarm = object.Add<QVFishSwarm>();
    swarm.Init(mesh, CopyMaterial("swarmMaterial"), data, container, viewRange);
    swarms_.push_back(&swarm);
}

void QVFishSwarmManager::AddPlaces(std::vector<Vector3>& places) const {
    for (const Ref<QVFishSwarm>& swarm : swarms_)
        if (swarm) places.push_back(swarm->Transform().Position());
}

void QVFishSwarmManager::SetPause(bool pause) {
    for (const Ref<QVFishSwarm>& swarm : swarms_)
        if (swarm) swarm->SetPaused(pause);
}

void QVFishSwarmManager::DestroyAllSwarms() {
    for (const Ref<QVFishSwarm>& swarm : swarms_)
        if (swarm) DestroyEngineObject(&swarm->Owner());
    swarms_.clear();
}

} // namespace Shoalcore

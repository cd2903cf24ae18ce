/*
 * Finds what a fish can swim to, school with, nibble or attack. Attack targets come from a list of
 * nearby fish that is rebuilt at most every ten frames and then judged by direction and free path,
 * while schooling, nibbling and anemone queries look at the tank or cast a ray anew on each call.
 * Vision and body radius depend on the fish's size, so RefreshAfterSizeChange must run whenever
 * that changes.
 */
#include "engine/fish/brain/N_FishSensors.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/tank/AquariumZone.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/brain/N_FishBrain.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr size_t maxVisibleTargets = 30;
constexpr int visibleFishRefreshRate = 10; // frames

} // namespace

N_FishSensors::N_FishSensors(N_Fish& parent) : parent_(parent) { RefreshAfterSizeChange(); }

void N_FishSensors::RefreshAfterSizeChange() {
    // Grows from 20 towards 100: a fish of 30 cm sees 44 far, and from 100 cm on the radius stays
    // at 100.
    visionRadius_ = 20 + 80 * Clamp01(0.01f * parent_.SizeInCmScaled());
    bodyRadiusForSphereCast_ = 0.5f * Max(parent_.CalcBodyWidth(), parent_.CalcBodyHeight());
}

// Frame 0 counts as "not yet refreshed", so the next RefreshVisibleFishes rebuilds the list
// without waiting for the ten frames.
void N_FishSensors::ResetInCaseOfCreatureChanges() {
    visibleFishes_.clear();
    lastVisibleFishRefreshFrame_ = 0;
}

void N_FishSensors::RefreshVisibleFishes() {
    const int frame = World::Now().Time().FrameNumber();
    if (lastVisibleFishRefreshFrame_ > 0 && frame < lastVisibleFishRefreshFrame_ + visibleFishRefreshRate) return;
    lastVisibleFishRefreshFrame_ = frame;
    visibleFishes_.clear();
    const IAquarium* tank = parent_.aquarium();
    if (!tank) return;
    const Vector3 eye = parent_.ragdoll().bones()[N_FishRagdoll::FirstSegment]->Position();
    for (ICreature* creature : tank->creatures()) {
        // The list fills in the tank's order, not by distance, so in a crowded tank a near fish
        // late in that order can be left out.
        if (visibleFishes_.size() == maxVisibleTargets) return;
        N_Fish* fish = creature->sceneObject().Get<N_Fish>();
        if (fish && fish != &parent_ && !fish->IsEgg() && Distance(fish->centerPosition(), eye) < visionRadius_)
            visibleFishes_.push_back(fish);
    }
}

int N_FishSensors::GetSchoolTargetFishes(std::span<Ref<N_Fish>> targetFishes) const {
    size_t count = 0;
    if (const IAquarium* tank = parent_.aquarium())
        for (ICreature* creature : tank->creatures()) {
            if (count == targetFishes.size()) break;
            N_Fish* fish = creature->sceneObject().Get<N_Fish>();
            if (fish && fish->ShoalCompatible(parent_)) targetFishes[count++] = fish;
        }
    // Callers may reuse the array, as the school instruction does, so fish from an earlier call
    // must not remain behind the new ones.
    std::fill(targetFishes.begin() + static_cast<std::ptrdiff_t>(count), targetFishes.end(), nullptr);
    return static_cast<int>(count);
}

std::optional<RayHit> N_FishSensors::GetNibbleTargetData() const {
    const Vector3 heading = parent_.heading();
    const auto hit = PhysicsOf(parent_.Owner())
                         .Raycast({parent_.mouthPosition(), heading}, visionRadius_,
                                  MaskOf(EngineLayers::Now().selectableDecoPhyLayer));
    // With a heading of length 1, -0.5 means that the fish must face the surface within 60 degrees
    // of head-on. A glancing hit isn't worth a nibble.
    if (!hit || As<TerrainCollider>(*hit->Collider) || Dot(hit->Normal, heading) >= -0.5f) return std::nullopt;
    return hit;
}

std::optional<Vector3> N_FishSensors::GetAnemoneTarget() const {
    const IAquarium* tank = parent_.aquarium();
    if (!tank) return std::nullopt;
    const auto zones = tank->Zones(ZoneType::Anemone);
    if (zones.empty()) return std::nullopt;
    const int zone = World::Now().Chance().Below(static_cast<int>(zones.size()));
    const Vector3 place = zones[static_cast<size_t>(zone)]->GetRandomPointInsideZone(), mouth = parent_.mouthPosition();
    const float distance = Distance(place, mouth);
    // The first test also keeps the division below it away from zero. The ray goes 0.5 past the
    // point, so a decoration just behind it rules the place out too.
    if (distance <= 1 || PhysicsOf(parent_.Owner())
                             .Raycast({mouth, (place - mouth) / distance}, distance + 0.5f,
                                      MaskOf(EngineLayers::Now().selectableDecoPhyLayer)))
        return std::nullopt;
    return place;
}

N_Fish* N_FishSensors::GetAttackTargetData() {
    RefreshVisibleFishes();
    const Vector3 mouth = parent_.mouthPosition(), heading = parent_.heading();
    N_Fish* found = nullptr;
    float best = 0;
    for (const Ref<N_Fish>& fish : visibleFishes_) {
        // The list can be several frames old, so a fish in it may be gone by now.
        if (!fish || !fish->CanBeAttackedBy(parent_) || fish->brain().isEscaping()) continue;
        const Vector3 way = fish->centerPosition() - mouth;
        const float distance = way.Length();
        if (distance >= 50 || distance < 1e-5f) continue;
        const float ahead = Dot(way, heading) / distance;
        // Since best starts at 0, fish behind the mouth drop out, and of two equally good ones the
        // first stays.
        if (ahead < best || (found && ahead == best)) continue;
        // The cast comes last, so it runs only for fish that beat the best so far. It stops one
        // body radius early, where the front of the sphere reaches the victim's centre: 17 for a
        // distance of 20 and a radius of 3.
        if (PhysicsOf(parent_.Owner())
                .SphereCast({mouth, way / distance}, bodyRadiusForSphereCast_, distance - bodyRadiusForSphereCast_,
                            EngineLayers::Now().fishDecoCollisionNoPlantsLayers))
            continue;
        found = fish;
        best = ahead;
    }
    return found;
}

} // namespace Shoalcore

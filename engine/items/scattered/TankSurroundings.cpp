#include "engine/items/scattered/TankSurroundings.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/AlgaeSpheresCollisionChecker.h"
#include "engine/contract/AquariumZone.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IGravel.h"
#include "engine/items/scattered/ScatteredSurface.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <bit>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

uint64_t Mix(uint64_t hash, uint64_t value) {
    hash = (hash ^ value) * 0x9E3779B97F4A7C15u;
    return hash ^ hash >> 29;
}

} // namespace

size_t GrowthMemory::PlaceHash::operator()(const Place& place) const {
    uint64_t hash = 0;
    for (const float number : place.Numbers) hash = Mix(hash, std::bit_cast<uint32_t>(number));
    return hash;
}

TankSurroundings::TankSurroundings(IAquarium* aquarium, const Component& host)
    : aquarium_(aquarium),
      host_(host),
      physics_(PhysicsOf(host.Owner())),
      layers_(EngineLayers::Now().fishDecoCollisionLayers) {
    if (aquarium && aquarium->gravel()) gravel_ = aquarium->gravel()->TerrainCollider();
    if (const auto* const terrain = dynamic_cast<const TerrainCollider*>(gravel_)) {
        gravelShape_ = Mix(terrain->Id(), std::bit_cast<uint32_t>(terrain->Size().y));
        for (const float height : terrain->Heights()) gravelShape_ = Mix(gravelShape_, std::bit_cast<uint32_t>(height));
    }
}

// Carpets of the same host that have yet to grow in this round still have their former stones.
bool TankSurroundings::Counts(const Collider& collider) const {
    const ScatteredSurface* const carpet = collider.Owner().Get<ScatteredSurface>();
    return !carpet || !carpet->IsWaiting();
}

uint64_t TankSurroundings::ThingsIn(const Box& area) {
    physics_.Overlap(TurnedBox{area.Center, area.Extents, {}}, layers_, Triggers::Ignore, found_);
    uint64_t things = gravelShape_; // the order in which they are found doesn't count
    for (const Collider* collider : found_) {
        if (collider == gravel_ || !Counts(*collider)) continue;
        uint64_t one = Mix(1, collider->Id());
        const platform::Transform& place = collider->Transform();
        const Vector3 at = place.Position();
        const Quaternion turned = place.Rotation();
        // Plants sway by less than that.
        for (const float length : {at.x, at.y, at.z}) one = Mix(one, static_cast<uint64_t>(RoundToInt(length * 10)));
        for (const float part : {turned.x, turned.y, turned.z, turned.w})
            one = Mix(one, static_cast<uint64_t>(RoundToInt(part * 100)));
        things += one;
    }
    return aquarium_ ? things + aquarium_->collisionChecker().PlacesIn(area) : things;
}

void TankSurroundings::Begin(GrowthMemory& part, bool stillTrue) {
    part_ = &part;
    former_ = std::exchange(part.taken_, {});
    if (!stillTrue) former_.clear();
    newPlaces_.clear();
}

std::vector<Sphere> TankSurroundings::End() {
    part_ = nullptr;
    return std::exchange(newPlaces_, {});
}

bool TankSurroundings::IsTaken(const QueryShape& place, bool gravelToo) {
    const Sphere* const sphere = std::get_if<Sphere>(&place);
    if (!sphere || !part_) return Ask(place, gravelToo);
    const Vector3 c = sphere->Center;
    const GrowthMemory::Place key{{c.x, c.y, c.z, gravelToo ? sphere->Radius : -sphere->Radius}};
    const auto [answer, isNew] = part_->taken_.try_emplace(key);
    if (!isNew) return answer->second;
    const auto known = former_.find(key);
    return answer->second = known != former_.end() ? known->second : Ask(place, gravelToo);
}

bool TankSurroundings::Ask(const QueryShape& place, bool gravelToo) {
    if (!physics_.Touches(place, layers_, Triggers::Ignore)) return false;
    physics_.Overlap(place, layers_, Triggers::Ignore, found_);
    return std::ranges::any_of(
        found_, [&](const Collider* collider) { return collider == gravel_ ? gravelToo : Counts(*collider); });
}

bool TankSurroundings::PassesGravel(const Ray& way, float length) { return gravel_ && gravel_->Raycast(way, length); }

bool TankSurroundings::IsGrown(Vector3 center, float radius) {
    return aquarium_ && aquarium_->collisionChecker().HasCollision(center, radius);
}

void TankSurroundings::TakePlace(Vector3 center, float radius) {
    newPlaces_.push_back({center, radius});
    if (aquarium_) aquarium_->collisionChecker().AddSphere(center, radius, &host_);
}

void TankSurroundings::AddAnemone(Vector3 center, float radius) {
    if (aquarium_) aquarium_->AddZone(std::make_shared<SphereAquariumZone>(center, radius, ZoneType::Anemone));
}

} // namespace Shoalcore

#include "engine/items/scattered/TankSurroundings.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/AlgaeSpheresCollisionChecker.h"
#include "engine/contract/AquariumZone.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IGravel.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"

#include <bit>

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

void GrowthMemory::Check(PhysicsWorld& physics, const Box& area, uint32_t layers) {
    std::vector<Collider*> there;
    physics.Overlap(TurnedBox{area.Center, area.Extents, {}}, layers, Triggers::Ignore, there);
    uint64_t things = 0; // the order in which they are found doesn't count
    for (const Collider* collider : there) things += Mix(Mix(1, collider->Id()), collider->Transform().Version());
    if (things == things_) return;
    things_ = things;
    taken_.clear();
}

TankSurroundings::TankSurroundings(IAquarium* aquarium, const Component& host, GrowthMemory& memory, const Box& area)
    : aquarium_(aquarium),
      host_(host),
      memory_(memory),
      physics_(PhysicsOf(host.Owner())),
      layers_(EngineLayers::Now().fishDecoCollisionLayers) {
    if (aquarium && aquarium->gravel()) gravel_ = aquarium->gravel()->TerrainCollider();
    memory.Check(physics_, area, layers_);
}

bool TankSurroundings::IsTaken(const QueryShape& place, bool gravelToo) {
    const Sphere* const sphere = std::get_if<Sphere>(&place);
    if (!sphere) return Ask(place, gravelToo);
    const Vector3 c = sphere->Center;
    const auto [known, isNew] =
        memory_.taken_.try_emplace({{c.x, c.y, c.z, gravelToo ? sphere->Radius : -sphere->Radius}});
    if (isNew) known->second = Ask(place, gravelToo);
    return known->second;
}

bool TankSurroundings::Ask(const QueryShape& place, bool gravelToo) {
    if (!physics_.Touches(place, layers_, Triggers::Ignore)) return false;
    if (gravelToo || !gravel_) return true;
    physics_.Overlap(place, layers_, Triggers::Ignore, found_);
    for (const Collider* collider : found_)
        if (collider != gravel_) return true;
    return false;
}

bool TankSurroundings::PassesGravel(const Ray& way, float length) { return gravel_ && gravel_->Raycast(way, length); }

bool TankSurroundings::IsGrown(Vector3 center, float radius) {
    return aquarium_ && aquarium_->collisionChecker().HasCollision(center, radius);
}

void TankSurroundings::TakePlace(Vector3 center, float radius) {
    if (aquarium_) aquarium_->collisionChecker().AddSphere(center, radius, &host_);
}

void TankSurroundings::AddAnemone(Vector3 center, float radius) {
    if (aquarium_) aquarium_->AddZone(std::make_shared<SphereAquariumZone>(center, radius, ZoneType::Anemone));
}

} // namespace Shoalcore

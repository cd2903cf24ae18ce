#include "engine/scene/FoodPool.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/maths/ShcHelper.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/FoodParticle.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Mesh.h"
#include "platform/maths/Random.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace Shoalcore {

using namespace platform;

namespace {

// Seconds between two drops, so that there are always flakes left
constexpr float foodInterval =
    FoodPool::foodFlakesPerDrop * FoodParticle::maxFoodLifetimeInSeconds / FoodPool::maxFoodParticles;
constexpr double assignInterval = 0.25; // seconds
constexpr float keepsItsFlake = 0.8f;   // chance that a fish with a flake ignores a new one
// A fish doesn't see flakes behind it: those where the cosine of the angle to its heading is below this.
constexpr float behind = -0.5f;

double Now() { return World::Now().Time().Seconds(); }

std::optional<Vector3> EntryInto(const IAquarium& tank, const Ray& ray) {
    const Box box = tank.bounds();
    if (tank.Kind() == AquariumKind::Round)
        return ShcHelper::RayIntersectsCylinder(ray.Origin, ray.Direction, box.Extents.x, box.Size().y);
    const auto distance = box.Hit(ray);
    if (!distance) return {};
    return ray.At(*distance);
}

Vector3 RandomizePoint(const Box& box, Vector3 point, Vector3 direction) {
    Random& chance = World::Now().Chance();
    const float away = chance.Float(2, 4);
    const float x = chance.Float(-2, 2), y = chance.Float(-2, 2), z = chance.Float(-2, 2);
    return box.Closest(point + direction * away + Vector3(x, y, z));
}

} // namespace

void FoodPool::Begin() {
    for (size_t i = 0; i < pictures_.size(); ++i) pictures_[i] = FoodParticle::MakePicture(static_cast<int>(i));
    for (size_t i = 0; i < maxFoodParticles; ++i)
        inactive_.push_back(&FoodParticle::Create(*this, pictures_[i % pictures_.size()]));
}

FoodPool::~FoodPool() {
    for (const Ref<Mesh>& picture : pictures_) DestroyEngineObject(picture.Get());
}

FoodPool::Fed FoodPool::AddFoodAtPositionKT7(Vector2 screenPosition, FoodType food) {
    if (ICreature* creature = manager_.Picker().CreatureAt(screenPosition)) {
        IConnectorCreature* twin = creature->gfxCreature();
        if (twin && twin->CanEatFood(food)) {
            manager_.PlaySound(SfxType::Eat, 1);
            return {.any = twin->EatFood(food), .directlyFed = true};
        }
    }
    const IAquarium* tank = manager_.currentAquarium();
    if (Now() - lastFoodTime_ < foodInterval || !tank || inactive_.empty()) return {};
    const Ray view = manager_.OrbitCamera().myCamera()->ScreenRay(screenPosition);
    const std::optional<Vector3> entry = EntryInto(*tank, view);
    return {.any = entry && DropAt(view, *entry, food)};
}

bool FoodPool::DropAt(const Ray& view, Vector3 entry, FoodType food) {
    const IAquarium& tank = *manager_.currentAquarium();
    const Box box = tank.bounds();
    const bool fromAbove = tank.waterLevel() <= entry.y;
    const Ray back{view.At(1000), -view.Direction};
    const std::optional<Vector3> exit = EntryInto(tank, back);
    bool dropped = false;
    for (int i = 0; i < foodFlakesPerDrop && !inactive_.empty(); ++i) {
        Vector3 place = RandomizePoint(box, entry, view.Direction);
        if (fromAbove) {
            place.y = tank.waterLevel();
        } else {
            if (exit) { // a random place along the line of sight
                const Vector3 far = RandomizePoint(box, *exit, back.Direction);
                place = Lerp(place, far, World::Now().Chance().Value());
            }
            place.y = Min(place.y, tank.waterLevel());
            if (tank.gravel() && tank.gravel()->GetHeightAtPosition(place.x, place.z) >= place.y) continue;
        }
        // Takes a random flake, as each shows only one of the four pictures.
        const size_t one = static_cast<size_t>(World::Now().Chance().Below(static_cast<int>(inactive_.size())));
        inactive_[one]->ActivateFood(place, food, fromAbove);
        lastFoodTime_ = Now();
        manager_.PlaySound(SfxType::Food, 1);
        dropped = true;
    }
    return dropped;
}

FoodPool::Assignment* FoodPool::Find(const ICreature& creature) {
    const auto found =
        std::ranges::find_if(assigned_, [&](const Assignment& one) { return one.creature.Get() == &creature; });
    return found == assigned_.end() ? nullptr : &*found;
}

IFoodParticle* FoodPool::ParticleOf(const ICreature& creature) const {
    const Assignment* found = const_cast<FoodPool*>(this)->Find(creature);
    return found ? found->flake : nullptr;
}

bool FoodPool::Activate(FoodParticle& flake) {
    if (std::erase(inactive_, &flake) == 0) return false;
    active_.push_back(&flake);
    return true;
}

bool FoodPool::Deactivate(FoodParticle& flake) {
    if (std::erase(active_, &flake) == 0) return false;
    inactive_.push_back(&flake);
    std::erase_if(assigned_, [&](const Assignment& one) { return one.flake == &flake || !one.creature; });
    ReassignAll();
    return true;
}

void FoodPool::DeactivateAll() {
    assigned_.clear();
    while (!active_.empty()) active_.back()->DeactivateFood();
    assigned_.clear();
}

void FoodPool::Pause(bool pause) {
    for (FoodParticle* flake : active_) flake->SetPaused(pause);
}

void FoodPool::OnFrame() { ReassignAll(); }

void FoodPool::ReassignAll() {
    if (Now() - lastAssigned_ < assignInterval) return;
    lastAssigned_ = Now();
    if (active_.empty() || manager_.NightMode()) return;
    if (++lastIdxAssigned_ >= active_.size()) lastIdxAssigned_ = 0;
    Assign(*active_[lastIdxAssigned_]);
}

void FoodPool::Assign(FoodParticle& flake) {
    const IAquarium* tank = manager_.currentAquarium();
    if (manager_.NightMode() || !tank) return;
    Random& chance = World::Now().Chance();
    PhysicsWorld& physics = PhysicsOf(manager_.Owner());
    const uint32_t obstacles = EngineLayers::Now().fishDecoCollisionNoPlantsLayers;
    for (ICreature* creature : tank->creatures()) {
        if (!creature->CanEatFood()) continue;
        Assignment* const former = Find(*creature);
        if (former && (chance.Value() < keepsItsFlake || former->flake == &flake)) continue;
        const IFish* fish =
            creature->creatureType() == CreatureType::Fish ? dynamic_cast<const IFish*>(creature) : nullptr;
        if (!fish) continue;
        const Vector3 from = fish->myTransform().Position(), way = flake.Position() - from;
        const float length = way.Length();
        if (length > 0.01f && Dot(way / length, fish->heading()) < behind) continue;
        if (chance.Value() < 0.9f * Clamp01(length / Max(3 * fish->SizeInCmScaled(), 0.001f))) continue;
        if (former && Distance(former->flake->Position(), from) <= length) continue;
        if (physics.Raycast({from, way.Normalized()}, length, obstacles, Triggers::Ignore)) continue;
        if (former)
            former->flake = &flake;
        else
            assigned_.push_back({creature, &flake});
    }
}

} // namespace Shoalcore

#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"

#include <array>
#include <vector>

namespace platform {
class Mesh;
}

namespace Shoalcore {

class AquariumManager;
class FoodParticle;
class ICreature;
class IFoodParticle;

// The food in the water, and which fish swims to which flake. A tap feeds the creature under the finger, or drops a few
// flakes. Each flake is in exactly one of the two lists.
class FoodPool {
public:
    static constexpr int maxFoodParticles = 40, foodFlakesPerDrop = 2;

    struct Fed {
        bool any = false;         // a creature ate, or flakes were dropped
        bool directlyFed = false; // it was tried with the creature under the finger
    };

    explicit FoodPool(AquariumManager& manager) : manager_(manager) {}
    ~FoodPool();

    Fed AddFoodAtPositionKT7(platform::Vector2 screenPosition, FoodType food);
    IFoodParticle* ParticleOf(const ICreature& creature) const; // that it swims to, or none
    void DeactivateAll();
    void Pause(bool pause);

    const std::vector<FoodParticle*>& ActiveParticles() const { return active_; }
    const std::vector<FoodParticle*>& InactiveParticles() const { return inactive_; }
    AquariumManager& Manager() const { return manager_; }

    // By the manager.
    void Begin();
    void OnFrame();

    // By the flakes. False: it wasn't where it should have been.
    bool Activate(FoodParticle& flake);
    bool Deactivate(FoodParticle& flake);
    void Assign(FoodParticle& flake); // offers it to all fish

private:
    struct Assignment {
        platform::Ref<ICreature> creature;
        FoodParticle* flake;
    };

    Assignment* Find(const ICreature& creature);
    void ReassignAll();
    bool DropAt(const platform::Ray& view, platform::Vector3 entry, FoodType food);

    AquariumManager& manager_;
    std::array<platform::Ref<platform::Mesh>, 4> pictures_;
    std::vector<FoodParticle*> active_, inactive_; // they end with the manager's object
    std::vector<Assignment> assigned_;
    double lastFoodTime_ = -1000, lastAssigned_ = 0;
    size_t lastIdxAssigned_ = 0;
};

} // namespace Shoalcore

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

// Keeps the flakes of food and decides which fish swims to which flake.
class FoodPool {
public:
    static constexpr int maxFoodParticles = 40, foodFlakesPerDrop = 2;

    struct Fed {
        bool any = false;         // a creature ate, or flakes were dropped
        bool directlyFed = false; // the food was given to the creature under the finger, even if it didn't eat
    };

    explicit FoodPool(AquariumManager& manager) : manager_(manager) {}
    ~FoodPool();

    Fed AddFoodAtPositionKT7(platform::Vector2 screenPosition, FoodType food);
    IFoodParticle* ParticleOf(const ICreature& creature) const; // the flake that it swims to, or null
    void DeactivateAll();
    void Pause(bool pause);

    const std::vector<FoodParticle*>& ActiveParticles() const { return active_; }
    const std::vector<FoodParticle*>& InactiveParticles() const { return inactive_; }
    AquariumManager& Manager() const { return manager_; }

    void Begin(); // creates the flakes
    void OnFrame();

    // Only for the flake's ActivateFood and DeactivateFood, which also show or hide it. Return false if the flake was
    // already in that state.
    bool Activate(FoodParticle& flake);
    bool Deactivate(FoodParticle& flake);
    void Assign(FoodParticle& flake); // fish may choose this flake now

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
    std::vector<FoodParticle*> active_, inactive_; // destroyed with the manager's scene object
    std::vector<Assignment> assigned_;
    double lastFoodTime_ = -1000, lastAssigned_ = 0;
    size_t lastIdxAssigned_ = 0;
};

} // namespace Shoalcore

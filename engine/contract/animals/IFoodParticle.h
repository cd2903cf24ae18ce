#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

// A flake of food in the water.
class IFoodParticle {
public:
    static constexpr float Width = 0.5f; // cm

    virtual ~IFoodParticle();

    virtual platform::Vector3 Position() const = 0;
    virtual FoodType foodType() const = 0;
    virtual bool LiesStill() const = 0; // it has sunk onto the ground or a decoration
    virtual void DeactivateFood() = 0;  // call it when a creature has eaten the food
};

} // namespace Shoalcore

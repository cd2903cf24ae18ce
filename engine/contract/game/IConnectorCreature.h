#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/contract/game/IConnectorBase.h"

namespace Shoalcore {

class ICreature;

class IConnectorCreature : public virtual IConnectorBase {
public:
    ~IConnectorCreature() override;

    virtual void SetConnected(ICreature* creature) = 0;
    virtual float SicknessBetween0And1() const = 0;
    virtual float SizeInCentimetres() const = 0;
    virtual float RelativeSize() const = 0; // share of the adult size, 0 to 1
    virtual bool CreaturesCanBeEaten() const = 0;
    virtual bool EatFood(FoodType food) = 0; // returns true if it has eaten
    virtual bool CanEatFood(FoodType food) const = 0;
    virtual bool IsEgg() const = 0;
    virtual void PauseEgg(bool pause) = 0;
};

} // namespace Shoalcore

#pragma once

namespace Shoalcore {
struct LightData;
}

namespace kt7 {

class ILogicBackground;
class ILogicCreature;
class ILogicDecoration;
class ILogicGravel;
class ILogicLight;
class ILogicScattered;

// What items ask of the twin of the shown tank, an aquarium's or a nursery's. The tank's connector is one.
class ITankTwin {
public:
    virtual ~ITankTwin();

    virtual bool IsNursery() const = 0;
    virtual float MaxPlantHeight() const = 0; // cm; 0 where no plants stand
    virtual void ApplyLight(const Shoalcore::LightData& light) = 0;

    // Whether the item belongs to this container. Who changes the scene for an item asks this first.
    virtual bool Holds(const ILogicCreature& creature) const = 0;
    virtual bool Holds(const ILogicDecoration&) const { return false; }
    virtual bool Holds(const ILogicBackground&) const { return false; }
    virtual bool Holds(const ILogicGravel&) const { return false; }
    virtual bool Holds(const ILogicLight&) const { return false; }
    virtual bool Holds(const ILogicScattered&) const { return false; }
};

} // namespace kt7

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

// The functions of a tank's twin that the twins of its items use. The connector of a shown tank
// (IAquarium::gfxAquarium) can be cast to this interface.
class ITankTwin {
public:
    virtual ~ITankTwin();

    virtual bool IsNursery() const = 0;
    virtual float MaxPlantHeight() const = 0; // cm; 0: no limit
    virtual void ApplyLight(const Shoalcore::LightData& light) = 0;

    // Whether the item belongs to this container. The twin of an item must check this before it changes the scene.
    virtual bool Holds(const ILogicCreature& creature) const = 0;
    virtual bool Holds(const ILogicDecoration&) const { return false; }
    virtual bool Holds(const ILogicBackground&) const { return false; }
    virtual bool Holds(const ILogicGravel&) const { return false; }
    virtual bool Holds(const ILogicLight&) const { return false; }
    virtual bool Holds(const ILogicScattered&) const { return false; }
};

} // namespace kt7

#pragma once

#include "engine/contract/items/IAquariumItem.h"
#include "engine/contract/items/IScatteredHost.h"

namespace Shoalcore {

class IConnectorBackground3D;
struct MiscScatteredData;

// A rock wall at the back of a tank.
class IBackground3D : public virtual IAquariumItem, public virtual IScatteredHost {
public:
    ~IBackground3D() override;

    virtual IConnectorBackground3D* gfxBackground() const = 0; // its object in the graphics layer, or null
    virtual void SetGfxBackground(IConnectorBackground3D* twin) = 0;
    virtual void AddAutoScatteredSpheres(const MiscScatteredData& patch, MyRandom& random, bool mirrorX) = 0;
};

} // namespace Shoalcore

#pragma once

#include "engine/contract/items/AutoAquaGravelData.h"
#include "engine/contract/items/IAquariumItem.h"
#include "engine/contract/items/IScatteredHost.h"

namespace Shoalcore {

class IConnectorGravel;
struct MiscScatteredData;

// The ground of a tank or habitat: a terrain of one or two kinds of gravel.
class IGravel : public virtual IAquariumItem, public virtual IScatteredHost {
public:
    ~IGravel() override;

    virtual IConnectorGravel* gfxGravel() const = 0; // its object in the graphics layer, or null
    virtual void SetGfxGravel(IConnectorGravel* twin) = 0;

    virtual platform::Collider* TerrainCollider() const = 0; // null until it has loaded
    virtual float GetHeightAtPosition(float x, float z) const = 0;
    virtual float GetHeightAtPositionFast(float x, float z) const = 0; // without interpolation
    virtual void EmitDirtParticle(platform::Vector3 position, float size) = 0;

    virtual void SetGravelData(const GravelData* gravelDataA, const GravelData* gravelDataB) = 0;
    // MakeRandom replaces the terrain by a random one. AddAutoScatteredSpheres adds random carpets.
    virtual void MakeRandom(const AutoAquaGravelData& recipe, int32_t seed) = 0;
    virtual void AddAutoScatteredSpheres(const MiscScatteredData& patch, MyRandom& random, bool mirrorX) = 0;
    virtual void AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random, platform::Vector3 center,
                                         float radius) = 0;

    // The brush with which the player shapes the ground.
    virtual void SetEditMode(bool on) = 0;
    virtual void SetEditPosition(const platform::Ray& ray, bool show) = 0;
    virtual void SetEditBrush(float radius, float power) = 0;

    // RefreshComplexDisplay applies the option ComplexGravel. RefreshFadingData redraws the maps by which things near
    // the ground take on its colour: call it after the ground or the options have changed.
    virtual void RefreshComplexDisplay() = 0;
    virtual void RefreshFadingData() = 0;
};

} // namespace Shoalcore

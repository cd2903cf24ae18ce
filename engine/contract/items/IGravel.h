#pragma once

#include "engine/contract/items/AutoAquaGravelData.h"
#include "engine/contract/items/IAquariumItem.h"
#include "engine/contract/items/IScatteredHost.h"

namespace Shoalcore {

class IConnectorGravel;
struct MiscScatteredData;

// The floor of a tank.
class IGravel : public virtual IAquariumItem, public virtual IScatteredHost {
public:
    ~IGravel() override;

    virtual IConnectorGravel* gfxGravel() const = 0; // its twin in the game, or none
    virtual void SetGfxGravel(IConnectorGravel* twin) = 0;

    virtual platform::Collider* TerrainCollider() const = 0; // none until it has loaded
    virtual float GetHeightAtPosition(float x, float z) const = 0;
    virtual float GetHeightAtPositionFast(float x, float z) const = 0; // of the nearest point
    virtual void EmitDirtParticle(platform::Vector3 position, float size) = 0;

    virtual void SetGravelData(const GravelData* gravelDataA, const GravelData* gravelDataB) = 0;
    virtual void MakeRandom(const AutoAquaGravelData& recipe, int32_t seed) = 0; // a new terrain
    virtual void AddAutoScatteredSpheres(const MiscScatteredData& patch, MyRandom& random, bool mirrorX) = 0;
    virtual void AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random, platform::Vector3 center,
                                         float radius) = 0;

    // The brush that shapes it.
    virtual void SetEditMode(bool on) = 0;
    virtual void SetEditPosition(const platform::Ray& ray, bool show) = 0;
    virtual void SetEditBrush(float radius, float power) = 0;

    // After options have changed.
    virtual void RefreshComplexDisplay() = 0;
    virtual void RefreshFadingData() = 0;
};

} // namespace Shoalcore

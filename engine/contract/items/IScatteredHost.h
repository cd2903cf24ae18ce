#pragma once

#include "engine/contract/items/ScatteredSphere.h"
#include "platform/maths/Geometry.h"

#include <map>

namespace Shoalcore {

class MyRandom;
struct DecoScatteredData;
struct MossData;
struct ScatteredData;

// What carpets of moss, plants and corals grow on: decorations, gravel and the rock wall. Players and fillings leave
// spheres on it, one kind of carpet each; surfaces grow from them.
class IScatteredHost {
public:
    virtual ~IScatteredHost();

    virtual bool CanBeOvergrownByScattered() const = 0;
    virtual ScatteredPersistData scatteredSpheres() const = 0; // as they are saved
    virtual std::map<const ScatteredData*, int> placedRootsCounts() const = 0;

    // One dab of the brush along a ray. Lengths in cm.
    virtual void AddScatteredSpheres(const platform::Ray& ray, float radius, float density, const ScatteredData& kind,
                                     float size) = 0;
    virtual void RemoveScatteredSpheres(const platform::Ray& ray, platform::Vector3 hit, float radius,
                                        const ScatteredData& kind) = 0;
    virtual void RemoveAllScatteredSpheres() = 0;

    virtual void ComputeScatteredSurfaces() = 0;
    virtual void DestroyScatteredSurfaces() = 0;
    virtual void RefreshScatteredSurfaces() = 0; // after its spheres have changed
    // Of the kinds that bad water kills.
    virtual void RemoveStressedScatteredSurfaces(bool removePlants, bool removeCorals) = 0;

    // The brush: what it would reach, or that nothing grows here.
    virtual void SelectScatteredAndSetEditPosition(platform::Vector3 hit, float radius, float power) = 0;
    virtual void ShowUnavailableForScattered(platform::Vector3 hit, float radius) = 0;
    virtual void UnselectScattered() = 0;

    // Two kinds of moss over all of it, with their amounts; none leaves its own.
    virtual void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                           float powerB) = 0;
};

} // namespace Shoalcore

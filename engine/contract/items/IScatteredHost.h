#pragma once

#include "engine/contract/items/ScatteredSphere.h"
#include "platform/maths/Geometry.h"

#include <functional>
#include <map>

namespace Shoalcore {

class MyRandom;
struct DecoScatteredData;
struct MossData;
struct ScatteredData;

// A surface on which carpets grow. The player's brush and automatic furnishing mark places with spheres, each for one
// kind of carpet. The visible carpets are computed from these spheres.
class IScatteredHost {
public:
    virtual ~IScatteredHost();

    virtual bool CanBeOvergrownByScattered() const = 0;
    virtual ScatteredPersistData scatteredSpheres() const = 0; // in the form that is saved
    virtual std::map<const ScatteredData*, int> placedRootsCounts() const = 0;

    // AddScatteredSpheres and RemoveScatteredSpheres apply the brush once, along a ray. Lengths in cm; `size` is that
    // of a single plant in the carpet.
    virtual void AddScatteredSpheres(const platform::Ray& ray, float radius, float density, const ScatteredData& kind,
                                     float size) = 0;
    virtual void RemoveScatteredSpheres(const platform::Ray& ray, platform::Vector3 hit, float radius,
                                        const ScatteredData& kind) = 0;
    virtual void RemoveAllScatteredSpheres() = 0;

    virtual void ComputeScatteredSurfaces() = 0;
    // Does a part of ComputeScatteredSurfaces: stops soon after `isLate` returns true. Returns whether all is done; if
    // not, call it again in a later frame.
    virtual bool ComputeSomeSurfaces(const std::function<bool()>& isLate) = 0;
    virtual void DestroyScatteredSurfaces() = 0;
    virtual void RefreshScatteredSurfaces() = 0; // call it after the spheres have changed
    // Removes the carpets that can die of bad water: those of plants with `removePlants`, those of corals with
    // `removeCorals`.
    virtual void RemoveStressedScatteredSurfaces(bool removePlants, bool removeCorals) = 0;

    // SelectScatteredAndSetEditPosition shows the brush on the surface. ShowUnavailableForScattered shows that nothing
    // can grow there.
    virtual void SelectScatteredAndSetEditPosition(platform::Vector3 hit, float radius, float power) = 0;
    virtual void ShowUnavailableForScattered(platform::Vector3 hit, float radius) = 0;
    virtual void UnselectScattered() = 0;

    // Covers the item with up to two kinds of moss, which replace the item's own moss. Plants only show the stronger
    // one. `mossA` and `mossB` may be null. The powers are from 0 to 1.
    virtual void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                           float powerB) = 0;
};

} // namespace Shoalcore

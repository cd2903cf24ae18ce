#pragma once

#include <vector>

namespace platform {
struct Sphere;
}

namespace Shoalcore {

struct MossData;
struct ScatteredData;

// A carpet that has grown on a surface. It adds itself to its tank, and removes itself when it is destroyed.
class IScatteredSurface {
public:
    virtual ~IScatteredSurface();

    virtual const ScatteredData& scatteredData() const = 0;
    virtual int VertexCount() const = 0;
    // Adds to `places` a sphere for each plant, coral or stone of the carpet.
    virtual void AddPlaces(std::vector<platform::Sphere>& places) const = 0;
    virtual void HideGfx(bool hide) = 0;
    virtual void ApplyRelativeFlow(float relativeFlow) = 0;
    virtual void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                           float powerB) = 0;
};

} // namespace Shoalcore

#pragma once

#include <vector>

namespace platform {
struct Sphere;
}

namespace Shoalcore {

struct MossData;
struct ScatteredData;

// A carpet that has grown. It tells its tank of its begin and end.
class IScatteredSurface {
public:
    virtual ~IScatteredSurface();

    virtual const ScatteredData& scatteredData() const = 0;
    virtual int VertexCount() const = 0;
    virtual void AddPlaces(std::vector<platform::Sphere>& places) const = 0; // that its plants or corals fill
    virtual void HideGfx(bool hide) = 0;
    virtual void ApplyRelativeFlow(float relativeFlow) = 0;
    virtual void ApplyOverrideMossSettings(const MossData* mossA, float powerA, const MossData* mossB,
                                           float powerB) = 0;
};

} // namespace Shoalcore

#pragma once

#include "engine/contract/items/AlgaeSpheresCollisionChecker.h"
#include "platform/maths/Geometry.h"

#include <map>
#include <optional>
#include <span>
#include <vector>

namespace Shoalcore {

class Aquarium;
class IScatteredHost;
class IScatteredSurface;
struct ScatteredData;

// The brush of the player. Relative values lie within the ranges of the kind.
struct ScatteredBrush {
    const ScatteredData* kind = nullptr;
    float radius = 3; // cm
    float relativeSize = 0.5f, relativeDensity = 0.5f;
};

// The carpets of a tank: moss, lawns, corals on decorations, the gravel and the rock wall. Those grow them; here they
// are counted, painted and told to grow in an order in which each finds its room.
class TankCarpets {
public:
    explicit TankCarpets(Aquarium& tank) : tank_(tank) {}

    void Init(const ScatteredData* kind); // what the brush paints first
    ScatteredBrush& Brush() { return brush_; }
    AlgaeSpheresCollisionChecker& Checker() { return checker_; }

    std::span<IScatteredSurface* const> Surfaces() const { return surfaces_; }
    void Add(IScatteredSurface& surface); // gets the present current at once
    void Remove(IScatteredSurface& surface);
    int VertexCount() const;
    bool NotTooComplex() const;
    void ApplyRelativeFlow(float flow);
    void HideGfx(bool hide);

    std::vector<IScatteredHost*> Hosts() const; // decorations, gravel, rock wall
    void Compute();                             // grows them all anew, wherever none stands
    void Destroy();

    // At a place of the screen: what the finger meets first. Kinds that grow on sand alone take that below it, whatever
    // stands before it.
    IScatteredHost* HostAt(platform::Vector2 screenPosition, platform::Ray& ray, platform::Vector3& hit);
    void Place(platform::Vector2 screenPosition);
    void Erase(platform::Vector2 screenPosition);
    void RemoveAll();
    void Unselect();

private:
    void RootsChanged();

    Aquarium& tank_;
    ScatteredBrush brush_;
    AlgaeSpheresCollisionChecker checker_;
    std::vector<IScatteredSurface*> surfaces_;
    std::optional<float> flow_;
};

} // namespace Shoalcore

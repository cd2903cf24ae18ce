#pragma once

#include "engine/contract/items/AlgaeSpheresCollisionChecker.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Routine.h"

#include <chrono>
#include <map>
#include <optional>
#include <span>
#include <vector>

namespace Shoalcore {

class Aquarium;
class IScatteredHost;
class IScatteredSurface;
struct ScatteredData;

// The brush with which the player plants carpets. Relative values: 0 is the kind's minimum, 1 its maximum.
struct ScatteredBrush {
    const ScatteredData* kind = nullptr;
    float radius = 3; // cm
    float relativeSize = 0.5f, relativeDensity = 0.5f;
};

// Manages the carpets of a tank: moss, lawns and corals on decorations, on the gravel and on the rock wall.
class TankCarpets {
public:
    explicit TankCarpets(Aquarium& tank) : tank_(tank) {}

    void Init(const ScatteredData* kind); // `kind`: what the brush paints first, or null
    ScatteredBrush& Brush() { return brush_; }
    AlgaeSpheresCollisionChecker& Checker() { return checker_; }

    std::span<IScatteredSurface* const> Surfaces() const { return surfaces_; }
    void Add(IScatteredSurface& surface); // applies the current flow to it, too
    void Remove(IScatteredSurface& surface);
    int VertexCount() const;
    bool NotTooComplex() const;
    void ApplyRelativeFlow(float flow);
    void HideGfx(bool hide);

    std::vector<IScatteredHost*> Hosts() const; // everything that carpets can grow on: decorations, gravel, rock wall
    void Compute();                             // grows the carpets of each host, unless that has been done already
    // Like Compute, but over several frames if it takes long.
    platform::Routine ComputeInSteps() { return GrowInSteps(WorkPerFrame); }
    // Like Compute, but if that takes longer than a second, the rest of the carpets grows while the player watches.
    void ComputeMost();
    bool IsGrowing() const { return growing_.Running(); } // since ComputeMost
    void Destroy();

    // Returns the host under this point of the screen on which the brush's kind can grow, or null. Also changes what is
    // selected and where the brush is shown.
    IScatteredHost* HostAt(platform::Vector2 screenPosition, platform::Ray& ray, platform::Vector3& hit);
    void Place(platform::Vector2 screenPosition);
    void Erase(platform::Vector2 screenPosition);
    void RemoveAll();
    void Unselect();

private:
    static constexpr std::chrono::milliseconds WorkPerFrame{20}; // long, as mostly only the loading circle is visible

    platform::Routine GrowInSteps(std::chrono::milliseconds firstStep);
    void RootsChanged();

    Aquarium& tank_;
    ScatteredBrush brush_;
    AlgaeSpheresCollisionChecker checker_;
    std::vector<IScatteredSurface*> surfaces_;
    std::optional<float> flow_;
    bool hidden_ = false;
    platform::RoutineHandle growing_; // begun by ComputeMost
};

} // namespace Shoalcore

#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <span>
#include <vector>

namespace platform {
class Collider;
class Material;
class Mesh;
class ReflectionProbe;
class SceneObject;
} // namespace platform

namespace Shoalcore {

class Aquarium;
class IAquariumGlass;

// The stand of a tank
struct ExteriorMesh {
    platform::Ref<platform::Mesh> mesh; // null: no stand
    std::vector<platform::Ref<platform::Material>> materials;
};

// A place where a reflection probe takes a picture of its surroundings. Things near it reflect that picture.
struct ProbePlace {
    platform::Vector3 position, boxSize;
    float far = 1000; // cm
    int most = -1;    // largest number of things on each side of the picture; below 0: all
};

// Owns the invisible walls, the glass, the stand and the reflection probes of a tank.
class TankOutside {
public:
    explicit TankOutside(Aquarium& tank);
    ~TankOutside();

    // Invisible walls. Each kind of tank adds its own.
    platform::SceneObject& BorderObject(); // created at first use
    void AddBorderBoxCollider(platform::Vector3 center, platform::Vector3 size);
    void AddBorderCollider(platform::Collider& collider) { borders_.push_back(&collider); }
    // Adds six walls around a box.
    void AddBorderBoxes(const platform::Box& bounds);
    void ClearBorders();
    std::span<platform::Collider* const> BorderColliders() const { return borders_; }

    void Generate(bool withStand); // creates glass and stand, unless they exist
    void Refresh(bool withStand);  // creates the stand again
    void Show(bool show);
    bool IsShown() const;
    IAquariumGlass* Glass() const { return glass_.get(); }
    void SetStandColor(platform::Color color);
    void SetStandLight(platform::Vector3 direction);
    void SetNightMode(bool night);

    void CreateProbes();
    void SetProbesActive(bool active);
    void RefreshProbes();  // draws the pictures of the probes now
    void RehearseProbes(); // within a platform::Rehearsal: draws just one, and not into its own picture
    // For tanks with many probes: RefreshProbesAround lists the probes, the nearest to `viewer` first. Each call of
    // DrawNextProbes then does `share` of the drawing, but at least a small step.
    void RefreshProbesAround(platform::Vector3 viewer);
    void DrawNextProbes(float share);

    void Destroy();

private:
    void DestroyStand();
    std::vector<platform::Ref<platform::ReflectionProbe>> NeededProbes() const;

    Aquarium& tank_;
    platform::Ref<platform::SceneObject> border_, gfx_;
    std::vector<platform::Collider*> borders_;
    std::unique_ptr<IAquariumGlass> glass_;
    ExteriorMesh exterior_;
    bool generated_ = false;
    std::vector<platform::Ref<platform::ReflectionProbe>> probes_;
    std::vector<platform::Vector3> probeSizes_;
    std::vector<platform::Ref<platform::ReflectionProbe>> waitingProbes_; // to be drawn, the nearest last
    int stepsDrawn_ = 0;  // of the probe that is being drawn, which is the last in waitingProbes_
    int stepsWanted_ = 0; // by the last RefreshProbesAround, for all probes together
};

} // namespace Shoalcore

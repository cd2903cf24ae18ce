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

// What a tank stands in and on.
struct ExteriorMesh {
    platform::Ref<platform::Mesh> mesh; // none: nothing
    std::vector<platform::Ref<platform::Material>> materials;
};

// A place whose surroundings things nearby reflect.
struct ProbePlace {
    platform::Vector3 position, boxSize;
    float far = 1000;
    int most = -1; // things in each of its pictures; below 0: all
};

// Walls, glass, stand and reflections of a tank: all that belongs to it besides its contents. It owns them.
class TankOutside {
public:
    explicit TankOutside(Aquarium& tank);
    ~TankOutside();

    // Invisible walls, to be made by the kind of tank.
    platform::SceneObject& BorderObject(); // made at first use
    void AddBorderBoxCollider(platform::Vector3 center, platform::Vector3 size);
    void AddBorderCollider(platform::Collider& collider) { borders_.push_back(&collider); }
    // Six walls around a box, each at least a metre thick: below, above, left, right, front, back.
    void AddBorderBoxes(const platform::Box& bounds);
    void ClearBorders();
    std::span<platform::Collider* const> BorderColliders() const { return borders_; }

    void Generate(bool withStand); // glass and stand, once
    void Refresh(bool withStand);  // the stand anew
    void Show(bool show);
    bool IsShown() const;
    IAquariumGlass* Glass() const { return glass_.get(); }
    void SetStandColor(platform::Color color);
    void SetStandLight(platform::Vector3 direction);
    void SetNightMode(bool night);

    void CreateProbes();
    void SetProbesActive(bool active);
    void RefreshProbes();  // draws them now
    void RehearseProbes(); // one stands for all; their pictures stay
    // For tanks with many of them: the nearest first, in each frame that share of all their sides, at least one.
    void RefreshProbesAround(platform::Vector3 viewer);
    void DrawNextProbes(float share);

    void Destroy();

private:
    void DestroyStand();

    Aquarium& tank_;
    platform::Ref<platform::SceneObject> border_, gfx_;
    std::vector<platform::Collider*> borders_;
    std::unique_ptr<IAquariumGlass> glass_;
    ExteriorMesh exterior_;
    bool generated_ = false;
    std::vector<platform::Ref<platform::ReflectionProbe>> probes_;
    std::vector<platform::Vector3> probeSizes_;
    std::vector<platform::Ref<platform::ReflectionProbe>> waitingProbes_; // to be drawn, the nearest last
    int stepsDrawn_ = 0;                                                  // of the last one
};

} // namespace Shoalcore

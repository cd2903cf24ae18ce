#pragma once

#include "platform/scene/Ref.h"

namespace platform {
class Mesh;
class SceneObject;
} // namespace platform

namespace Shoalcore {

class AquariumManager;
class IAquarium;

// Specks of dust in the water of a tank: a single mesh, whose shader moves them.
class FloatingDust {
public:
    static constexpr int MostSpecks = 5000;

    explicit FloatingDust(AquariumManager& manager) : manager_(manager) {}
    ~FloatingDust();

    void Build(const IAquarium& tank);
    void Clear();
    bool Hidden() const;
    void SetHidden(bool hidden);

private:
    AquariumManager& manager_;
    platform::Ref<platform::SceneObject> object_;
    platform::Ref<platform::Mesh> mesh_;
};

} // namespace Shoalcore

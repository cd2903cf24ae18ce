#pragma once

#include "platform/scene/Ref.h"

namespace platform {
class Camera;
class Texture;
} // namespace platform

namespace Shoalcore {

struct MossData;

// The panes of a tank. Flat panes look different from each side, so they need to know the camera.
class IAquariumGlass {
public:
    virtual ~IAquariumGlass();

    virtual platform::Camera* camera() const = 0;
    virtual void SetCamera(platform::Camera* camera) = 0;
    virtual void Update() = 0; // call it in each frame, and before another camera takes a picture
    virtual void SetNightMode(bool night) = 0;
    virtual void SetOuterReflectionMap(platform::Ref<platform::Texture> map) = 0; // null: the default reflection
    // Shows up to two kinds of algae on the inner side. `mossB` may be null; without `mossA`, the glass is clean.
    virtual void SetAlgaeDefinition(const MossData* mossA, float powerA, const MossData* mossB, float powerB) = 0;
    virtual bool isActive() const = 0;
    virtual void SetActive(bool show) = 0;
};

} // namespace Shoalcore

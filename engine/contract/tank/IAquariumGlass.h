#pragma once

#include "platform/scene/Ref.h"

namespace platform {
class Camera;
class Texture;
} // namespace platform

namespace Shoalcore {

struct MossData;

// The panes of a tank. They look different from each side, so they follow a camera.
class IAquariumGlass {
public:
    virtual ~IAquariumGlass();

    virtual platform::Camera* camera() const = 0;
    virtual void SetCamera(platform::Camera* camera) = 0;
    virtual void Update() = 0; // in every frame, and before a picture from elsewhere
    virtual void SetNightMode(bool night) = 0;
    virtual void SetOuterReflectionMap(platform::Ref<platform::Texture> map) = 0; // none: the usual room
    // Two kinds of algae on the inner side, with their amounts. The second may be none.
    virtual void SetAlgaeDefinition(const MossData* mossA, float powerA, const MossData* mossB, float powerB) = 0;
    virtual bool isActive() const = 0;
    virtual void SetActive(bool show) = 0;
};

} // namespace Shoalcore

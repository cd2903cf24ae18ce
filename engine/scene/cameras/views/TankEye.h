#pragma once

#include "platform/scene/Component.h"

namespace platform {
class Camera;
}

namespace Shoalcore {

class AquariumManager;
class CameraPicture;
class IAquarium;

// The camera that all views of a tank share.
class TankEye {
public:
    enum class Shapes : uint8_t { None, Rect, Round }; // shape of the tank; None for habitats
    struct Fit {
        float vertical, horizontal; // tangents of half the fields of view
    };

    platform::Ref<platform::Camera> camera;
    Shapes shape = Shapes::None;
    float raised = 0; // how far the tank's picture is moved up, as a share of the view's height

    platform::Transform& Transform() const;
    CameraPicture* Picture() const; // null if the camera has no post-processing
    Fit View() const;
    void RefreshClippingPlanes() const;

    static AquariumManager& Manager();
    static IAquarium* Tank();
};

} // namespace Shoalcore

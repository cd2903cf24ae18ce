#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Ref.h"

namespace platform {
class Camera;
class Texture2D;
class Transform;
} // namespace platform

namespace kt7 {

// How the player looks at the scene, and its pictures.
class ISceneCamera {
public:
    virtual ~ISceneCamera();

    virtual platform::Camera* ShownCamera() const = 0; // the diver's in a habitat; or none
    // Switches all cameras: while windows cover everything, one only clears the screen.
    virtual void RefreshCameras(bool covered) = 0;
    virtual bool IsReadyToBeSeen() const = 0; // else uncovering it would keep the window for seconds

    // Before the tank.
    virtual void SetFlat(bool flat) = 0; // looks straight from the side
    virtual bool LooksFromTheSide() const = 0;
    virtual void Turn(float sideways, float up) = 0;
    virtual void Zoom(float distance) = 0; // ends following
    virtual void Pan(platform::Vector2 pixels) = 0;
    virtual void Follow(platform::Transform* target) = 0; // none: ends it

    // What the shown camera sees, as good as can be, without the UI. None without a tank.
    virtual platform::Ref<platform::Texture2D> TakePicture() = 0;
    virtual platform::Ref<platform::Texture2D> TakeSketch(platform::Vector2Int size) = 0; // of the tank from above
};

} // namespace kt7

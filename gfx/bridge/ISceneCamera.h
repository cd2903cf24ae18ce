#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Ref.h"

namespace platform {
class Camera;
class Texture2D;
class Transform;
} // namespace platform

namespace kt7 {

class ISceneCamera {
public:
    virtual ~ISceneCamera();

    virtual platform::Camera* ShownCamera() const = 0; // in a habitat the diver's; null if nothing is shown
    // Enables the camera of the shown tank or habitat. If there is nothing to see, for instance because windows hide
    // the whole screen (`covered`), enables a camera that clears the screen instead.
    virtual void RefreshCameras(bool covered) = 0;
    virtual bool IsReadyToBeSeen() const = 0; // false while the first frames would still take seconds

    // For the camera in front of a tank:
    virtual void SetFlat(bool flat) = 0; // true: looks straight from the side
    virtual bool LooksFromTheSide() const = 0;
    virtual void Turn(float sideways, float up) = 0;
    virtual void Zoom(float distance) = 0; // above 0: away from the tank; also ends Follow
    virtual void Pan(platform::Vector2 pixels) = 0;
    virtual void Follow(platform::Transform* target) = 0; // null: stops following

    // Takes a picture with ShownCamera(), in high quality and without the UI. Null if no tank or habitat is shown.
    virtual platform::Ref<platform::Texture2D> TakePicture() = 0;
    virtual platform::Ref<platform::Texture2D> TakeSketch(platform::Vector2Int size) = 0; // of the tank from the front
};

} // namespace kt7

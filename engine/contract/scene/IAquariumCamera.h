#pragma once

#include "engine/contract/scene/SceneEnums.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"

namespace platform {
class Camera;
class Texture2D;
class Transform;
} // namespace platform

namespace Shoalcore {

class IAquarium;

// Places the camera on a sphere around a point.
struct PositionData {
    float distance = 0;    // cm
    float angle = 0;       // around the y axis, in degrees; 180 shows the tank's front
    float upDownAngle = 0; // in degrees; positive: from above
    platform::Vector3 lookAtPoint;
};

class IAquariumCamera {
public:
    virtual ~IAquariumCamera();

    virtual platform::Camera* myCamera() const = 0;
    virtual platform::Transform& myTransform() const = 0;
    virtual const PositionData& positionData() const = 0;
    virtual void SetToPosition(const PositionData& position) = 0; // without a transition
    virtual void SetToAutoPosition(CameraPositions side, bool force) = 0;
    virtual platform::Transform* lookAtTransform() const = 0; // the object that the camera follows, or null
    virtual void SetLookAtTransform(platform::Transform* target) = 0;
    virtual bool NostalgicMode() const = 0; // whether the tank is seen straight from the side
    // Returns the part of the water behind the front pane that the initial view shows and no controls cover.
    virtual platform::Box WaterInSight() const = 0;
    // Draws the tank's thumbnail. The caller owns the texture.
    virtual platform::Ref<platform::Texture2D> RenderThumbnail(IAquarium& aquarium) = 0;
};

} // namespace Shoalcore

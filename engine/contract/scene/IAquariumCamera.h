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

// Where the tank's camera stands: on a sphere around a point.
struct PositionData {
    float distance = 0;    // cm
    float angle = 0;       // degrees; 180 looks from the front
    float upDownAngle = 0; // degrees; above 0 from above
    platform::Vector3 lookAtPoint;
};

// The camera before a tank.
class IAquariumCamera {
public:
    virtual ~IAquariumCamera();

    virtual platform::Camera* myCamera() const = 0;
    virtual platform::Transform& myTransform() const = 0;
    virtual const PositionData& positionData() const = 0;
    virtual void SetToPosition(const PositionData& position) = 0; // at once
    virtual void SetToAutoPosition(CameraPositions side, bool force) = 0;
    virtual platform::Transform* lookAtTransform() const = 0; // what it follows, or none
    virtual void SetLookAtTransform(platform::Transform* target) = 0;
    virtual bool NostalgicMode() const = 0;         // looks straight from the side
    virtual platform::Box WaterInSight() const = 0; // who comes to the tank sees it, free of controls
    virtual platform::Ref<platform::Texture2D> RenderThumbnail(IAquarium& aquarium) = 0; // the caller's
};

} // namespace Shoalcore

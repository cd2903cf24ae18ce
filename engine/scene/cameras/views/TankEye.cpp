/*
 * Gives the views of a tank common access to the camera, its visible range and the current tank,
 * which is looked up anew at each call and can be null.
 */
#include "engine/scene/cameras/views/TankEye.h"

#include "engine/contract/scene/Single.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/effects/CameraPicture.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/SceneObject.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

Transform& TankEye::Transform() const { return camera->Transform(); }
CameraPicture* TankEye::Picture() const { return camera->Owner().Get<CameraPicture>(); }

// Multiplied by a distance, these give half of the size visible there: with a tangent of 0.5 and
// an aspect ratio of 2, a distance of 100 shows 100 in height and 200 in width.
TankEye::Fit TankEye::View() const {
    const float vertical = std::tan(camera->FieldOfView() / 2 * ToRadians);
    return {vertical, vertical * camera->Aspect()};
}

void TankEye::RefreshClippingPlanes() const {
    camera->SetNear(1);
    camera->SetFar(2000);
}

AquariumManager& TankEye::Manager() { return *Single<AquariumManager>(); }
IAquarium* TankEye::Tank() { return Manager().currentAquarium(); }

} // namespace Shoalcore

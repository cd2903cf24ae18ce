/*
 * Finds the big fish behind a touching collider and damps it, on entering as well as on staying.
 */
#include "engine/tank/habitats/WatersurfaceDownForce.h"

#include "engine/contract/animals/IBigFish.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

void WatersurfaceDownForce::Damp(platform::Collider& other) {
    const platform::RigidBody* body = other.Body();
    if (!body) return;
    // The fish may sit on a parent of the body's object.
    if (IBigFish* fish = body->Owner().GetInParents<IBigFish>()) fish->DampBeforeWatersurface();
}

} // namespace Shoalcore

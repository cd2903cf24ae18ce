#include "engine/animals/crabs/CrabFollowCamera.h"

#include "engine/animals/crabs/Crab.h"
#include "platform/content/Fields.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

namespace CrabEngine {

using namespace platform;

void CrabFollowCamera::Describe(Fields<CrabFollowCamera>& f) {
    f("smoothSpeed", &CrabFollowCamera::smoothSpeed);
    f("locationOffset", &CrabFollowCamera::locationOffset);
}

Crab* CrabFollowCamera::crab() {
    if (!crab_) crab_ = World::Now().FindFirst<Crab>();
    return crab_;
}

void CrabFollowCamera::OnFrame() {
    const Crab* followed = crab();
    if (!followed) return;
    const Vector3 at = followed->Transform().Position();
    Transform().SetPosition(Lerp(Transform().Position(), at + locationOffset, smoothSpeed));
    Transform().LookAt(at);
}

} // namespace CrabEngine

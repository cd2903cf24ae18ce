#include "engine/scene/cameras/FishFollowCamera.h"

#include "platform/content/Fields.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

namespace {

platform::Transform* Named(std::string_view name) {
    SceneObject* const found = World::Now().FindByName(name);
    return found ? &found->Transform() : nullptr;
}

} // namespace

void FishFollowCamera::Describe(Fields<FishFollowCamera>& f) { f("cameraPosition", &FishFollowCamera::cameraPosition); }

void FishFollowCamera::OnStart() { followed_ = Named("Fish"); }

void FishFollowCamera::OnLateFrame() {
    if (!followed_) {
        followed_ = Named("TestFish");
        return;
    }
    Transform().SetPosition(cameraPosition);
    Transform().LookAt(followed_->Position());
}

} // namespace Shoalcore

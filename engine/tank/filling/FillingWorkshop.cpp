#include "engine/tank/filling/FillingWorkshop.h"

#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

FillingWorkshop::FillingWorkshop(int32_t seed)
    : Chance(Random(seed).Save()),
      scene_(&World::Now().CreateScene("phScene" + std::to_string(World::Now().Time().RealSeconds()), true)),
      home_(&World::Now().ActiveScene()) {}

void FillingWorkshop::BringHome() {
    if (scene_ && home_) {
        for (SceneObject* root : scene_->Roots()) home_->Take(*root);
        scene_->Unload();
    }
    scene_ = nullptr;
}

FillingWorkshop::Step::Step(FillingWorkshop& workshop) : workshop_(workshop), chance_(workshop.Chance) {
    workshop.scene_->MakeActive();
}

FillingWorkshop::Step::~Step() {
    workshop_.Chance = chance_.Reached();
    workshop_.home_->MakeActive();
}

} // namespace Shoalcore

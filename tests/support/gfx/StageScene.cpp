#include "support/gfx/StageScene.h"

#include "contracts/items/Food.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IAquariumManager.h"
#include "engine/contract/IConnectorAquarium.h"
#include "engine/contract/IConnectorHabitat.h"
#include "engine/contract/IMiniGame.h"
#include "engine/contract/ITankMaker.h"
#include "engine/contract/Single.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/StageManager.h"

namespace tests {

using namespace Shoalcore;

void StageScene::Finish(IConnectorBase* twin) {
    if (auto* const tank = dynamic_cast<IConnectorAquarium*>(twin)) tank->LoadingDidFinish();
    if (auto* const habitat = dynamic_cast<IConnectorHabitat*>(twin)) habitat->GenerationDidFinish();
    if (auto* const game = dynamic_cast<QVMinGame::IConnectorMiniGame*>(twin)) game->GenerationDidFinish();
}

void StageScene::EndCurrent() {
    IAquarium* const tank = std::exchange(current_, nullptr);
    IConnectorBase* const twin = std::exchange(shown_, nullptr);
    if (!tank) return;
    if (auto* const manager = Single<StageManager>()) manager->Current = nullptr;
    if (tank->gfxAquarium()) tank->gfxAquarium()->SaveBeforeDestructionOfAllGraphics();
    const bool wasLoading = !tank->FinishedLoading();
    platform::DestroyNow(&tank->sceneObject());
    if (wasLoading) Finish(twin);
}

void StageScene::Show(IConnectorBase* twin) {
    Told(__func__);
    EndCurrent();
    Finish(std::exchange(waiting_, twin));
}

void StageScene::Forget(const IConnectorBase& twin) {
    Told(__func__);
    if (waiting_ == &twin) waiting_ = nullptr;
}

void StageScene::Frame() {
    IConnectorBase* const twin = std::exchange(waiting_, nullptr);
    if (!twin) return;
    auto* const tank = dynamic_cast<IConnectorAquarium*>(twin);
    if (!tank || std::exchange(FailsToBuild, false)) return Finish(twin);
    shown_ = twin;
    current_ = &Single<ITankMaker>()->CreateTank(*tank);
    if (auto* const manager = Single<StageManager>()) manager->Current = current_;
    tank->RefreshMode();
}

kt7::PlaceFoodResults StageScene::Feed(platform::Vector2, FoodType) {
    Told(__func__);
    return UnderFinger ? kt7::PlaceFoodResults::SuccessDirectlyFed : kt7::PlaceFoodResults::SuccessPlacedInContainer;
}

} // namespace tests

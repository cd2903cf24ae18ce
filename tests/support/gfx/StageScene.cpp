#include "support/gfx/StageScene.h"

#include "contracts/creatures/Food.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/game/IConnectorHabitat.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/IMiniGame.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/ITankMaker.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/SceneStage.h"
#include "support/engine/StageManager.h"

#include <vector>

namespace tests {

using namespace Shoalcore;

// A mini game without content, which can only be paused.
class StageScene::Game final : public QVMinGame::IMiniGame {
public:
    explicit Game(QVMinGame::IConnectorMiniGame& twin) : twin_(twin) { twin_.SetConnected(this); }
    ~Game() override { twin_.SetConnected(nullptr); }

    void CreateGame(QVMinGame::IConnectorMiniGame*) override {}
    void PauseGame(bool pause) override { paused_ = pause; }
    void DestroyGame() override {}
    bool IsLoaded() const override { return true; }
    bool IsPaused() const override { return paused_; }
    float Difficulty() const override { return twin_.Difficulty(); }
    uint32_t Stage() const override { return twin_.Stage(); }
    bool ScaleDownMode() const override { return false; }
    void SetScaleDownMode(bool) override {}

private:
    QVMinGame::IConnectorMiniGame& twin_;
    bool paused_ = true;
};

StageScene::StageScene() = default;
StageScene::~StageScene() = default;

void StageScene::Finish(IConnectorBase* twin) {
    if (auto* const tank = dynamic_cast<IConnectorAquarium*>(twin)) tank->LoadingDidFinish();
    if (auto* const habitat = dynamic_cast<IConnectorHabitat*>(twin)) habitat->GenerationDidFinish();
    if (auto* const game = dynamic_cast<QVMinGame::IConnectorMiniGame*>(twin)) game->GenerationDidFinish();
}

void StageScene::EndCurrent() {
    game_ = nullptr;
    if (current_ && current_->gfxAquarium()) current_->gfxAquarium()->SaveBeforeDestructionOfAllGraphics();
    IAquarium* const tank = std::exchange(current_, nullptr);
    IConnectorBase* const twin = std::exchange(shown_, nullptr);
    if (!tank) return;
    if (auto* const manager = Single<StageManager>()) manager->Current = nullptr;
    const bool wasLoading = !tank->FinishedLoading();
    if (auto* const sea = dynamic_cast<IConnectorHabitat*>(twin)) {
        sea->SetConnected(nullptr);
        const std::vector<ICreature*> fish(tank->creatures().begin(), tank->creatures().end());
        for (ICreature* const one : fish) platform::DestroyNow(&one->sceneObject());
    }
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
    if (std::exchange(FailsToBuild, false)) return Finish(twin);
    shown_ = twin;
    if (auto* const tank = dynamic_cast<IConnectorAquarium*>(twin)) return Build(*tank);
    if (auto* const sea = dynamic_cast<IConnectorHabitat*>(twin)) return Build(*sea);
    if (auto* const game = dynamic_cast<QVMinGame::IConnectorMiniGame*>(twin)) game_ = std::make_unique<Game>(*game);
    Finish(twin);
}

void StageScene::Build(IConnectorAquarium& twin) {
    current_ = &Single<ITankMaker>()->CreateTank(twin);
    if (auto* const manager = Single<StageManager>()) manager->Current = current_;
    twin.RefreshMode();
}

void StageScene::Build(IConnectorHabitat& twin) {
    SeaBox& sea = SeaBox::Create();
    sea.Twin = &twin;
    sea.Mission = twin.GetHabitatMission();
    current_ = &sea;
    if (auto* const manager = Single<StageManager>()) manager->Current = current_;
    twin.SetConnected(&sea);
    sea.StartRoutine(twin.CreateCreatures());
    twin.GenerationDidFinish();
}

platform::Ref<platform::Texture2D> StageScene::TakePicture() {
    Told(__func__);
    return platform::New<platform::Texture2D>(16, 9);
}

kt7::PlaceFoodResults StageScene::Feed(platform::Vector2, FoodType) {
    Told(__func__);
    return UnderFinger ? kt7::PlaceFoodResults::SuccessDirectlyFed : kt7::PlaceFoodResults::SuccessPlacedInContainer;
}

} // namespace tests

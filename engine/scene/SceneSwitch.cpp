#include "engine/scene/SceneSwitch.h"

#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/game/IConnectorHabitat.h"
#include "engine/contract/scene/IAutoTarget.h"
#include "engine/contract/scene/IMiniGame.h"
#include "engine/contract/scene/IMiniGameManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/contract/tank/ITankMaker.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/PaintingRehearsal.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/Diver.h"
#include "engine/scene/cameras/Drone.h"
#include "engine/scene/editing/Picking.h"
#include "engine/scene/effects/CausticRenderCamera.h"
#include "engine/scene/effects/FloatingDust.h"
#include "engine/scene/effects/MirrorRenderer.h"
#include "engine/scene/effects/ShadowGenerator.h"
#include "engine/scene/room/RoomSlot.h"
#include "platform/base/Log.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Rehearsal.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <exception>

namespace Shoalcore {

using namespace platform;

void SceneSwitch::SetAquariumOrHabitat(IConnectorBase* connector) {
    Ask({.aquarium = dynamic_cast<IConnectorAquarium*>(connector),
         .habitat = dynamic_cast<IConnectorHabitat*>(connector),
         .miniGame = nullptr});
}

void SceneSwitch::SetMiniGame(QVMinGame::IConnectorMiniGame* connector) {
    Ask({.aquarium = nullptr, .habitat = nullptr, .miniGame = connector});
}

void SceneSwitch::Forget(const IConnectorBase* connector) {
    if (connector == static_cast<const IConnectorBase*>(waiting_.aquarium) ||
        connector == static_cast<const IConnectorBase*>(waiting_.habitat))
        waiting_ = {};
}

void SceneSwitch::Forget(const QVMinGame::IConnectorMiniGame* connector) {
    if (connector == waiting_.miniGame) waiting_ = {};
}

void SceneSwitch::Ask(Request request) {
    DestroyShownTank();
    manager_.Sound().Refresh();
    DestroyMiniGame();
    const Request former = std::exchange(waiting_, request);
    if (former) Finish(former);
    if (waiting_ && !routine_.Running()) routine_ = manager_.StartRoutine(BuildNextFrame());
}

void SceneSwitch::Finish(const Request& request) {
    if (request.aquarium) request.aquarium->LoadingDidFinish();
    if (request.habitat) request.habitat->GenerationDidFinish();
    if (request.miniGame) request.miniGame->GenerationDidFinish();
}

Routine SceneSwitch::BuildNextFrame() {
    co_await NextFrame();
    while (Rehearsal::IsNeeded() && !paintingIsRehearsed_) {
        paintingIsRehearsed_ = RehearseFishPainting();
        co_await NextFrame();
    }
    const Request request = std::exchange(waiting_, {});
    if (!request) co_return;
    try {
        Build(request);
    } catch (const std::exception& error) {
        Log(LogLevel::Error, std::string("The scene can't be built: ") + error.what());
        DestroyMiniGame(); // if only a part of it was built, it would never finish loading
        if (!DestroyShownTank()) Finish(request);
    }
}

void SceneSwitch::Build(const Request& request) {
    ConnectorManagerBase* host = manager_.connectorManager();
    shown_ = request;
    ShcManager& shc = *Single<ShcManager>();
    shc.CAUSTIC_OCEAN_OVERRIDE.SetOn(request.habitat != nullptr);
    shc.USE_UNDERWATER_LIGHTING.SetOn(request.habitat != nullptr);
    shc.ROUND_AQUARIUM.SetOn(false);
    shc.NIGHT.SetOn(false); // at night, ShowTank switches it on again
    LongOperation operation;
    if (IConnectorAquarium* tank = request.aquarium) {
        operation.pre = kt7::Fn(&manager_, [this, tank] { ShowTank(*tank); });
        operation.finish = kt7::Fn(&manager_, [this, tank] { TankIsShown(*tank); });
    } else if (IConnectorHabitat* habitat = request.habitat) {
        operation.pre = kt7::Fn(&manager_, [this, habitat] { ShowHabitat(*habitat); });
    } else {
        QVMinGame::IConnectorMiniGame* game = request.miniGame;
        operation.pre = kt7::Fn(&manager_, [this, game] {
            manager_.OrbitCamera().myCamera()->SetEnabled(false);
            Single<QVMinGame::IMiniGameManager>()->SetCurrentGame(game);
        });
        operation.finish = kt7::Fn([game] { game->GenerationDidFinish(); });
        operation.finishCheck = kt7::Fn([] { return Single<QVMinGame::IMiniGameManager>()->IsLoaded(); });
    }
    if (!request.miniGame) {
        operation.finishCheck = kt7::Fn(
            &manager_, [this] { return manager_.currentAquarium() && manager_.currentAquarium()->FinishedLoading(); });
        operation.progress = kt7::Fn(&manager_, [this]() -> std::optional<float> {
            if (!manager_.currentAquarium()) return {};
            return manager_.currentAquarium()->LoadProgress();
        });
    }
    host->StartLongOperation(operation);
}

void SceneSwitch::ShowTank(IConnectorAquarium& connector) {
    ConnectorManagerBase& host = *manager_.connectorManager();
    const bool round = connector.IsRound();
    Single<ShcManager>()->ROUND_AQUARIUM.SetOn(round);
    IAquarium& tank = Single<ITankMaker>()->CreateTank(connector);
    manager_.SetCurrentAquarium(&tank);
    manager_.SetBorderInShader(&tank);
    manager_.Caustics().InitForAquarium(tank);
    manager_.Dust().Build(tank);
    manager_.RefreshCameraAfterModeChange();
    AquariumCamera& camera = manager_.OrbitCamera();
    camera.InitNostalgicMode();
    using enum AquariumCamera::CameraMode;
    const bool flat = host.Is2DCameraActive();
    camera.SetCameraMode(round ? (flat ? Aquarium2DRound : Aquarium3DRound) : (flat ? Aquarium2D : Aquarium3D));
    manager_.SetNightMode(host.IsNightModeActive());
    camera.RefreshMaxCameraDistance(tank);
    manager_.Shadows().UpdateShadowData(tank);
    if (IAutoTarget* target = manager_.autoTarget()) target->SetAquarium(&tank);
    manager_.SetFogColor(Clear);
    manager_.Room().Set(connector.GetRoomData());
    manager_.RefreshSound();
    manager_.Options().ApplyAll();
}

void SceneSwitch::TankIsShown(IConnectorAquarium& connector) {
    IAquarium* tank = manager_.currentAquarium();
    if (!tank) return;
    if (manager_.NightMode()) manager_.SetNightMode(true);
    manager_.SetMirrorDirty(false);
    manager_.OrbitCamera().SetToAutoPosition(CameraPositions::Front, true);
    connector.RefreshMode();
    manager_.OrbitCamera().myCamera()->SetEnabled(true);
}

void SceneSwitch::ShowHabitat(IConnectorHabitat& connector) {
    IAquarium& habitat = Single<ITankMaker>()->CreateHabitat(connector);
    manager_.SetCurrentAquarium(&habitat);
    manager_.SetBorderInShader(&habitat);
    manager_.Caustics().InitForAquarium(habitat);
    manager_.Shadows().UpdateShadowData(habitat);
    manager_.SetFogColor(Clear);
    manager_.Room().Set({});
    manager_.RefreshSound();
    manager_.Options().ApplyAll();
    // Switches off the orbit camera, since a habitat is only seen through the diver's camera. The orbit camera would
    // draw the whole habitat during loading.
    manager_.OrbitCamera().SetCameraMode(AquariumCamera::CameraMode::Off);
}

bool SceneSwitch::DestroyShownTank() {
    IAquarium* tank = manager_.currentAquarium();
    if (!tank) return false;
    if (IAutoTarget* target = manager_.autoTarget()) target->SetAquarium(nullptr);
    manager_.OrbitCamera().SetLookAtTransform(nullptr);
    manager_.Picker().ShowHandle(HandleType::None, nullptr);
    // Deactivating the diver sets the orbit camera's mode. That must happen before the next tank sets it.
    if (manager_.TheDiver().IsActivated()) manager_.TheDiver().ActivateDiver(false);
    if (manager_.TheDrone().IsActivated()) manager_.TheDrone().ActivateDrone(false);
    manager_.TheDrone().SetPositionSet(false);
    if (IHabitat* habitat = dynamic_cast<IHabitat*>(tank)) {
        if (habitat->gfxHabitat()) habitat->gfxHabitat()->SaveBeforeDestructionOfAllGraphics();
    } else if (tank->gfxAquarium()) {
        tank->gfxAquarium()->SaveBeforeDestructionOfAllGraphics();
    }
    const bool wasLoading = !tank->FinishedLoading();
    const Request ended = std::exchange(shown_, {});
    manager_.SetCurrentAquarium(nullptr);
    if (dynamic_cast<IHabitat*>(tank)) manager_.SetPauseSimulation(false); // of what remains: the food, for example
    DestroyNow(&tank->sceneObject());
    manager_.Dust().Clear();
    manager_.Mirrors().RemoveAll();
    manager_.DeactivateAllFood();
    manager_.SetRoomDisplayed(false);
    CollectGarbage();
    if (wasLoading) Finish(ended);
    return wasLoading;
}

void SceneSwitch::DestroyMiniGame() {
    QVMinGame::IMiniGameManager* const games = World::Now().Single<QVMinGame::IMiniGameManager>();
    if (!games) return;
    const bool hasPlayed = games->currentGame();
    games->DestroyMiniGame();
    if (hasPlayed) CollectGarbage();
}

} // namespace Shoalcore

#pragma once

#include "core/callbacks/Action.h"
#include "platform/scene/Routine.h"

namespace QVMinGame {
class IConnectorMiniGame;
}

namespace Shoalcore {

class AquariumManager;
class IConnectorAquarium;
class IConnectorBase;
class IConnectorHabitat;

// Shows one scene at a time: a tank, a habitat, a mini game, or nothing. A request destroys the current scene at once;
// the new one is built in one of the next frames.
class SceneSwitch {
public:
    explicit SceneSwitch(AquariumManager& manager) : manager_(manager) {}

    void SetAquariumOrHabitat(IConnectorBase* connector); // null: shows nothing
    void SetMiniGame(QVMinGame::IConnectorMiniGame* connector);
    // Drops the connector's request if it is still waiting. Must be called when the connector is destroyed.
    void Forget(const IConnectorBase* connector);
    void Forget(const QVMinGame::IConnectorMiniGame* connector);

private:
    struct Request {
        IConnectorAquarium* aquarium = nullptr;
        IConnectorHabitat* habitat = nullptr;
        QVMinGame::IConnectorMiniGame* miniGame = nullptr;

        explicit operator bool() const { return aquarium || habitat || miniGame; }
    };

    void Ask(Request request);
    static void Finish(const Request& request); // reports that loading has ended, though nothing is shown
    platform::Routine BuildNextFrame();
    void Build(const Request& request);
    void ShowTank(IConnectorAquarium& connector);
    void TankIsShown(IConnectorAquarium& connector);
    void ShowHabitat(IConnectorHabitat& connector);
    // Destroys the shown tank or habitat. Returns whether it was still loading.
    bool DestroyShownTank();
    void DestroyMiniGame();

    AquariumManager& manager_;
    Request waiting_;
    Request shown_;
    platform::RoutineHandle routine_;
    bool paintingIsRehearsed_ = false;
};

} // namespace Shoalcore

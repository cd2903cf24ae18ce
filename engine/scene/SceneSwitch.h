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

// One scene is shown at a time: a tank, a habitat, a mini game, or nothing. A request ends the present one at once; the
// new one is built in the next frame. Of several requests the last one wins, and each gets exactly one finishing call
// of its twin, also when it was replaced or failed.
class SceneSwitch {
public:
    explicit SceneSwitch(AquariumManager& manager) : manager_(manager) {}

    void SetAquariumOrHabitat(IConnectorBase* connector); // none: nothing is shown
    void SetMiniGame(QVMinGame::IConnectorMiniGame* connector);
    // A twin that ends while its request waits.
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
    static void Finish(const Request& request); // without a scene
    platform::Routine BuildNextFrame();
    void Build(const Request& request);
    void ShowTank(IConnectorAquarium& connector);
    void TankIsShown(IConnectorAquarium& connector);
    void ShowHabitat(IConnectorHabitat& connector);
    bool DestroyCurrentMainConcept(); // true: it was still loading, and its twin was told that this is over
    void DestroyMiniGame();

    AquariumManager& manager_;
    Request waiting_;
    Request shown_;
    platform::RoutineHandle routine_;
    bool knowsPaintings_ = false; // the device
};

} // namespace Shoalcore

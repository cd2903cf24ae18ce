/*
 * Makes a container the one the player works on, requests feeding mode if its fish are hungry,
 * closes the window with all below it and then gives the ad manager a chance to show an advert.
 */
#include "ui/windows/containers/EnterPlace.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/services/IAdManager.h"
#include "core/base/Shared.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/GameBase.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/windows/ModalWindowUIBase.h"

namespace kt7 {

void EnterPlace(const IUIContext& ui, ModalWindowUIBase& window, ContainerBase& place, bool feeds) {
    // Ignores a press that comes while the window is still opening or already closing.
    if (!window.IsFullyShown()) return;
    GameBase& game = place.Game();
    const auto held = Hold(&place);
    if (game.ContainerWorkingOn().Get() != held) place.WorkOnContainer();
    // Null for other kinds of containers, which rules out feeding. The Contains test also rules
    // out a tank that is not in the game's list.
    auto* const aquarium = dynamic_cast<Aquarium*>(&place);
    if (feeds && aquarium && game.Aquariums().Items().Contains(aquarium) &&
        EditAquariumEncapsulation(Hold(aquarium)).GetNewCreaturesConsideredAsHungryObservable()->Get())
        ui.SessionManager()->UIData().UIMode().Request(GameUIModes::AquariumFeed);
    window.CloseWithAllBelow();
    if (IAdManager* const adverts = ui.AdManager())
        static_cast<void>(adverts->PotentiallyShowInterstitialAd(IAdManagerInterstitialAdTypes::ViewContainer));
}

} // namespace kt7

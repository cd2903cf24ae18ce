/*
 * Shows the windows for visiting neighbours and publishing tanks, without a network. The local
 * Begin puts a silent server into a fresh career and, if asked, marks the tank as published; the
 * scene then opens its window on the result. NoBackend goes past it to show what a player sees
 * without that server.
 */
#include "contracts/services/ICloudStoreManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/managers/ManagerBase.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GameContextImpl.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/manager/UIManager.h"

namespace scenes {

using namespace kt7;

namespace {

// Starts a career with a server that never answers. If `isOnline` is set, the player has published his tank.
ShownWindows Begin(bool isOnline, SupportedLanguages language = SupportedLanguages::English) {
    const ShownWindows shown = ShownWindows::Begin(language);
    // Must be registered before a window opens and asks for the server. It stays in the career, so
    // scenes that come through here can't share theirs.
    shown.Game().GameContext().InjectionManager().Register<ICloudStoreManager>(
        std::make_shared<ManagerBase<ICloudStoreManager>>());
    // A server that never answers can't confirm a publication, so the tank is handed a successful
    // result directly, with the code that the windows show.
    if (isOnline)
        shown.Tank().OnPublished({ICloudStoreManagerPublishAquariumResults::Success,
                                  DateTimeReplacement::UTCNowCachedCanBeCheated(), "0000000001", 5'012'345});
    return shown;
}

// The returned object is dropped at once, which is fine: it only refers to the career, and that
// lives on in the world with its window.
void Neighbors() { Begin(true).UI().ShowSocial(); }
void NeighborsInGerman() { Begin(true, SupportedLanguages::German).UI().ShowSocial(); }
// Calls ShownWindows::Begin itself, so no server is registered and the game stays unchanged. It is
// the one scene here with a shared start.
void NoBackend() { ShownWindows::Begin().UI().ShowSocial(); }
void PublishTanks() {
    const ShownWindows shown = Begin(true);
    shown.UI().ShowPublishAquariums(&shown.Tank());
}
void Publication() {
    const ShownWindows shown = Begin(true);
    shown.UI().ShowPublishedAquariumDetails(std::make_shared<EditAquariumEncapsulation>(Hold(&shown.Tank())));
}
void PublicationOffline() {
    // The silent server is there, but the tank was never published.
    const ShownWindows shown = Begin(false, SupportedLanguages::German);
    shown.UI().ShowPublishedAquariumDetails(std::make_shared<EditAquariumEncapsulation>(Hold(&shown.Tank())));
}

} // namespace

std::span<const TestScene> SocialScenes() {
    static constexpr TestScene scenes[] = {
        {"Neighbors", "the field for a code first, then a visit by chance; the own tank beside it", Neighbors, 30, 1200,
         540, false},
        {"NeighborsInGerman", "the same on a tablet, in longer words", NeighborsInGerman, 30, 1280, 960, false},
        {"NoBackend", "a stranger sees that nothing is broken", NoBackend, 30, 1200, 540, false, &CareerAtLevel<1>},
        {"PublishTanks", "who is online is lit and bears its code", PublishTanks, 30, 1200, 540, false},
        {"Publication", "the code is found at once", Publication, 30, 1200, 540, false},
        {"PublicationOffline", "only one button can be used", PublicationOffline, 30, 1280, 960, false},
    };
    return scenes;
}

} // namespace scenes

/*
 * Opens the game's windows one at a time over the same small tank, so that each can be looked at
 * alone. Open starts the career, stocks the tank, hands UI manager and tank to the given function,
 * and then lets the game run on. The Build functions differ only in the window they ask for, and
 * the table at the end ties each to a name and to what should be seen.
 */
#include "contracts/managers/IUIManager.h"
#include "contracts/managers/ModalWindowTypes.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/PlayedCareer.h"
#include "support/game/OwnedTank.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/startup/SetupComponent.h"

namespace scenes {

using namespace kt7;

namespace {

// A window as the game opens it, over a tank with two fish.
template <class F>
void Open(F&& open) {
    PlayedCareer& career = PlayedCareer::Begin("test/tank");
    AquariumCreationData data = tests::NewTankData(career.Game());
    data.GivenName = "Living room";
    // The record is made once and copied, so both fish start from equal data.
    data.Creatures.assign(2, tests::CreatureData(career.Game(), "cpd1"));
    open(*career.UIContext().UIManager(), tests::OwnTank(career.Game(), data));
    // Comes after the window was asked for, so the time played here passes with the window already
    // requested.
    career.Play(1);
}

void BuildMenu() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowMainMenuByClosingOtherWindows(); });
}
void BuildAquariums() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew(); });
}
void BuildCreature() {
    Open([](IUIManager& ui, Aquarium& tank) {
        std::vector<std::shared_ptr<EditCreatureEncapsulation>> all;
        for (const auto& fish : tank.Creatures().TheItems())
            all.push_back(std::make_shared<EditCreatureEncapsulation>(fish));
        // The first fish is the one shown, and it is the same shared object as in the list. Taking
        // all[0] needs at least one fish in the tank; Open puts in two.
        ui.ShowCreatureInfo(&tank, all[0], all, ModalWindowCreatureInfoUseCases::Standard);
    });
}
void BuildShop() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowShopByClosingAllAboveOrCreatingNew(nullptr); });
}
void BuildSettings() {
    Open([](IUIManager& ui, Aquarium&) { ui.ShowSettings({}); });
}

// Lives as long as the program, so the span returned below stays valid.
constexpr TestScene Scenes[] = {
    {"WindowMenu", "tiles in two rows, the next ones to be guessed at the edge", BuildMenu, 6, 960, 540, false},
    {"WindowOfAquariums", "tabs, toggles, a card for each tank and one to add more", BuildAquariums, 6, 960, 540,
     false},
    {"WindowOfACreature", "picture, name, facts and all that can be done with it", BuildCreature, 6, 960, 540, false},
    {"WindowShop", "packs with their prices", BuildShop, 6, 960, 540, false},
    {"WindowSettings", "toggles and lists in two columns; no control touches another", BuildSettings, 6, 960, 540,
     false},
};

} // namespace

std::span<const TestScene> WindowScenes() { return Scenes; }

} // namespace scenes

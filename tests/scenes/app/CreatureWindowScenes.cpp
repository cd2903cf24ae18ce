/*
 * Opens the window about a creature, in its standard and its reduced form, and the window that
 * follows a catch. The builders start from a shown career with a tank, take their fish from that
 * tank, and pass them to the UI manager as the game would. Language and use case are what tells
 * the first three scenes apart.
 */
#include "contracts/creatures/CatchCreature.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/windows/WindowUseCases.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/habitats/Habitats.h"
#include "game/creatures/Creature.h"
#include "game/modes/GameReal.h"
#include "scenes/Scenes.h"
#include "scenes/app/ShownWindows.h"
#include "support/game/OwnedTank.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/Windows.h"
#include "ui/windows/creatures/CreatureRecords.h"

namespace scenes {

using namespace kt7;

namespace {

// Wraps the creatures of the tank in their order and opens the window with the first. The selected
// wrapper is the same object as the first entry of the list, so the window can find its
// neighbours. The tank must hold at least one creature.
void ShowFish(const ShownWindows& shown, ModalWindowCreatureInfoUseCases useCase) {
    std::vector<std::shared_ptr<EditCreatureEncapsulation>> all;
    for (const auto& creature : shown.Tank().Creatures().TheItems())
        all.push_back(std::make_shared<EditCreatureEncapsulation>(creature));
    shown.UI().ShowCreatureInfo(&shown.Tank(), all[0], all, useCase);
}
void OneFish() { ShowFish(ShownWindows::Begin(), ModalWindowCreatureInfoUseCases::Standard); }
void OneFishInGerman() {
    ShowFish(ShownWindows::Begin(SupportedLanguages::German), ModalWindowCreatureInfoUseCases::Standard);
}
void FishToRead() { ShowFish(ShownWindows::Begin(), ModalWindowCreatureInfoUseCases::BasicOnly); }

void Catch() {
    const ShownWindows shown = ShownWindows::Begin();
    // The cast gives a null pointer if the first item is not a Habitat.
    const auto habitat = std::dynamic_pointer_cast<Habitat>(shown.Game().Habitats().TheItems()[0]);
    // The tank's first fish stands in for the caught one, so nothing has to be caught in the
    // habitat.
    shown.UI().WindowMakers().Show(CaughtWindow{ModalWindowTypes::CatchCreatureCaughtNoMissionJustDiscovered,
                                                Hold(static_cast<GameBase*>(&shown.Game())),
                                                {shown.Tank().Creatures().TheItems()[0], habitat}});
}

} // namespace

std::span<const TestScene> CreatureWindowScenes() {
    static constexpr TestScene scenes[] = {
        {"OneFish", "the fish, large; how it is; what can be done, selling apart; arrows to the others", OneFish, 40,
         1200, 540, false, &CareerAtLevel<1>},
        {"OneFishInGerman", "the same on a tablet, in longer words", OneFishInGerman, 40, 1280, 960, false,
         &CareerAtLevel<1>},
        {"FishToRead", "nothing can be done with it here", FishToRead, 40, 1200, 540, false, &CareerAtLevel<1>},
        {"Catch", "the catch with its reward; green sends it to the storage", Catch, 40, 1200, 540, false,
         &CareerAtLevel<1>},
    };
    return scenes;
}

} // namespace scenes

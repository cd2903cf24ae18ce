/*
 * Makes creation data for tanks and creatures from the defaults of the game's own prototypes, and
 * turns tank data into tanks of the game. The data functions return values that a test can edit
 * freely; the game's list of tanks changes only when the data is passed to OwnTank.
 */
#pragma once

#include "contracts/containers/AquariumTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"

#include <memory>
#include <string>

namespace tests {

using AquariumTypes = kt7::ILogicAquariumPrototypeAquariumTypes;

inline kt7::AquariumCreationData NewTankData(kt7::GameBase& game, AquariumTypes type = AquariumTypes::Rect) {
    return game.Aquariums().GetTheOnePrototype(type)->GetDefaultCreationParameters(kt7::Identifier::None).CreationData;
}

// Returns data of a new tank with one background, which can show a picture of the player's.
inline kt7::AquariumCreationData NewTankDataWithPicture(kt7::GameBase& game) {
    kt7::AquariumCreationData data = NewTankData(game);
    // This leaves exactly one background, however many the defaults have.
    data.Backgrounds.resize(1);
    // If several kinds show an external texture, the last one wins. If there is none, the
    // prototype stays as it was.
    for (kt7::IGfxBackgroundPrototype* const kind : game.GfxPrototype().GetAvailableBackgroundPrototypes())
        if (kind->Type() == kt7::ILogicBackgroundPrototypeTypes::ExternalTexture)
            data.Backgrounds[0].Prototype = kind->Identifier();
    return data;
}

// Adds a tank to the player's tanks without charging for it.
inline kt7::Aquarium& OwnTank(kt7::GameBase& game, const kt7::AquariumCreationData& data) {
    const auto tank = kt7::AquariumCreationParameters(data).Create(game);
    game.Aquariums().Items().Restore(tank);
    // The local pointer ends here, so the returned reference relies on the game's list to keep the
    // tank alive.
    return *tank;
}
inline kt7::Aquarium& OwnTank(kt7::GameBase& game) { return OwnTank(game, NewTankData(game)); }

inline kt7::CreatureCreationData CreatureData(kt7::GameBase& game, const std::string& kind,
                                              kt7::MaturityStates maturityState = kt7::MaturityStates::Adult) {
    // The prototype found is used at once, so the kind has to be an identifier the game knows,
    // such as cpd1.
    return game.Creatures()
        .GetTheOnePrototype(kt7::Identifier(kind))
        ->GetDefaultCreationParameters(maturityState)
        .CreationData;
}

} // namespace tests

/*
 * Builds a game with something in each kind of container and lets it run for a while.
 * StartFullCareer first changes the stage's running game through its own calls, then edits a copy
 * of its creation data and creates a second game from that copy, which takes over from the first.
 * PlayFullCareer continues from there with play, three hours away (3 * 3600 seconds) and play
 * again.
 */
#include "support/game/FullCareer.h"

#include "contracts/containers/NurseryTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "core/persistence/files/File.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/modes/GameRealRecord.h"
#include "game/modes/GameRealSettings.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

namespace tests {

using namespace kt7;

void StartFullCareer(CareerStage& stage) {
    GameReal& game = stage.Game();
    // The payouts come before the skills are bought, as each purchase below is expected to
    // succeed.
    game.Payout({Currencies::LevelInternalOnly, 30}, true, true);
    game.Payout({Currencies::Coin, 50'000}, true, true);
    game.Payout({Currencies::SkillPoint, 40}, true, true);
    game.AddBubbles(777);
    // A refused purchase fails the test but doesn't end the loop, so the rest of the career is
    // still built.
    for (const auto skill : {ILogicSkillTypes::InvestorBreedDiscount, ILogicSkillTypes::FeatureRecolorCreatures,
                             ILogicSkillTypes::FeatureLights, ILogicSkillTypes::FeatureScattered})
        EXPECT_TRUE(game.BuyNextSkillLevel(skill).Success());
    game.Settings().SetMiniGamesStickyController(true);
    game.SetAutomateFeedingAndReturnIfSet(true);

    // This is a copy, so changes made to the game through its own calls have to come before this
    // line to be part of it.
    GameRealCreationData d = game.PersistReally()->CreationData;
    d.GravelsToBeMixedIn.Bought = {"gpd1", "gpd2"};
    d.BreedLibrary = {"cpd1cpd31"};
    AquariumCreationData tank = NewTankDataWithPicture(game);
    tank.GivenName = "Öhringer Straße";
    for (const MaturityStates maturity : {MaturityStates::Juvenile, MaturityStates::Adult, MaturityStates::Adult})
        tank.Creatures.push_back(CreatureData(game, "cpd1", maturity));
    // The three creatures play different parts: 0 is the juvenile that habitats get, 1 the
    // recolored adult that storages get, and 2 a locked adult that is only in the tank.
    tank.Creatures[1].RecolorSpecifications.Specification1 = {{250, 0, 0, 255}, {0, 0, 250, 255}, 0.5f};
    tank.Creatures[2].LockState = LockStates::Locked;
    tank.Decorations.resize(2);
    tank.Decorations[0].Prototype = Identifier("dpd1");
    tank.Decorations[1].Prototype = Identifier("dpd10");
    tank.Decorations[1].VirtualSizeBetween0And1 = 0.75f;
    // The tank is copied into the list, so edits to it have to be finished here.
    d.Aquariums = {tank, NewTankData(game, AquariumTypes::Round)};
    d.Nurseries = {game.Nurseries()
                       .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                       ->GetDefaultCreationParameters()
                       .CreationData};
    d.Nurseries[0].Creatures = {CreatureData(game, "cpd1", MaturityStates::Egg)};
    // This fills the storages that the data already has and adds none. They get copies, and the
    // tank keeps its own creatures and decorations.
    for (StorageCreationData& storage : d.Storages) {
        storage.Creatures = {tank.Creatures[1]};
        storage.Decorations = tank.Decorations;
    }
    for (HabitatCreationData& habitat : d.Habitats) habitat.Creatures = {tank.Creatures[0]};
    d.SetIndexesWorkingOn(1, -1, -1);
    GameRealCreationParameters(d).Create(stage.Context(), File::None)->TakeOverAsMainGame(game, true, false);
}

void PlayFullCareer(CareerStage& stage) {
    StartFullCareer(stage);
    stage.Play(60, 10);
    stage.Away(3 * 3600);
    stage.Play(60, 10);
}

} // namespace tests

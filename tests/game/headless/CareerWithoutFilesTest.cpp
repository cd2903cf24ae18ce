/*
 * Plays missions to their rewards in a headless career and checks that the outcome survives a
 * restart. WinFour drives four kinds through their mission objects, ClaimAndLeave takes each
 * reward, and ExpectSameAfterRestart compares mission states and diamonds from before and after.
 * The tests differ in their surroundings: an empty content folder, the default content, or a
 * second game in the same context that must stay untouched.
 */
#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/GfxInteractions.h"
#include "core/async/IDelayedValue.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/habitats/Habitat.h"
#include "game/core/GameHost.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameRealRecord.h"
#include "support/game/OwnedTank.h"
#include "support/platform/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <string>

// A whole career can be played without graphics: with the authored containers, and also without any content files.
namespace kt7 {
namespace {

class CareerWithoutFilesTest : public testing::Test {
protected:
    // Returns the first main mission whose dynamic type is T or derives from it, so a test can ask
    // for a kind without knowing its identifier. A reference can't be empty, so a miss has to
    // throw.
    template <class T>
    static T& Mission(tests::CareerStage& stage) {
        for (MainMissionBase* const mission : stage.Game().Missions()->MainMissions())
            if (auto* const found = dynamic_cast<T*>(mission)) return *found;
        throw std::logic_error("there is no such mission");
    }

    // Expects a mission that is already won. The second claim must fail, so that one win pays
    // once, and after Stop the mission must not be playable again right away.
    static void ClaimAndLeave(MainMissionBase& mission) {
        EXPECT_TRUE(mission.ClaimReward());
        EXPECT_FALSE(mission.ClaimReward());
        mission.Stop();
        EXPECT_FALSE(MainMissionExtensions::CanBePlayedNow(mission.DerivedAbstractedState().Get()));
    }
    // Wins the four kinds of missions that need no authored aquarium.
    static void WinFour(tests::CareerStage& stage) {
        auto& caught = Mission<MainMissionTimeBasedHabitatCatch>(stage);
        caught.Play();
        Habitat& catchArea = caught.GetNewOrCurrentMissionHabitat()->AsHabitat();
        const Identifier wanted = caught.RequiredCreaturePrototype()->Id();
        const auto creatures = catchArea.Creatures().ToArray();
        // The loop below reports this one creature until nothing is left to catch, so a single
        // match of the wanted kind is enough.
        const auto creature =
            std::ranges::find_if(creatures, [&](const auto& it) { return it->CreaturePrototype().Id() == wanted; });
        ASSERT_NE(creature, creatures.end());
        while (caught.CatchCountLeft() > 0) catchArea.ReportCreatureCaught({creature->get(), &catchArea});
        ClaimAndLeave(caught);

        auto& cleaned = Mission<MainMissionTimeBasedHabitatClean>(stage);
        cleaned.Play();
        while (cleaned.GarbageCountLeft() > 0)
            cleaned.GetNewOrCurrentMissionHabitat()->AsHabitat().ReportGarbageCleaned(GfxCleanGarbageResult{true});
        ClaimAndLeave(cleaned);

        // Without graphics, chance decides whether a photo is good.
        auto& photo = Mission<MainMissionTimeBasedHabitatTakePicture>(stage);
        photo.Play();
        while (!photo.LastSuccessfulShot()) {
            // Failed shots use up the supply. Once it is empty, a continue has to be bought, or
            // the loop could never reach a successful shot.
            if (photo.ShotsLeft() == 0) {
                EXPECT_TRUE(photo.BuyContinue(true).Success());
            }
            // The picture arrives later, so a tenth of a second is played before the result is
            // looked at again.
            photo.TakePictureDelayed({0, 0, 10, 10})->StartGettingIfNeeded();
            stage.Play(0.1);
        }
        ClaimAndLeave(photo);

        auto& eaten = Mission<MainMissionStageBasedMiniGameContainerEat>(stage);
        eaten.Play();
        // Energy rises while time is played, without any input. The limit of 20 seconds ends the
        // loop even if the energy never reaches 1.
        for (int seconds = 0; eaten.CurrentEnergy() < 1 && seconds < 20; ++seconds) stage.Play(1);
        ClaimAndLeave(eaten);
        EXPECT_EQ(eaten.HighestRewardedStage(), 1u);
    }
    // Takes a snapshot keyed by mission identifier, so two snapshots can be compared whatever
    // order the missions are listed in.
    static std::map<std::string, IMainMissionAbstractedStates> States(GameReal& game) {
        std::map<std::string, IMainMissionAbstractedStates> states;
        for (MainMissionBase* const mission : game.Missions()->MainMissions())
            states[mission->Id().Id()] = mission->DerivedAbstractedState().Get();
        return states;
    }
    // Both values are copied before the restart, and stage.Game() is asked for again after it, so
    // no reference to the earlier game is used. The one frame makes changes show that only the
    // first update after loading would bring.
    static void ExpectSameAfterRestart(tests::CareerStage& stage) {
        const auto before = States(stage.Game());
        const BigInt diamonds = stage.Game().Funds().Diamonds().Get();
        stage.Restart();
        stage.Frame();
        EXPECT_EQ(States(stage.Game()), before);
        EXPECT_EQ(stage.Game().Funds().Diamonds().Get(), diamonds);
    }
};

TEST_F(CareerWithoutFilesTest, PlaysFourKindsOfMissions) {
    // Declared before the stage, so the folder is still there when the stage is destroyed.
    const tests::TemporaryFolder nothing;
    tests::CareerStage stage({.ContentFolder = nothing.Path()});
    WinFour(stage);
    // This mission needs an authored aquarium. Without one it must report an error, and the other
    // four must work all the same.
    EXPECT_EQ(Mission<MainMissionLevelBasedAquascape>(stage).DerivedState().Get(), IMainMissionStates::Error);
    ExpectSameAfterRestart(stage);
}

TEST_F(CareerWithoutFilesTest, PlaysAllMissionsInAuthoredContainers) {
    tests::CareerStage stage;
    WinFour(stage);
    // Pays out one level, because the level-based missions can't be played at the level of a new
    // game. The second of play gives their states time to follow.
    stage.Game().Payout({Currencies::LevelInternalOnly, 1}, true, true);
    stage.Play(1);

    auto& aquascape = Mission<MainMissionLevelBasedAquascape>(stage);
    aquascape.Play();
    auto& tank = dynamic_cast<MissionAquariumAquascape&>(*aquascape.GetCurrentMissionAquarium());
    // Buys a counterpart of each decoration in the target aquarium, so that the player's tank has
    // what the target has before the two are compared.
    for (const auto& decoration : tank.TargetAquarium()->Decorations().ToArray())
        EXPECT_EQ(tank.BuyDecoration(decoration).Value1(), BuyResults::Success);
    EXPECT_EQ(tank.Decorations().Count(), 5);
    // Each call of CompareScapes rates the tank anew, so asking again is all the loop has to do.
    while (!aquascape.CompareScapes()->Rating.IsSuccess) {
    } // chance rates the tank, too
    ClaimAndLeave(aquascape);
    EXPECT_EQ(aquascape.DerivedState().Get(), IMainMissionStates::AlreadyPlayed);
    ExpectSameAfterRestart(stage);
}

TEST_F(CareerWithoutFilesTest, StandsBesideAnotherOne) {
    tests::CareerStage stage;
    // Created directly rather than by the stage, but with the stage's context and the usual file
    // name, so the two games could get in each other's way if they shared any state.
    const auto other =
        GameRealCreationParameters::CreateTheDefaultNewGame(false).Create(stage.Context(), GameHost::FILENAME_GAME);
    const auto before = States(*other);
    const BigInt diamonds = other->Funds().Diamonds().Get();
    Aquarium& tank = tests::OwnTank(*other);
    WinFour(stage);
    EXPECT_EQ(States(*other), before);
    EXPECT_EQ(other->Funds().Diamonds().Get(), diamonds);
    // Each game must find the graphics of a creature in its own catalogue. The comparison after
    // the loop rules out that both pass only because they share one.
    for (GameReal* const game : {&stage.Game(), other.get()})
        EXPECT_EQ(game->Creatures().GetTheOnePrototype(Identifier("cpd2"))->GfxOnlyUseIfReallyNeeded(),
                  game->GfxPrototype().GetPureCreaturePrototype(Identifier("cpd2")));
    EXPECT_NE(&stage.Game().GfxPrototype(), &other->GfxPrototype());
    // The other game must still work after the missions were played beside it. It is then
    // destroyed first, and the stage has to restart unharmed by that.
    EXPECT_EQ(other->Aquariums().Sell(&tank).Value(), SellResults::Success);
    other->DestroyGame();
    ExpectSameAfterRestart(stage);
}

} // namespace
} // namespace kt7

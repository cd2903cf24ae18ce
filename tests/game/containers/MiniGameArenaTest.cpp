/*
 * Plays a stage-based eating mission and checks which bites count and where they lead. The arena
 * takes the reports, the mission holds the energy, and an event for each counted bite reaches the
 * listener of the fixture. A won stage is claimed and then finished, after which the same arena
 * goes on with the next one. The listener can also stop the mission in the middle of a report, and
 * the last test builds arenas directly, without playing.
 */
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/GameUIModes.h"
#include "core/events/IEventManager.h"
#include "game/containers/minigames/MiniGameContainers.h"
#include "game/containers/minigames/MissionMiniGame.h"
#include "game/core/GameContextImpl.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "support/game/OwnedTank.h"
#include "support/game/SavedRecords.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

class MiniGameArenaTest : public testing::Test {
protected:
    // The body runs after all members are initialised, so the listener can already use the
    // mission, the counter and the switch.
    MiniGameArenaTest() {
        const Action<MiniGameContainerMissionEatResult> count = Fn([this](const MiniGameContainerMissionEatResult&) {
            ++eaten;
            if (stopsAfterABite) mission.Stop();
        });
        stage.Context().EventManager()->AddListener(VariousLogicStandIn::EVENT_CREATURE_EATEN_MISSION, count);
    }
    MiniGameContainerCreationData NewData() {
        return game.MiniGameContainers()
            .GetTheOnePrototype(ILogicMiniGameContainerPrototypeMiniGameTypes::EatCreatures)
            ->GetDefaultCreationParameters()
            .CreationData;
    }

    tests::CareerStage stage;
    // This reference and the next point into the stage, which must therefore be declared before
    // them. The cast of the mission throws if the first one is of another kind.
    GameReal& game = stage.Game();
    MainMissionStageBasedMiniGameContainerEat& mission =
        dynamic_cast<MainMissionStageBasedMiniGameContainerEat&>(*game.Missions()->MainMissionsStageBased().at(0));
    int eaten = 0;
    bool stopsAfterABite = false;
};

TEST_F(MiniGameArenaTest, BitesFillTheEnergyOfAStage) {
    mission.Play();
    MiniGameContainer* const arena = game.MiniGameContainerWorkingOn();
    ASSERT_TRUE(arena);
    EXPECT_EQ(arena->CurrentStage1Based().Get(), 1);
    EXPECT_EQ(dynamic_cast<MissionMiniGameStageBased&>(*arena).GameUIMode(), GameUIModes::MiniGameMissionEat);
    const float before = mission.CurrentEnergy();
    ASSERT_GT(before, 0);
    // Of these three reports only the first counts: the second is marked as unsuccessful, and the
    // third arrives while a window is open. The energy thus rises by 0.25 once, not three times.
    arena->ReportCreatureEaten(GfxEatCreatureResult{true, 0.25f});
    arena->ReportCreatureEaten(GfxEatCreatureResult{false, 0.25f});
    bool& isWindowOpen = dynamic_cast<GameSessionManagerStandIn&>(*stage.Context().SessionManager()).IsWindowOpen;
    isWindowOpen = true;
    arena->ReportCreatureEaten(GfxEatCreatureResult{true, 0.25f});
    isWindowOpen = false;
    EXPECT_EQ(eaten, 1);
    EXPECT_FLOAT_EQ(mission.CurrentEnergy(), before + 0.25f);
    // Energy stops at 1, however large the bite is.
    arena->ReportCreatureEaten(GfxEatCreatureResult{true, 1});
    EXPECT_EQ(mission.CurrentEnergy(), 1);
    arena->ReportCreatureEaten(GfxEatCreatureResult{true, 1}); // fills the energy, which wins the stage
    // Just one of the two large bites was counted, since the counter stood at 1 before them. The
    // achievement agrees with the event.
    EXPECT_EQ(eaten, 2);
    const auto* achievement = dynamic_cast<AchievementMissionEatCreatures*>(
        game.Missions()->GetAchievementMission(IAchievementMissionTypes::EatCreaturesInMissions));
    EXPECT_EQ(achievement->TheActualNumber(), 2);

    // The reward is claimed while the won stage is still the current one. Finishing it then moves
    // on to stage 2 and takes the energy below 1 again.
    EXPECT_TRUE(mission.ClaimReward());
    mission.OnStageFinished();
    EXPECT_EQ(arena->CurrentStage1Based().Get(), 2);
    EXPECT_LT(mission.CurrentEnergy(), 1);
    arena->ReportEatenMyself(GfxEatCreatureEatenMySelfResult{true});
    EXPECT_TRUE(mission.EatenMyself());

    // Watches the arena without keeping it alive. After Stop and half a second of play nobody may
    // own it any more, so the plain pointer must not be used from there on.
    const std::weak_ptr<MiniGameContainer> waiting = Hold(arena);
    mission.Stop();
    stage.Play(0.5);
    EXPECT_TRUE(waiting.expired());
    EXPECT_EQ(game.ContainerWorkingOn().Get(), nullptr);
}

// A listener may stop the mission while the bite is being reported, since the player can leave once the stage is won.
TEST_F(MiniGameArenaTest, TheBiteMayEndTheRun) {
    stopsAfterABite = true;
    mission.Play();
    // The listener calls Stop within this call, so the arena leaves the game before its own report
    // has returned.
    game.MiniGameContainerWorkingOn()->ReportCreatureEaten(GfxEatCreatureResult{true, 0.1f});
    EXPECT_EQ(game.MiniGameContainerWorkingOn(), nullptr);
}

TEST_F(MiniGameArenaTest, ArenasAreBuiltForTheMissionsKind) {
    MiniGameContainerCreationData data = NewData();
    data.Prototype = Identifier("7");
    const MiniGameContainerCreationParameters parameters(data);
    // The mission decides which prototype is used: the 7 in the data gives way to 0. This happens
    // on a copy, as the parameters still equal the data afterwards.
    const auto arena = parameters.CreateForMission(game, mission);
    EXPECT_EQ(arena->AsMiniGameContainer().MiniGameContainerPrototype()->Id(), Identifier("0"));
    EXPECT_EQ(parameters.CreationData, data);

    // Without a mission, bites have no effect.
    const auto plain = MiniGameContainerCreationParameters(NewData()).Create(game);
    plain->ReportCreatureEaten(GfxEatCreatureResult{true, 0.1f});
    EXPECT_EQ(eaten, 0);
    EXPECT_EQ(plain->GivenName(), "");
    // Saving, loading and saving again must give the same bytes, so nothing is lost or changed on
    // the way.
    EXPECT_EQ(tests::Saved(*tests::Loaded<MiniGameContainerCreationData>(*tests::Saved(plain->GetCreationData()))),
              tests::Saved(plain->GetCreationData()));
}

} // namespace
} // namespace kt7

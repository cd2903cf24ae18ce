/*
 * Visits a habitat without graphics and follows the crosshair that shows how far a catch has come.
 * A visit lasts from WorkOnContainer to StopWorkingOnContainer, stage.Play lets time pass in
 * between, and Crosshair reads the state that the session manager publishes.
 */
#include "contracts/creatures/CatchCreature.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "core/managers/IInjectionManager.h"
#include "game/containers/habitats/Habitats.h"
#include "game/creatures/Creature.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

class HeadlessDiverTest : public testing::Test {
protected:
    tests::CareerStage stage;
    Habitat& habitat = *stage.Game().Habitats().TheItems()[0];

    GfxCatchCreatureState Crosshair() {
        return stage.Managers().Get<IGameSessionManager>()->UIData().HabitatCatchMode().State().Get();
    }
    bool IsAtRest() { return SameValue(Crosshair(), GfxCatchCreatureState::Default()); }
};

TEST_F(HeadlessDiverTest, SeesACreatureRipenOnEveryOtherVisit) {
    habitat.WorkOnContainer();
    stage.Play(5.05);
    EXPECT_TRUE(Crosshair().CanInvokeCatch);
    EXPECT_FALSE(Crosshair().CreatureInFocus.expired());
    EXPECT_NEAR(Crosshair().ProgressBetween0And1, 0.5f, 0.1f);
    habitat.StopWorkingOnContainer();
    // No time is played after the stop, so the crosshair must be reset by the stop itself.
    EXPECT_TRUE(IsAtRest());

    habitat.WorkOnContainer();
    stage.Play(1);
    EXPECT_TRUE(IsAtRest());
    habitat.StopWorkingOnContainer();

    // Quick visits one after the other must not start several catches at once.
    for (int i = 0; i < 4; ++i) {
        // These are visits three to six, so the next is the seventh, and odd visits are the ones
        // that show a creature. A catch left over from a quick visit would push the progress
        // beyond one half.
        habitat.WorkOnContainer();
        habitat.StopWorkingOnContainer();
    }
    habitat.WorkOnContainer();
    stage.Play(5.05);
    EXPECT_NEAR(Crosshair().ProgressBetween0And1, 0.5f, 0.1f);
}

TEST_F(HeadlessDiverTest, LosesACreatureThatLeaves) {
    habitat.WorkOnContainer();
    stage.Play(1);
    ASSERT_TRUE(Crosshair().CanInvokeCatch);
    while (habitat.Creatures().Count() > 0) habitat.Creatures().Remove(habitat.Creatures().TheItems()[0].get());
    // The visit goes on, so the crosshair has to notice by itself that its creature is gone.
    stage.Play(0.3);
    EXPECT_TRUE(IsAtRest());
}

} // namespace
} // namespace kt7

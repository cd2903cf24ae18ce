/*
 * Runs the engine's test stage itself: creatures must stay in the water while they move, and a
 * missing manager must be reported without flooding the log.
 */
#include "support/engine/EngineStage.h"

#include "engine/contract/scene/Single.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

namespace tests {

using namespace platform;

TEST(EngineStage, KeepsBallsInItsWater) {
    EngineStage stage;
    EXPECT_EQ(Shoalcore::Single<Shoalcore::IAquariumManager>(), stage.Manager);
    for (int i = 0; i < 5; ++i) BallFish::Create(4, stage.Tank, i);
    BlockDecoration::Create(8, {0, -16, 0}, stage.Tank);
    stage.Run(120);
    EXPECT_GT(stage.Manager->gameTime(), 1.9f);
    for (Shoalcore::ICreature* creature : stage.Tank->creatures()) {
        EXPECT_TRUE(stage.Tank->IsPositionInside(creature->centerPosition()));
        // Being inside is not enough, since a creature that never moved would pass that too.
        EXPECT_GT(creature->myRigidbody()->Velocity().Length(), 0.1f);
    }
}

TEST(SingleManager, IsMissedOncePerWorld) {
    // The log is created before the stage so that it also hears messages from the stage's
    // construction.
    RecordingLog log;
    EngineStage stage({.Manager = false});
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Shoalcore::Single<Shoalcore::IAquariumManager>(), nullptr);
    EXPECT_EQ(log.Count("An instance of AquariumManager is needed in the scene, but there is none."), 1);
}

} // namespace tests

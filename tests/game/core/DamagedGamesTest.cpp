/*
 * Saves a full career as bytes, loads mutations of them and runs each game that can be built
 * through start, two frames, stop, persisting and destruction. A mutation may drop out at any
 * loading step, which counts as refused.
 */
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "core/persistence/files/File.h"
#include "game/core/GameHost.h"
#include "game/core/TypedGamePersisted.h"
#include "game/modes/GameReal.h"
#include "support/core/Mutations.h"
#include "support/game/CareerStage.h"
#include "support/game/FullCareer.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// A damaged save must either be refused or become a game that can be played and saved.
TEST(DamagedGames, AreRefusedOrPlayed) {
    const tests::RecordingLog log;
    tests::CareerStage stage;
    tests::PlayFullCareer(stage);
    // The reader below must use the same option. Without packing or encryption, the mutations
    // change the saved data itself.
    PersistableSaveHelper helper(PersistenceOptions::Plain);
    ASSERT_TRUE(helper.Prepare().Success());
    ASSERT_TRUE(stage.Game().Persist()->SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
    const Bytes sound = helper.GetBytesAndCleanup().Value();
    // The games built below play on the same host, so this one stops first.
    stage.Game().StopPlayingGame();

    int played = 0;
    tests::LoadMutations({sound}, [&](const Bytes& bytes) {
        PersistableLoadHelper reader(bytes, PersistenceOptions::Plain);
        TypedGamePersisted record;
        if (!reader.Prepare().Success() || !record.LoadNoThrow(reader, PersistenceSystems::LocalDisk).Success()) return;
        const auto built = record.Unpersist(stage.Context(), File::None);
        if (!built.Success()) return;
        GameBase& game = *built.Value();
        game.PlayGame(stage.Host(), false);
        stage.Frame(1.5);
        // A short frame is followed by one of almost three hours.
        stage.Frame(10'000);
        game.StopPlayingGame();
        game.Persist();
        game.DestroyGame();
        ++played;
    });
    // Without this, the test would also pass if every mutation were refused.
    EXPECT_GT(played, 0);
}

} // namespace
} // namespace kt7

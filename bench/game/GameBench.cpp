// Limits for a career with 50 tanks and 2,000 creatures. Saving it takes at most 1.5 times as long as writing a
// finished record. A time step of one second for the whole game takes at most 1.2 times as long as for its containers
// alone.
#include "core/persistence/SaveResults.h"
#include "core/persistence/storages/SafeFileSystemStorage.h"
#include "game/containers/aquariums/AquariumPrototype.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/core/DelayedSimulationHelper.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/core/GameLoop.h"
#include "game/core/GameSaver.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/core/TypedGamePersisted.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameRealRecord.h"
#include "support/game/CareerStage.h"

#include <benchmark/benchmark.h>
#include <stdexcept>

namespace kt7 {
namespace {

// A small career is turned into a large one once per benchmark, before timing starts. Two
// benchmarks then compare writing a record made in advance with a save through the game's own
// saver. The other two compare stepping the aquariums directly with a step through the game's
// loop, including the steps that were left waiting.
constexpr int Tanks = 50, CreaturesPerTank = 40;

struct LargeCareer {
    LargeCareer() {
        GameReal& small = stage.Game();
        const CreatureCreationData fish = small.Creatures()
                                              .GetTheOnePrototype(Identifier("cpd1"))
                                              ->GetDefaultCreationParameters(MaturityStates::Adult)
                                              .CreationData;
        // The large career starts as a copy of the small one's parameters, to which the tanks are
        // added before a new game is created from them.
        GameRealCreationParameters large = GameRealCreationParameters::CreateFromGame(small);
        AquariumPrototype* const kind = small.Aquariums().GetTheOnePrototype(AquariumFamily::AvailableTypes[0]);
        for (int tank = 0; tank < Tanks; ++tank) {
            large.CreationData.Aquariums.push_back(kind->GetDefaultCreationParameters(Identifier::None).CreationData);
            // The same creature data is repeated 40 times per tank, which gives 50 * 40 = 2,000
            // creatures in all.
            large.CreationData.Aquariums.back().Creatures.assign(CreaturesPerTank, fish);
        }
        // This only requests the change of games, and the frame after it lets the host carry it
        // out. From then on the game has to be fetched from the stage again, because the reference
        // to the small one is outdated.
        stage.Host().RequestTakeOverAsMainGame(large.Create(stage.Context(), GameHost::FILENAME_GAME), false);
        stage.Frame();

        int creatures = 0;
        for (const auto& tank : stage.Game().Aquariums().TheItems()) creatures += tank->Creatures().Count();
        // An exact comparison: creatures that were dropped on creation, or extra ones from the
        // small career, would distort the results, so both stop the benchmark.
        if (creatures != Tanks * CreaturesPerTank) throw std::logic_error("the tanks aren't full");
        // Steps still waiting after the change of games are run here, so they don't count towards
        // the first measured iteration.
        stage.Game().Loop().RunWaitingSteps();
    }

    tests::CareerStage stage;
};

void SaveRecordAlone(benchmark::State& state) {
    LargeCareer career;
    // Persisted once before the loop, so the iterations pay for writing but not for collecting the
    // game's state.
    const std::shared_ptr<TypedGamePersisted> record = career.stage.Game().Persist();
    SafeFileSystemStorage storage(career.stage.Context().StorageContext(), Folder::PERSISTENT,
                                  PersistenceOptions::ZipThenEncrypt);
    // A failed save marks the run as an error, so its time isn't taken for that of a real save.
    for (auto _ : state)
        if (storage.SaveNoThrowBlocking(*record, File("alone")).Value() != SaveResults::Okay) state.SkipWithError("");
}
BENCHMARK(SaveRecordAlone)->Unit(benchmark::kMillisecond);

void SaveGame(benchmark::State& state) {
    LargeCareer career;
    GameSaver& saver = career.stage.Game().Saver();
    for (auto _ : state)
        if (saver.SaveInternally(false).Value() != SaveResults::Okay) state.SkipWithError("");
}
BENCHMARK(SaveGame)->Unit(benchmark::kMillisecond);

void SecondOfContainersAlone(benchmark::State& state) {
    LargeCareer career;
    GameReal& game = career.stage.Game();
    const auto second = TimeProgressedGameInfo::Create(game, game.UTCNowNeverGoingBackwards(), 1, 0);
    for (auto _ : state)
        for (const auto& tank : game.Aquariums().TheItems()) tank->TimeProgressedGame(second, &game);
}
BENCHMARK(SecondOfContainersAlone)->Unit(benchmark::kMicrosecond);

void SecondOfGame(benchmark::State& state) {
    LargeCareer career;
    GameReal& game = career.stage.Game();
    const auto second = TimeProgressedGameInfo::Create(game, game.UTCNowNeverGoingBackwards(), 1, 0);
    for (auto _ : state) {
        game.Loop().TimeProgressedGame(second, game.Loop().DelayedSimulation());
        // Run within the iteration, so that work the step has put off is counted and doesn't pile
        // up for later iterations.
        game.Loop().RunWaitingSteps();
    }
}
BENCHMARK(SecondOfGame)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace kt7

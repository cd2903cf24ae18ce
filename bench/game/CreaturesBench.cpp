// A time step of one second for 1,000 creatures should take at most 10 times as long as the same calculations on plain
// records.
#include "contracts/gfx/GfxGameEnums.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreatureSurroundings.h"
#include "game/creatures/Creatures.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <vector>

namespace kt7 {
namespace {

// Two benchmarks advance the same number of creatures by the same time. One does the arithmetic on
// a contiguous vector of small records, the other calls real creatures through shared pointers,
// with surroundings filled in by hand instead of taken from a tank.
constexpr int Count = 1000;
constexpr float Seconds = 1;

struct PlainCreature {
    // The start values make the branches below run from the first step: 0.95 is above both
    // happiness limits, and growing by 1e-9 per step leaves Size far below 1.
    float Size = 0, Happiness = 0.95f, Fed = 4, CanBreedIn = 1e9f, SecondsToGrow = 1e9f;
};

void Plain(benchmark::State& state) {
    std::vector<PlainCreature> creatures(Count);
    for (auto _ : state)
        for (PlainCreature& creature : creatures) {
            if (creature.Happiness >= 0.9f && creature.Size < 1)
                creature.Size = std::clamp(creature.Size + Seconds / creature.SecondsToGrow, 0.0f, 1.0f);
            // Rises by 1/600 per step, so from 0.95 it takes about 30 steps to reach the cap of 1.
            creature.Happiness = std::min(1.0f, creature.Happiness + Seconds / 600);
            creature.Fed = std::clamp(creature.Fed - Seconds / 43200, 0.0f, 4.0f);
            if (creature.Happiness >= 0.5f) creature.CanBreedIn = std::clamp(creature.CanBreedIn - Seconds, 0.0f, 1e9f);
            benchmark::DoNotOptimize(creature);
        }
}
BENCHMARK(Plain);

void Alive(benchmark::State& state) {
    tests::CareerStage stage;
    const CreatureCreationParameters parameters = stage.Game()
                                                      .Creatures()
                                                      .GetTheOnePrototype(Identifier("cpd1"))
                                                      ->GetDefaultCreationParameters(MaturityStates::Adult);
    std::vector<std::shared_ptr<Creature>> creatures;
    for (int i = 0; i < Count; ++i)
        creatures.push_back(parameters.Create(stage.Game(), IGfxGameCreationUseCases::Standard));
    CreatureSurroundings tank;
    tank.LetsLive = tank.LetsStarve = true;
    const TimeProgressedGameInfo second({}, Seconds, 0);
    for (auto _ : state)
        for (const auto& creature : creatures) {
            // Fed again before each step, so the creatures' state doesn't depend on how many
            // iterations are run. This call is part of the measured time.
            creature->SetAmountBeingFedSafely(4);
            creature->TimeProgressed(second, tank);
        }
}
BENCHMARK(Alive);

} // namespace
} // namespace kt7

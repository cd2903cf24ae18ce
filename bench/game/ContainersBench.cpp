// A time step for 20 aquariums with 50 creatures and 50 decorations each should take at most 1.3 times as long as
// calculating the same items' time steps, sale prices and points from plain vectors.
#include "contracts/trade/ISellable.h"
#include "game/core/TimeProgressedGameInfo.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreatureSurroundings.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "support/game/OwnedTank.h"

#include <benchmark/benchmark.h>
#include <vector>

namespace kt7 {
namespace {

// Each benchmark builds its own career with identically filled tanks and then times one step over
// everything in them. The baseline first gathers pointers to the items from all tanks into two
// flat vectors, steps them directly and adds up their sale values. The other benchmark hands the
// same step to the aquariums and lets them reach their items themselves. Setting up the career
// happens before the timed loops.
constexpr int Tanks = 20, ItemsPerTank = 50;

struct AnySale final : ISellableBaseIContextBase {
    ISellableBaseSellOptions SellOption() const override { return ISellableBaseSellOptions::Standard; }
    const IBuyableBaseIContextBase& AsBuyableContext() const override { return BuyableContextFor(SellOption()); }
};

// The stage comes first because the step is created from its game, and because the raw tank
// pointers must not outlive it. The step's initialiser runs before the constructor's body adds any
// tank.
struct Career {
    Career() {
        GameReal& game = stage.Game();
        AquariumCreationData data = tests::NewTankData(game);
        // Created before the items are assigned, and used just to learn the container size that
        // the decorations' default parameters need.
        const auto size = AquariumCreationParameters(data).Create(game);
        data.Creatures.assign(ItemsPerTank, tests::CreatureData(game, "cpd1"));
        data.Decorations.assign(ItemsPerTank, game.Decorations()
                                                  .GetTheOnePrototype(Identifier("dpd1"))
                                                  ->GetDefaultCreationParameters(size->ContainerSize(), nullptr)
                                                  .CreationData);
        // 20 tanks with 50 items of each sort make 1,000 creatures and 1,000 decorations.
        for (int i = 0; i < Tanks; ++i) tanks.push_back(&tests::OwnTank(game, data));
    }
    tests::CareerStage stage;
    std::vector<Aquarium*> tanks;
    TimeProgressedGameInfo step = TimeProgressedGameInfo::Create(stage.Game(), {}, 1, 0);
};

void PlainItems(benchmark::State& state) {
    Career career;
    std::vector<std::shared_ptr<Creature>> creatures;
    std::vector<std::shared_ptr<Decoration>> decorations;
    for (Aquarium* const tank : career.tanks) {
        for (const auto& creature : tank->Creatures().TheItems()) creatures.push_back(creature);
        for (const auto& decoration : tank->Decorations().TheItems()) decorations.push_back(decoration);
    }
    // Worked out once, outside the timed loop, and used for creatures of all tanks. The first tank
    // can stand for the rest because they're created from the same data.
    const CreatureSurroundings surroundings = CreatureSurroundings::Of(career.tanks[0]);
    const AnySale sale;
    for (auto _ : state) {
        // Starting again from zero keeps the sums from growing with the number of iterations.
        SimpleMonetaryValueStructBased price{Currencies::Coin, 0};
        int points = 0;
        for (const auto& creature : creatures) {
            creature->TimeProgressed(career.step, surroundings);
            price.AddWithConversion(creature->GetPriceSell(false, false, sale));
            points += creature->GetGamePointsSell(true, false, sale);
        }
        for (const auto& decoration : decorations) {
            decoration->TimeProgressedGame(career.step, career.tanks[0]);
            price.AddWithConversion(decoration->GetPriceSell(false, sale));
            points += decoration->GetGamePointsSell(true, sale);
        }
        benchmark::DoNotOptimize(price);
        benchmark::DoNotOptimize(points);
    }
}
BENCHMARK(PlainItems)->Unit(benchmark::kMicrosecond);

void InAquariums(benchmark::State& state) {
    Career career;
    for (auto _ : state)
        for (Aquarium* const tank : career.tanks) tank->TimeProgressedGame(career.step, &career.stage.Game());
}
BENCHMARK(InAquariums)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace kt7

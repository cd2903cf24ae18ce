// A window's list of 1,000 creatures, wrapped, filtered and sorted, against the same with the creatures themselves: at
// most 3 times as long.
#include "contracts/lists/Leaf.h"
#include "game/creatures/Creature.h"
#include "game/lists/Sorter.h"
#include "support/game/OwnedTank.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"

#include <benchmark/benchmark.h>
#include <vector>

namespace kt7 {
namespace {

struct IsMedium {
    template <class T>
    static bool In(T& item) {
        ILogicCreaturePrototypeSizeClasses size;
        if constexpr (requires { item.SizeClass(); })
            size = item.SizeClass();
        else
            size = item.CreaturePrototype().SizeClass();
        return size == ILogicCreaturePrototypeSizeClasses::Medium;
    }
};

struct Inhabitants {
    Inhabitants() {
        GameReal& game = stage.Game();
        for (int i = 0; i < 1000; ++i) {
            const auto data = tests::CreatureData(game, i % 3 ? "cpd1" : "cpd2");
            creatures.push_back(CreatureCreationParameters(data).Create(game, IGfxGameCreationUseCases::Standard));
        }
    }
    template <class T>
    void List(const std::vector<std::shared_ptr<T>>& items) {
        const Leaf<T, IsMedium> filter;
        auto shown = FilterGetItems(items, &filter);
        MultiStageSortingTypeExtensions::CreateSorter(
            MultiStageSortingTypes::CreatureSizeClassD_LevelA_CreatureKindA_DefaultA, stage.UIContext())
            .Apply(shown);
        benchmark::DoNotOptimize(shown);
    }
    tests::CareerStage stage;
    std::vector<std::shared_ptr<Creature>> creatures;
};

void Creatures1000(benchmark::State& state) {
    Inhabitants inhabitants;
    for (auto _ : state) inhabitants.List(inhabitants.creatures);
}
BENCHMARK(Creatures1000);

void Facades1000(benchmark::State& state) {
    Inhabitants inhabitants;
    for (auto _ : state) inhabitants.List(Wrap<EditCreatureEncapsulation>(inhabitants.creatures));
}
BENCHMARK(Facades1000);

} // namespace
} // namespace kt7

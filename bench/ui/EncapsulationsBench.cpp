// Filtering and sorting 1,000 creatures for a window's list should take at most 3 times as long with facades, which are
// created for it, as with the creatures themselves.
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

struct IsGrown {
    template <class T>
    static bool In(T& item) {
        if constexpr (requires { item.ToCreature(); })
            return In(*item.ToCreature());
        else
            return item.MaturityState().Get() == MaturityStates::Adult;
    }
};

struct Inhabitants {
    Inhabitants() {
        GameReal& game = stage.Game();
        for (int i = 0; i < 1000; ++i) {
            const auto data =
                tests::CreatureData(game, "cpd1", i % 3 ? MaturityStates::Adult : MaturityStates::Juvenile);
            creatures.push_back(CreatureCreationParameters(data).Create(game, IGfxGameCreationUseCases::Standard));
        }
    }
    template <class T>
    void List(const std::vector<std::shared_ptr<T>>& items) {
        const Leaf<T, IsGrown> filter;
        auto shown = FilterGetItems(items, &filter);
        MultiStageSortingTypeExtensions::CreateSorter(MultiStageSortingTypes::GivenNameA_FixedNameA_DefaultA,
                                                      stage.UIContext())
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

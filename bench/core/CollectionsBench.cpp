// Iterating over a List should take at most 1.2 times as long as over a std::vector.
// A look-up in a Dictionary should take at most 1.5 times as long as in a std::unordered_map.
#include "core/collections/Dictionary.h"
#include "core/collections/List.h"
#include "core/identifiers/Identifier.h"

#include <benchmark/benchmark.h>
#include <memory>
#include <numeric>
#include <string>
#include <unordered_map>
#include <vector>

namespace kt7 {
namespace {

// Times the project's List and Dictionary against their counterparts in the standard library. Both
// sides get the same 1000 elements or keys and sum up what they find, which keeps the compiler
// from dropping the work.
struct Fish {
    int weight = 1;
};
using Fishes = std::vector<std::shared_ptr<Fish>>;

Fishes MakeFishes() {
    Fishes fishes(1000);
    for (auto& fish : fishes) fish = std::make_shared<Fish>();
    return fishes;
}

// The same body serves both containers, so only the iteration differs; following the shared
// pointers costs the same in each.
template <class TList>
void IterateObjects(benchmark::State& state) {
    const TList list(MakeFishes());
    for (auto _ : state) {
        int sum = 0;
        for (const auto& fish : list) sum += fish->weight;
        benchmark::DoNotOptimize(sum);
    }
}
std::vector<Identifier> MakeIdentifiers() {
    std::vector<Identifier> identifiers;
    // The names run from cpd0 to cpd999, all different, so each key gets an entry of its own.
    for (int i = 0; i < 1000; ++i) identifiers.emplace_back("cpd" + std::to_string(i));
    return identifiers;
}
std::vector<int> MakeNumbers() {
    std::vector<int> numbers(1000);
    std::iota(numbers.begin(), numbers.end(), 0);
    return numbers;
}

template <class TKey>
void LookUpStandard(benchmark::State& state, const std::vector<TKey>& keys) {
    std::unordered_map<TKey, int> map;
    for (const TKey& key : keys) map.emplace(key, 1);
    for (auto _ : state) {
        int sum = 0;
        // The result isn't compared with end(), as every key was inserted above. The sum is 1000
        // in each iteration.
        for (const TKey& key : keys) sum += map.find(key)->second;
        benchmark::DoNotOptimize(sum);
    }
}
template <class TKey>
void LookUpDictionary(benchmark::State& state, const std::vector<TKey>& keys) {
    Dictionary<TKey, int> dictionary;
    for (const TKey& key : keys) dictionary.Add(key, 1);
    for (auto _ : state) {
        int sum = 0;
        for (const TKey& key : keys) sum += *dictionary.TryGet(key);
        benchmark::DoNotOptimize(sum);
    }
}

BENCHMARK(IterateObjects<Fishes>);
BENCHMARK(IterateObjects<List<std::shared_ptr<Fish>>>);
// The macro evaluates its last argument when it calls the benchmark, before the timed loop, so
// making the keys isn't measured.
BENCHMARK_CAPTURE(LookUpStandard, Numbers, MakeNumbers());
BENCHMARK_CAPTURE(LookUpDictionary, Numbers, MakeNumbers());
BENCHMARK_CAPTURE(LookUpStandard, Identifiers, MakeIdentifiers());
BENCHMARK_CAPTURE(LookUpDictionary, Identifiers, MakeIdentifiers());

} // namespace
} // namespace kt7

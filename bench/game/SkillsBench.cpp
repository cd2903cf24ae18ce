// Adjusting a price by the player's skills should take at most twice as long as the same multiplication and rounding
// alone, and allocate no memory.
#include "core/helpers/RoundingHelper.h"
#include "game/modes/GameReal.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/Skills.h"
#include "support/game/CareerStage.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <new>

namespace {
// The global allocation functions are replaced to count calls to new, which lets a benchmark prove
// that its loop allocates nothing. The baseline multiplies and rounds a price by hand, and the
// other benchmark sends the same price through the investor skill.
long allocations = 0;
}

// The standard array form of new ends up here as well, so arrays and containers are counted too.
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
// Sized deletes must be replaced along with plain ones, as the memory comes from malloc and has to
// go back through free.
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace kt7 {
namespace {

[[gnu::noinline]] SimpleMonetaryValueStructBased Plain(const SimpleMonetaryValueStructBased& price, float multiplier) {
    // With the values used below, 1234 * 1.2 is 1480.8, which is rounded up to 1481.
    const float product = static_cast<float>(price.AmountAsInt()) * multiplier;
    return {price.Currency, RoundingHelper::RoundToInt(product, RoundingOptions::RoundUp)};
}

void PlainProduct(benchmark::State& state) {
    SimpleMonetaryValueStructBased price(Currencies::Coin, 1234);
    float multiplier = 1.2f;
    for (auto _ : state) {
        // Hiding price and multiplier from the optimiser forces a new calculation in each
        // iteration instead of one constant result.
        benchmark::DoNotOptimize(price);
        benchmark::DoNotOptimize(multiplier);
        benchmark::DoNotOptimize(Plain(price, multiplier));
    }
}
BENCHMARK(PlainProduct);

void AdjustPriceSell(benchmark::State& state) {
    tests::CareerStage stage;
    Skills* skills = &stage.Game().Skills();
    skills->InvestorProfitBoost().SetCurrentLevelOneBased(4);
    SimpleMonetaryValueStructBased price(Currencies::Coin, 1234);
    // Read after the stage and the skill level are set up, since those may allocate.
    const long before = allocations;
    for (auto _ : state) {
        benchmark::DoNotOptimize(skills);
        benchmark::DoNotOptimize(price);
        benchmark::DoNotOptimize(skills->InvestorProfitBoost().AdjustPriceSell(
            price, SkillInvestorProfitBoostUseCases::Creature, RoundingOptions::RoundUp));
    }
    if (allocations != before) state.SkipWithError("it allocates");
}
BENCHMARK(AdjustPriceSell);

} // namespace
} // namespace kt7

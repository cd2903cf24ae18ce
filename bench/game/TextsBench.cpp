// Getting a fixed text should take at most twice as long as a look-up in a std::unordered_map with a copy.
// Getting a text with one number should take at most 3 times as long as a look-up and fmt::format.
// Loading two languages should take at most twice as long as reading the same lines into a map.
// Sorting 500 items by name should take at most 3 times as long as std::stable_sort with prepared keys.
#include "contracts/windows/UIContextImpl.h"
#include "core/managers/InjectionManager.h"
#include "game/lists/NameOrder.h"
#include "game/lists/Sorter.h"
#include "game/texts/LidManager.h"
#include "game/texts/LocalisationManager.h"
#include "game/texts/LocalisationManagerSettings.h"
#include "platform/content/ContentSource.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <fmt/core.h>
#include <fstream>
#include <numeric>
#include <unordered_map>

namespace kt7 {
namespace {

using Map = std::unordered_map<std::string, std::string>;

// Sets up the real text managers on the same content folder that the baselines read by hand into a
// hash map. The benchmarks come in pairs: a plain version with standard containers or fmt, and one
// through the game's classes for the same job. The text benchmarks fetch their text object once
// and time reading its value, while those for loading repeat the whole load. The sorting pair
// works on generated names and needs no text files.
struct Texts {
    explicit Texts(SupportedLanguages language) {
        managers.Register<ILocalisationManagerSettings>(std::make_shared<LocalisationManagerSettings>(
            PhraseFilePrefixes, "strings", SupportedLanguages::English, language,
            std::make_shared<platform::ContentSource>(CONTENT_FOLDER)));
        managers.Register<ILocalisationManager>(localisation);
        managers.Register<ILidManager>(texts);
    }
    InjectionManager managers;
    // Both managers are created by these initialisers before the constructor's body runs, so they
    // exist when it registers them.
    std::shared_ptr<LocalisationManager> localisation = std::make_shared<LocalisationManager>();
    std::shared_ptr<LidManager> texts = std::make_shared<LidManager>();
};

void ReadInto(Map& map, const std::string& language) {
    std::ifstream file(CONTENT_FOLDER "/strings/ui_" + language + ".txt");
    // A line is split at its first " = ", so "a = b = c" gives the key "a" and the text "b = c".
    // Lines without it are skipped, and for a repeated key the first text stays.
    for (std::string line; std::getline(file, line);)
        if (const size_t at = line.find(" = "); at != line.npos) map.emplace(line.substr(0, at), line.substr(at + 3));
}

void FixedTextPlain(benchmark::State& state) {
    Map map;
    ReadInto(map, "English");
    // The look-ups use their result unchecked, so this key must be in the English file.
    const std::string key = "error.nocapacityforcreature";
    for (auto _ : state) {
        std::string text = map.find(key)->second;
        benchmark::DoNotOptimize(text);
    }
}
void FixedText(benchmark::State& state) {
    Texts texts(SupportedLanguages::English);
    // Kept across iterations, so only turning it into a string is measured.
    const auto kept = texts.texts->ErrorNoCapacityForCreature();
    for (auto _ : state) {
        std::string text = kept->Value();
        benchmark::DoNotOptimize(text);
    }
}

void NumberInTextPlain(benchmark::State& state) {
    Map map;
    ReadInto(map, "English");
    const std::string key = "creatures.remove.success";
    for (auto _ : state) {
        // The pattern comes from a file, so fmt can't check it at compile time and parses it again
        // on every call. That is why it needs fmt::runtime.
        std::string text = fmt::format(fmt::runtime(map.find(key)->second), 12);
        benchmark::DoNotOptimize(text);
    }
}
void NumberInText(benchmark::State& state) {
    Texts texts(SupportedLanguages::English);
    const auto kept = texts.texts->GetAllCreaturesRemovedMessage(12);
    for (auto _ : state) {
        std::string text = kept->Value();
        benchmark::DoNotOptimize(text);
    }
}

void LoadLanguagesPlain(benchmark::State& state) {
    for (auto _ : state) {
        // New maps for each iteration, as emplace would leave texts that are already there
        // untouched. Destroying them is measured too.
        Map english, german;
        ReadInto(english, "English");
        ReadInto(german, "German");
        benchmark::DoNotOptimize(english);
        benchmark::DoNotOptimize(german);
    }
}
void LoadLanguages(benchmark::State& state) {
    // Texts passes English along with the language given, so German makes it two languages.
    Texts texts(SupportedLanguages::German);
    for (auto _ : state) texts.localisation->OnSettingsChanged();
}

struct Fish final : IFixedNamed {
    std::string name;
    std::shared_ptr<const IString> GetFixedName(const IUIContext&) override { return AsDirectString(name); }
};
std::vector<std::shared_ptr<Fish>> MakeFish() {
    std::vector<std::shared_ptr<Fish>> fish;
    for (int i = 0; i < 500; ++i) {
        fish.push_back(std::make_shared<Fish>());
        // 1009 is prime and greater than 500, so the numbers never repeat, and they come out of
        // order: 0, 856, 703 and so on. This gives the sort real work and no ties.
        fish.back()->name = fmt::format("{} damselfish", i * 7919 % 1009);
    }
    return fish;
}
void SortByNamePlain(benchmark::State& state) {
    NameOrder order("en-US");
    std::vector<std::string> keys;
    // Keys are made before timing, so the baseline measures comparing and moving alone.
    for (const auto& one : MakeFish()) keys.push_back(order.KeyOf(one->name));
    for (auto _ : state) {
        std::vector<int> indices(keys.size());
        std::iota(indices.begin(), indices.end(), 0);
        // Sorts positions instead of strings, so the keys stay in place and every iteration starts
        // from the same order.
        std::ranges::stable_sort(indices, [&](int a, int b) { return keys[a] < keys[b]; });
        benchmark::DoNotOptimize(indices);
    }
}
void SortByName(benchmark::State& state) {
    const InjectionManager managers;
    const UIContextImpl ui(managers);
    const auto fish = MakeFish();
    for (auto _ : state) {
        // Sorting a copy leaves the original order for the next iteration. Copying the pointers
        // and creating the sorter are both part of the measured time.
        auto sorted = fish;
        SortingTypeExtensions::CreateSorter(SortingTypes::FixedName, SortingDirections::Ascending, ui).Apply(sorted);
        benchmark::DoNotOptimize(sorted);
    }
}

// Benchmarks run in the order of registration, so each baseline is reported right before its
// counterpart.
BENCHMARK(FixedTextPlain);
BENCHMARK(FixedText);
BENCHMARK(NumberInTextPlain);
BENCHMARK(NumberInText);
BENCHMARK(LoadLanguagesPlain);
BENCHMARK(LoadLanguages);
BENCHMARK(SortByNamePlain);
BENCHMARK(SortByName);

} // namespace
} // namespace kt7

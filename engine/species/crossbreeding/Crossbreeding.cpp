/*
 * Converts between pairs of parents with a seed and the names of their hybrids, and starts a
 * crossbreed from a numeric code. Decoding goes from text to ids and then to species in the
 * library; encoding sorts the parents first. With limited variants, sorting gives a pair the same
 * name whichever parent comes first.
 */
#include "engine/species/crossbreeding/Crossbreeding.h"

#include "engine/base/ShcManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/FishData.h"
#include "engine/species/FishLibrary.h"
#include "engine/species/crossbreeding/MixData.h"

#include <charconv>
#include <utility>

namespace Shoalcore {
namespace {

// Accepts blanks around the number and one leading plus, which from_chars itself would refuse.
// Thus " +12 " gives 12, while "+-3", "12a", blank text and numbers too large for an int give
// none.
std::optional<int> ReadSeed(std::string_view text) {
    const size_t from = text.find_first_not_of(" \t"), to = text.find_last_not_of(" \t");
    if (from == std::string_view::npos) return {};
    text = text.substr(from, to - from + 1);
    if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
    int seed = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seed);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return seed;
}

} // namespace

bool UsesLimitedVariants() {
    const ShcManager* manager = Single<ShcManager>();
    // Without a manager the variants are limited.
    return !manager || manager->useLimitedCrossBreedVariations();
}

bool IsMergedIdentifier(std::string_view text) { return text.find('&') != std::string_view::npos; }

std::optional<MergeIdentifier> DecodeMergeIdentifier(std::string_view text) {
    const size_t first = text.find('&');
    const size_t second = first == std::string_view::npos ? first : text.find('&', first + 1);
    // Exactly two separators are required: "AB&CD&7" gives the ids AB and CD and the seed 7, while
    // "AB&CD" and "AB&CD&7&8" give none.
    if (second == std::string_view::npos || text.find('&', second + 1) != std::string_view::npos) return {};
    const std::optional<int> seed = ReadSeed(text.substr(second + 1));
    const std::string_view idA = text.substr(0, first), idB = text.substr(first + 1, second - first - 1);
    // Ids shorter than two characters are refused.
    if (!seed || idA.size() < 2 || idB.size() < 2) return {};
    return MergeIdentifier{std::string(idA), std::string(idB), *seed};
}

std::optional<MergeParents> DecodeMergeParents(std::string_view text) {
    const std::optional<MergeIdentifier> identifier = DecodeMergeIdentifier(text);
    FishLibrary* library = identifier ? Single<FishLibrary>() : nullptr;
    if (!library) return {};
    const MergeParents parents{library->GetFishDataByMixId(identifier->idA),
                               library->GetFishDataByMixId(identifier->idB), identifier->seed};
    return parents.a && parents.b ? std::optional(parents) : std::nullopt;
}

void SortFishData(FishData*& parentA, FishData*& parentB) {
    // Swaps the caller's own pointers, not the species.
    if (UsesLimitedVariants() && parentA->xBreedId > parentB->xBreedId) std::swap(parentA, parentB);
}

std::string EncodeMergeIdentifier(FishData*& parentA, FishData*& parentB, int seed) {
    SortFishData(parentA, parentB);
    return parentA->xBreedId + "&" + parentB->xBreedId + "&" + std::to_string(seed);
}

MergedByCode MergeByCode(FishData& parentA, FishData& parentB, int code) {
    FishData *a = &parentA, *b = &parentB;
    SortFishData(a, b);
    // The seed is computed from the sorted parents, but the library receives the original code.
    // Without a library the species is null and the seed is still valid.
    const int seed = MixData(code, UsesLimitedVariants(), *a, *b).seed();
    FishLibrary* library = Single<FishLibrary>();
    return {library ? library->GetCrossbreed(*a, *b, code) : nullptr, seed};
}

} // namespace Shoalcore
